using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Measures text and finds things in it.</summary>
internal static class UiText
{
    /// <summary>Of pictures between letters, as a share of the font's size.</summary>
    public const float SpriteHeight = 1.1f;

    /// <summary>Where pictures between letters come from.</summary>
    private static readonly string[] spriteFolders = ["UI/", ""];

    public static Vector2 Measure(UiLabel label, float width)
    {
        var block = label.Lines.Block(label, label.Wraps && width > 0 ? width : float.PositiveInfinity, label.FontSize);
        return new Vector2(block.Width, block.Height);
    }

    public static Box2 BoxOf(UiLabel label)
    {
        var (room, block) = (label.Rect.Rect, label.Lines.Fitted(label, label.Rect.Size));
        var left = block.Lines.Count == 0 ? 0 : block.Lines.Min(line => LeftOf(label, block, line, room.Width));
        return new Box2(room.X + left, room.Top - TopOf(label, block, room.Height) - block.Height, block.Width, block.Height);
    }

    public static Sprite? FindSprite(string name)
    {
        foreach (var folder in spriteFolders)
            if (Resources.Load<Sprite>(folder + name) is { } sprite) return sprite;
        return null;
    }

    public static string? LinkAt(UiLabel label, Vector2 pixel)
    {
        var place = label.Rect.FromScreen(pixel);
        var (box, block) = (label.Rect.Rect, label.Lines.Fitted(label, label.Rect.Size));
        var top = box.Top - TopOf(label, block, box.Height);
        foreach (var line in block.Lines)
        {
            var y = top;
            top -= line.Height;
            if (place.Y > y || place.Y <= top) continue;
            var x = box.X + LeftOf(label, block, line, box.Width);
            for (var i = line.First; i < line.First + line.Count; i++)
            {
                var end = x + block.AdvanceOf(i);
                if (place.X >= x && place.X < end) return label.Lines.Shaped(label).Glyphs[i].Style.Link;
                x = end;
            }
        }
        return null;
    }

    /// <summary>The character before which a line of writing is cut at that place, in the label's space.</summary>
    public static int CharacterAt(UiLabel label, float x)
    {
        var text = label.Lines.Shaped(label);
        for (var i = 0; i < text.Plain.Length; i++)
            if (x < (PlaceOf(label, i) + PlaceOf(label, i + 1)) / 2) return i;
        return text.Plain.Length;
    }

    /// <summary>The left edge of a character in the label's space.</summary>
    public static float PlaceOf(UiLabel label, int character)
    {
        var block = label.Lines.Fitted(label, label.Rect.Size);
        var (box, glyphs, line) = (label.Rect.Rect, label.Lines.Shaped(label).Glyphs, block.Lines[0]);
        var x = box.X + LeftOf(label, block, line, box.Width);
        for (var i = line.First; i < line.First + line.Count && glyphs[i].Character < character; i++) x += block.AdvanceOf(i);
        return x;
    }

    /// <summary>Lines that are read from the right begin below each other there.</summary>
    public static float LeftOf(UiLabel label, TextBlock block, TextLine line, float width) =>
        label.Align switch { TextAlign.Left => block.IsReadFromRight ? block.Width - line.Width : 0, TextAlign.Center => (width - line.Width) / 2, _ => width - line.Width };

    /// <summary>From the upper edge of the rectangle to that of the text.</summary>
    public static float TopOf(UiLabel label, TextBlock block, float height) =>
        label.AlignV switch { TextAlignV.Top => 0, TextAlignV.Middle => (height - block.Height) / 2, _ => height - block.Height };
}
