using System.Numerics;

namespace Haulvane.Game.Traffic;

/// <summary>The line that a car follows over the next metres, as far as it knows it, and how fast it may be on it.</summary>
public sealed class WayAhead
{
    /// <summary>Of the points above the road.</summary>
    public const float Height = 0.3f;

    private const int Most = 10;
    private const float Reach = 60, SidePull = 2.2f, BrakePull = 2, CrossingSpeed = 5, Above = 4, Lost = 12;

    private readonly Vector3[] points = new Vector3[Most];
    private readonly bool[] atCrossing = new bool[Most];
    private int count;
    private float share;
    private Vector3 here;

    /// <summary>The end of the current edge lies behind the car, though perhaps beside it.</summary>
    public bool IsPointPassed { get; private set; }

    /// <summary>In m/s: what the bends and crossings to come allow now.</summary>
    public float Speed { get; private set; }

    public void Update(Vector3 car, NavigationPath path)
    {
        count = 0;
        Collect(path);
        var line = Flat(points[1] - points[0]);
        var passed = Vector2.Dot(Flat(car - points[0]), line) / MathF.Max(line.LengthSquared(), 1e-3f);
        share = Math.Clamp(passed, 0, 1);
        here = Vector3.Lerp(points[0], points[1], share);
        var aside = Flat(car - points[0]) - line * passed;
        IsPointPassed = passed >= 1 && aside.LengthSquared() < Lost * Lost && MathF.Abs(car.Y - points[1].Y) < Above;
        // Pushed far off its way a car stays where it is.
        Speed = Flat(car - here).LengthSquared() < Lost * Lost ? FindSpeed() : 0;
    }

    /// <summary>The point that many metres further on, or the last one known.</summary>
    public Vector3 At(float metres)
    {
        var from = here;
        for (var i = 1; i < count; i++)
        {
            var length = Vector3.Distance(from, points[i]);
            if (length > 0 && length >= metres) return Vector3.Lerp(from, points[i], metres / length);
            metres -= length;
            from = points[i];
        }
        return from;
    }

    /// <summary>Whether something there stands in the way of a car that is so wide.</summary>
    public bool Crosses(Vector3 place, float width)
    {
        var from = here;
        for (var i = 1; i < count; i++)
        {
            var line = Flat(points[i] - from);
            var t = Math.Clamp(Vector2.Dot(Flat(place - from), line) / MathF.Max(line.LengthSquared(), 1e-3f), 0, 1);
            if ((Flat(place - from) - line * t).LengthSquared() < width * width / 4) return true;
            from = points[i];
        }
        return false;
    }

    private void Collect(NavigationPath path)
    {
        var current = path.CurrentEdge!;
        Add(current.StartPoint);
        Add(current.EndPoint);
        var length = 0f;
        for (var next = path.Path.First; next != null && count < Most && length < Reach; next = next.Next)
        {
            Add(next.Value.EndPoint);
            length += Vector3.Distance(points[count - 2], points[count - 1]);
        }
        // Beyond the end of the lane, once it is known where to.
        if (path.NodeEdge is not { } onwards || onwards.StartPoint != path.Destination) return;
        for (var point = onwards.EndPoint; point != null && count < Most && length < Reach; point = point.GetComovingEdge(TurnType.Forward)?.EndPoint)
        {
            Add(point);
            length += Vector3.Distance(points[count - 2], points[count - 1]);
        }
    }

    private void Add(Waypoint point)
    {
        atCrossing[count] = point.CrossroadType != CrossroadType.None;
        points[count++] = point.Position;
    }

    private float FindSpeed()
    {
        var speed = float.MaxValue;
        var way = Vector3.Distance(here, points[1]);
        for (var i = 1; i < count; i++)
        {
            if (i > 1) way += Vector3.Distance(points[i - 1], points[i]);
            var there = i < count - 1 ? BendSpeed(i) : float.MaxValue;
            if (atCrossing[i]) there = MathF.Min(there, CrossingSpeed);
            if (there < speed) speed = MathF.Min(speed, MathF.Sqrt(there * there + 2 * BrakePull * way));
        }
        return speed;
    }

    private float BendSpeed(int i)
    {
        Vector2 a = Flat(points[i] - points[i - 1]), b = Flat(points[i + 1] - points[i]);
        var turn = MathF.Abs(MathF.Atan2(a.X * b.Y - a.Y * b.X, Vector2.Dot(a, b)));
        return turn < 0.01f ? float.MaxValue : MathF.Sqrt(SidePull * (a.Length() + b.Length()) / 2 / turn);
    }

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
