using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>Where elements are in the world. A rectangle is taken as centred on its element, whatever its pivot.</summary>
public static class RectTransformExtensions
{
    public static Box2 WorldRect(this UiRect rect) => rect.WorldRect(Quaternion.Identity);

    public static Box2 WorldRect(this UiRect rect, Quaternion axisRotation)
    {
        var center = Vector3.Transform(rect.Transform.Position, axisRotation);
        var scale = rect.Transform.Scale;
        return Around(center, MathF.Abs(rect.SizeDelta.X * scale.X), MathF.Abs(rect.SizeDelta.Y * scale.Y));
    }

    /// <summary>Touching edges do not overlap.</summary>
    public static bool Overlaps(this UiRect a, UiRect b) => a.WorldRect().Overlaps(b.WorldRect());

    /// <summary>For elements on a surface that is turned.</summary>
    public static bool Overlaps(this UiRect a, UiRect b, Quaternion axisRotation)
    {
        var back = Quaternion.Inverse(axisRotation);
        return a.WorldRect(back).Overlaps(b.WorldRect(back));
    }

    public static bool Overlaps(this UiRect a, UiRect b, bool allowInverse) => a.WorldRect().Overlaps(b.WorldRect(), allowInverse);

    public static bool Overlaps(this Box2 a, Box2 b) => a.X < b.Right && b.X < a.Right && a.Y < b.Top && b.Y < a.Top;

    /// <param name="allowInverse">Rectangles of negative size count as what they cover.</param>
    public static bool Overlaps(this Box2 a, Box2 b, bool allowInverse) => allowInverse ? Upright(a).Overlaps(Upright(b)) : a.Overlaps(b);

    internal static Box2 Around(Vector3 center, float width, float height) => new(center.X - width / 2, center.Y - height / 2, width, height);

    private static Box2 Upright(Box2 b) => Box2.FromMinMax(Vector2.Min(b.Min, b.Max), Vector2.Max(b.Min, b.Max));
}

public static class RectHelper
{
    /// <summary>In pixels for elements over the screen.</summary>
    public static Box2 RectTransformToScreenSpace(UiRect rect)
    {
        var scale = rect.Transform.Scale;
        return RectTransformExtensions.Around(rect.Transform.Position, rect.Size.X * scale.X, rect.Size.Y * scale.Y);
    }
}
