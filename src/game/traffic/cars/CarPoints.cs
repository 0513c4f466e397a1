using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Marks on the outline of a car, from which it looks around.</summary>
public sealed class CarPoints
{
    private const float AlmostAtTheEnd = 0.95f, FarAhead = 3.2f;

    /// <summary>Above the road: below the roof of every car, and above the underside of every trailer.</summary>
    private const float EyeHeight = 1.25f;

    public CarPoints(Transform car, Bounds model)
    {
        var (c, e) = (model.Center, model.Extents);
        var front = c.Z + AlmostAtTheEnd * e.Z;
        FrontPoints = [Mark("frontPoint", c.X, front), Mark("frontLeftPoint", c.X + e.X, front), Mark("frontRightPoint", c.X - e.X, front)];
        LeftPoints = Side(c.X - e.X);
        RightPoints = Side(c.X + e.X);

        Transform[] Side(float x) => [Mark("frontSidePoint", x, c.Z - FarAhead * e.Z), Mark("sidePoint", x, c.Z), Mark("backSidePoint", x, c.Z + FarAhead * e.Z)];

        Transform Mark(string name, float x, float z)
        {
            var mark = new SceneObject(name, car);
            mark.Transform.LocalPosition = new Vector3(x, EyeHeight, z);
            return mark.Transform;
        }
    }

    /// <summary>The middle first.</summary>
    public Transform[] FrontPoints { get; }

    /// <summary>The last one lies well ahead of the car.</summary>
    public Transform[] LeftPoints { get; }
    public Transform[] RightPoints { get; }
}
