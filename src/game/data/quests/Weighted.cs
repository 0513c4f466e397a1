namespace Haulvane.Game.Data;

/// <summary>Draws by weight: each entry has exactly its weight's share, a weight of 0 never comes.</summary>
public static class Weighted
{
    public static T? Draw<T>(IReadOnlyList<T> entries, Func<T, int> weight, Func<int, int> draw) where T : class
    {
        var sum = entries.Sum(e => Math.Max(0, weight(e)));
        if (sum <= 0) return null;
        var r = draw(sum);
        foreach (var e in entries)
            if ((r -= Math.Max(0, weight(e))) < 0) return e;
        return null;
    }
}
