using Haulvane.Engine;

namespace Haulvane.Game.Tests.UI;

/// <summary>Finds the labels of a screen whose text has no room: the fault that longer languages bring.</summary>
public static class LabelRules
{
    /// <summary>Letters are a little lower than their lines.</summary>
    private const float Slack = 1.5f, LineSlack = 0.25f;

    /// <summary>One line for each label at fault, as "path: what is wrong, and the text".</summary>
    public static IEnumerable<string> Check(SceneObject root)
    {
        UiLayout.Now();
        foreach (var label in root.AllInChildren<UiLabel>())
            if (label.Text.Length > 0 && label.Color.A > 0 && IsInSight(label) && Problem(label) is { } problem)
                yield return $"{PathOf(label.Object)} {problem}: \"{label.Text}\"";
    }

    private static string? Problem(UiLabel label)
    {
        var (text, room) = (label.TextBox, label.Rect.Rect);
        if (label.IsTorn) return "tears a word apart";
        if (text.Width > room.Width + Slack && !IsWritten(label)) return $"is {text.Width - room.Width:0} wider than its room of {room.Width:0}";
        if (text.Height > room.Height + label.FittedSize * LineSlack) return $"is {text.Height - room.Height:0} higher than its room of {room.Height:0}";
        var place = PlaceOf(label.Rect, text);
        for (var t = label.Transform; t != null; t = t.Parent)
        {
            // Beyond a clip things may be scrolled away.
            if (t.Object.Get<UiClip>() != null) return null;
            if (t.Object.Get<UiImage>() is not { Color.A: > 0, Sprite: not null } plate) continue;
            var around = PlaceOf(plate.Rect, plate.Rect.Rect);
            var beyond = MathF.Max(around.X - place.X, place.Right - around.Right);
            return beyond > Slack ? $"reaches {beyond:0} past \"{plate.Name}\"" : null;
        }
        return place.X < -Slack || place.Right > Screen.Width + Slack ? "leaves the screen" : null;
    }

    private static bool IsInSight(UiLabel label)
    {
        for (var t = label.Transform; t != null; t = t.Parent)
            if (t.Object.Get<UiGroup>() is { Opacity: 0 } || t.Object.Get<UiCanvas>() is { Enabled: false } || IsScrolledAway(t)) return false;
        return true;
    }

    /// <summary>What lies in a row gets its place only when the row comes into sight.</summary>
    private static bool IsScrolledAway(Transform row)
    {
        if (row.Object.GetUpwards<UiScroll>()?.View is not { } view || !row.IsWithin(view.Transform) || row.Object.Get<UiRect>() is not { } rect) return false;
        var (place, sight) = (PlaceOf(rect, rect.Rect), PlaceOf(view, view.Rect));
        return rect.Rect.Height > 0 && (place.Y > sight.Top || place.Top < sight.Y);
    }

    /// <summary>Text of a player moves inside its field.</summary>
    private static bool IsWritten(UiLabel label) => label.Object.GetUpwards<UiTextField>()?.Label == label;

    /// <summary>In pixels of the screen.</summary>
    private static Box2 PlaceOf(UiRect rect, Box2 part) => Box2.FromMinMax(rect.ToScreen(part.Min), rect.ToScreen(part.Max));

    public static string PathOf(SceneObject o) => o.Transform.Parent is { } parent ? PathOf(parent.Object) + "/" + o.Name : o.Name;
}
