namespace Haulvane.Engine;

/// <summary>A seeded generator of its own.</summary>
public sealed class Dice(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>An integer in [a, b); a when that is empty.</summary>
    public int Next(int a, int b) => b <= a ? a : random.Next(a, b);

    /// <summary>In [a, b], both ends included.</summary>
    public float Next(float a = 0f, float b = 1f) => a + (b - a) * (random.Next(0, 1 << 24) / (float)((1 << 24) - 1));
}
