using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>A car that waits close behind the truck would fill the whole picture of a camera there. While it stands between the two, it isn't drawn.</summary>
internal sealed class ClearView
{
    /// <summary>Metres around a car: less for hiding it than for showing it again, so that it doesn't flicker.</summary>
    private const float Hiding = 0.3f, Showing = 0.9f;

    private readonly HashSet<TrafficCarAI> hidden = [];

    public void Update(IReadOnlyList<SceneObject> cars, Vector3 eye, Vector3 truck)
    {
        for (var i = 0; i < cars.Count; i++)
        {
            if (cars[i].Get<TrafficCarAI>() is not { } car) continue;
            var isHidden = hidden.Contains(car);
            if (isHidden == IsBetween(car, eye, truck, isHidden ? Showing : Hiding) || !isHidden && !car.IsShown) continue;
            if (isHidden) hidden.Remove(car); else hidden.Add(car);
            car.Show(isHidden);
        }
        hidden.RemoveWhere(static car => !car.Exists());
    }

    private static bool IsBetween(TrafficCarAI car, Vector3 eye, Vector3 truck, float margin)
    {
        var (from, to) = (car.Transform.ToLocalPoint(eye), car.Transform.ToLocalPoint(truck));
        var box = new Bounds(car.Model.Center, car.Model.Extents + new Vector3(margin));
        return box.Crosses(from, to);
    }
}
