/*
 * Builds the catalogue button in code: a background image, a label and a mark, with colours,
 * sprite and font copied from a template where it has them. Create finds an earlier button by its
 * name, so a parent gets only one. The caller may resize it afterwards, since label and mark are
 * anchored to fractions of its size.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>A button with the publisher's mark and name that looks like those around it.</summary>
internal static class CatalogButton
{
    public const string Name = "PellmarkCatalogButton";

    public static UiButton Create(SceneObject? template, Transform parent, Action<UiButton> click)
    {
        // A button that is already there comes back as it is: the new template and click action
        // are ignored.
        if (parent.Children.FirstOrDefault(c => c.Object.Name == Name)?.Object.Get<UiButton>() is { } there) return there;
        var o = new SceneObject(Name, parent) { Layer = parent.Object.Layer };
        o.Add<UiRect>().SizeDelta = new(190, 56);
        var image = o.Add<UiImage>();
        // The template's own image goes first, then one among its children, inactive ones
        // included.
        if ((template?.Get<UiImage>() ?? template?.GetInChildren<UiImage>(true)) is { } look)
            (image.Sprite, image.Kind, image.Color, image.LowerColor, image.Material) = (look.Sprite, look.Kind, look.Color, look.LowerColor, look.Material);
        else image.Color = Rgba.Hex("#3B4049");
        var button = o.Add<UiButton>();
        button.Target = image;
        if (template?.Get<UiButton>() is { } b)
            (button.Normal, button.Highlighted, button.PressedColor, button.Selected, button.Disabled, button.Multiplier, button.FadeSeconds) =
                (b.Normal, b.Highlighted, b.PressedColor, b.Selected, b.Disabled, b.Multiplier, b.FadeSeconds);
        AddLabel(o, template?.GetInChildren<UiLabel>(true));
        AddMark(o);
        // The action receives the button itself, so that a caller can use its object as a template
        // in turn.
        button.OnClick(() => click(button));
        return button;
    }

    private static void AddLabel(SceneObject button, UiLabel? look)
    {
        var o = new SceneObject("Label", button.Transform) { Layer = button.Layer };
        // The label takes the right 77 percent and the mark the strip from 4 to 23 percent, so
        // they do not overlap.
        Place(o, new(0.23f, 0), Vector2.One, new(4, 4), new(-8, -4));
        // Text starts at 18 or larger: a template's 14 becomes 18, and no template gives 24. Hits
        // are off, leaving presses to the button's image.
        var label = o.Add<UiLabel>();
        (label.Text, label.Align, label.Wraps, label.TakesHits) = ("PELLMARK", TextAlign.Center, false, false);
        (label.Font, label.Color) = look == null ? (UiFonts.Bold, Rgba.White) : (look.Font, look.Color);
        (label.BestFitMin, label.FontSize) = (12, MathF.Max(18, look?.FontSize ?? 24));
    }

    private static void AddMark(SceneObject button)
    {
        var o = new SceneObject("PELLMARK", button.Transform) { Layer = button.Layer };
        Place(o, new(0.04f, 0.2f), new(0.23f, 0.8f), Vector2.Zero, Vector2.Zero);
        var mark = o.Add<UiImage>();
        (mark.Sprite, mark.KeepAspect, mark.TakesHits) = (PellmarkCatalog.Mark(), true, false);
    }

    /// <summary>
    /// Anchors are fractions of the parent; offsets are distances from those anchors.
    /// </summary>
    private static void Place(SceneObject o, Vector2 min, Vector2 max, Vector2 offsetMin, Vector2 offsetMax)
    {
        var rect = o.Add<UiRect>();
        (rect.AnchorMin, rect.AnchorMax) = (min, max);
        (rect.OffsetMin, rect.OffsetMax) = (offsetMin, offsetMax);
    }
}
