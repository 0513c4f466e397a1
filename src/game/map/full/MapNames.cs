using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Map;

/// <summary>Names on the map step aside for signs that would cover them, and for each other.</summary>
internal static class MapNames
{
    private const float SignHeight = 52, SignReach = 30;

    /// <param name="names">On their places, the more important first.</param>
    public static void StepAside(IEnumerable<UINodeMarker> names, IEnumerable<UIMapMarker> signs)
    {
        var taken = signs.Where(s => s.Object.Active).Select(s => BoxOf(s.RectTransform.Anchored, s.RectTransform.SizeDelta)).ToList();
        foreach (var name in names)
        {
            if (!name.IsSeen) continue;
            var (place, size) = (name.RectTransform.Anchored, name.TextSize);
            var aside = Places(place, size, taken).First(p => IsFree(BoxOf(p, size), taken));
            name.RectTransform.Anchored = aside;
            taken.Add(BoxOf(aside, size));
        }
    }

    private static IEnumerable<Vector2> Places(Vector2 foot, Vector2 size, List<Box2> taken)
    {
        foreach (var way in Ways(size)) yield return foot + way;
        // In a crowd of signs: below them all.
        while (taken.FindIndex(t => t.Overlaps(BoxOf(foot, size))) is >= 0 and var i) foot.Y = taken[i].Y - size.Y - 1;
        yield return foot;
    }

    /// <summary>Not at all, down, up, right, left.</summary>
    private static IEnumerable<Vector2> Ways(Vector2 size)
    {
        var side = size.X / 2 + SignReach;
        return [Vector2.Zero, new(0, -size.Y), new(0, -size.Y * 2), new(0, SignHeight + 2), new(side, 10), new(-side, 10), new(side, -size.Y), new(-side, -size.Y), new(side + SignReach, 10), new(-side - SignReach, 10), new(0, -size.Y * 3)];
    }

    public static bool IsFree(Box2 box, List<Box2> taken) => !taken.Exists(t => t.Overlaps(box));

    /// <summary>They stand on the middle of their lower edge.</summary>
    public static Box2 BoxOf(Vector2 foot, Vector2 size) => new(foot.X - size.X / 2, foot.Y, size.X, size.Y);
}
