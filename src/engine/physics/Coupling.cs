using System.Numerics;
using Jitter2.Dynamics.Constraints;

namespace Haulvane.Engine;

/// <summary>Fifth wheel: yaw up to 100 either way, pitch 12, roll 3, without softness.</summary>
public sealed class Coupling : Joint
{
    private protected override void Tie(BodyState own, BodyState carrier)
    {
        // A right angle between one's side and the other's up keeps the roll small at every yaw.
        Limit(Axis(own, Vector3.UnitY), Axis(carrier, Vector3.UnitX), 87, 93);
        Limit(Axis(own, Vector3.UnitY), Axis(carrier, Vector3.UnitY), 0, 12);
        Limit(Axis(own, Vector3.UnitZ), Axis(carrier, Vector3.UnitZ), 0, 100);
    }

    private void Limit(Vector3 own, Vector3 other, float from, float to)
    {
        var limit = Make<ConeLimit>();
        limit.Initialize(own, other, AngularLimit.FromDegree(from, to));
        limit.Softness = 0;
    }

    private static Vector3 Axis(BodyState body, Vector3 axis) => Vector3.Transform(axis, body.Pose.Rotation);
}
