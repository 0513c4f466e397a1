/*
 * Steers a truck along a line of points by pressing and releasing W, A, S and D, one decision for
 * each call of Step. Step finds the segment beside the truck and updates the distances, then Steer
 * aims at a point ahead and Pace compares the speed with what the coming bends and the end allow.
 * Keys stay down between steps, so LetGo must be called when the driving is over. The line needs
 * at least two points.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Driver;

/// <summary>Drives along a line with four keys, as a careful player does: slower before bends, and never full lock at speed.</summary>
public sealed class RoadDriver(VehicleController truck, ArrowManager steering, IReadOnlyList<Vector3> way, float topSpeedKPH)
{
    private const float SidePull = 1.9f, BrakePull = 1.3f, Ahead = 160;
    private readonly HashSet<Key> held = [];
    /// <summary>
    /// Start of the current segment. It only grows, so a line that crosses itself can't draw the
    /// truck back.
    /// </summary>
    private int at;

    /// <summary>Metres to the end of the line.</summary>
    public float Left { get; private set; } = float.MaxValue;

    /// <summary>The farthest that the truck was from the line.</summary>
    public float Farthest { get; private set; }
    public Vector3 FarthestAt { get; private set; }

    public void Step()
    {
        var place = truck.Transform.Position;
        while (at < way.Count - 2 && Share(place, at) >= 1) at++;
        var share = Math.Clamp(Share(place, at), 0, 1);
        var here = Vector3.Lerp(way[at], way[at + 1], share);
        if (Flat(place - here).Length() is var off && off > Farthest) (Farthest, FarthestAt) = (off, place);
        Left = Vector3.Distance(here, way[at + 1]);
        for (var i = at + 1; i < way.Count - 1; i++) Left += Vector3.Distance(way[i], way[i + 1]);
        Steer(here);
        Pace();
    }

    /// <summary>
    /// Goes through a copy, because Hold takes keys out of the set.
    /// </summary>
    public void LetGo() { foreach (var key in held.ToArray()) Hold(key, false); }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);

    private float Share(Vector3 place, int segment)
    {
        var line = Flat(way[segment + 1] - way[segment]);
        return Vector2.Dot(Flat(place - way[segment]), line) / MathF.Max(line.LengthSquared(), 1e-3f);
    }

    private void Steer(Vector3 here)
    {
        var look = 6 + truck.Speed * 0.75f;
        var target = truck.Transform.ToLocalPoint(PointAhead(here, look)) + Vector3.UnitZ * 2.1f;
        // The curve through the rear axle and the target.
        var bend = 2 * target.X / MathF.Max(1, target.X * target.X + target.Z * target.Z);
        var angle = MathF.Atan(3.7f * bend) * 180 / MathF.PI;
        var wanted = Math.Clamp(angle / truck.steering.LimitAt(truck.SpeedKPH), -1, 1);
        var off = wanted - steering.wheelAngle;
        // Each key needs the wheel to be short of the wanted angle and the bend to lie on its own
        // side, so the wheel returns to the middle by release and not by the opposite key.
        Hold(Key.D, off > 0.04f && wanted > -0.02f);
        Hold(Key.A, off < -0.04f && wanted < 0.02f);
    }

    private void Pace()
    {
        var speed = truck.Speed;
        var allowed = topSpeedKPH / 3.6f;
        var (far, last) = (0f, way[at]);
        for (var i = at; i < way.Count - 1 && far < Ahead; i++)
        {
            far = MathF.Max(0, Vector3.Distance(truck.Transform.Position, way[i]) - 8);
            // The speed that keeps the sideways pull within bounds, raised by what braking can
            // still shed on the way. A radius of 50 m allows 9.7 m/s in the bend, and 15.2 m/s
            // with 52 m left to brake.
            var bendSpeed = i == 0 ? allowed : MathF.Sqrt(SidePull * RadiusAt(i));
            allowed = MathF.Min(allowed, MathF.Sqrt(bendSpeed * bendSpeed + 2 * BrakePull * far));
        }
        allowed = MathF.Min(allowed, MathF.Sqrt(2 * BrakePull * MathF.Max(0, Left - 5)));
        // From 0.3 below the allowed speed to 1.2 above it neither key is down, so the truck rolls
        // instead of flickering between gas and brake.
        Hold(Key.S, speed > allowed + 1.2f || Left < 6);
        Hold(Key.W, speed < allowed - 0.3f && Left > 8);
    }

    /// <summary>
    /// Mean length of the two segments divided by the angle between them: two of 10 m that turn by
    /// 0.5 rad make 20 m. Nearly straight joints get 5000, which avoids a division by zero.
    /// </summary>
    private float RadiusAt(int i)
    {
        var (a, b) = (Flat(way[i] - way[i - 1]), Flat(way[i + 1] - way[i]));
        var turn = MathF.Abs(MathF.Atan2(a.X * b.Y - a.Y * b.X, Vector2.Dot(a, b)));
        return turn < 0.01f ? 5000 : (a.Length() + b.Length()) / 2 / turn;
    }

    private Vector3 PointAhead(Vector3 here, float distance)
    {
        for (var i = at + 1; i < way.Count; i++)
        {
            var length = Vector3.Distance(here, way[i]);
            if (length >= distance) return Vector3.Lerp(here, way[i], distance / length);
            distance -= length;
            here = way[i];
        }
        return here + truck.Transform.Forward * distance;
    }

    private void Hold(Key key, bool down)
    {
        if (down == held.Contains(key)) return;
        if (down) { held.Add(key); SyntheticInput.Down(key); }
        else { held.Remove(key); SyntheticInput.Up(key); }
    }
}
