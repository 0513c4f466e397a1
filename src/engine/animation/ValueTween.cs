using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Moves a value by its getter and setter.</summary>
internal sealed class ValueTween<T>(Func<T> get, Action<T> set, Func<T, T, float, T> between, T goal) : Tween
{
    private T start = default!;

    private protected override void Begin() => start = get();

    private protected override void Apply(float share)
    {
        // The goal itself, not what rounding makes of it.
        if (share == 1) set(goal);
        else set(between(start, goal, share));
    }
}

/// <summary>A wait with an action at its end.</summary>
internal sealed class DelayTween : Tween;

internal enum ShakeKind { Flat, Space, Turn }

/// <summary>Pushes to and fro with falling strength and ends where it began.</summary>
internal sealed class ShakeTween(Func<Vector3> get, Action<Vector3> set, Vector3 strength, ShakeKind kind, int vibrations, float randomness, Dice dice) : Tween
{
    private readonly Vector3[] stops = new Vector3[Math.Max(1, vibrations) + 1];
    private Vector3 start;

    /// <summary>Each stroke goes the opposite way of the last one, turned aside by chance; the last one leads home.</summary>
    private protected override void Begin()
    {
        start = get();
        var n = stops.Length - 1;
        var angle = kind == ShakeKind.Turn ? 0 : dice.Next(0f, 360f);
        for (var i = 1; i < n; i++)
        {
            angle += 180 + dice.Next(-randomness, randomness);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            var way = kind switch { ShakeKind.Flat => new Vector3(cos, sin, 0), ShakeKind.Space => new Vector3(cos, sin, cos), _ => new Vector3(cos) };
            stops[i] = strength * way * (1 - (float)i / n);
        }
    }

    private protected override void Apply(float share)
    {
        var at = share * (stops.Length - 1);
        var i = Math.Min((int)at, stops.Length - 2);
        set(share >= 1 ? start : start + Vector3.Lerp(stops[i], stops[i + 1], at - i));
    }
}
