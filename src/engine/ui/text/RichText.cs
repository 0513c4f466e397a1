/*
 * Splits tagged text into plain characters and a list of styles that refer to them by index. Parse
 * scans for tags and gives each candidate to Apply, which either changes the current style, the
 * last entry of Styles, or refuses, and then the "<" is kept as text. Open remembers the style
 * before a tag on a stack, and Close uses it to take back that one property. Tags may therefore
 * overlap without being properly nested.
 */
using System.Globalization;
using System.Text;

namespace Haulvane.Engine;

/// <summary>How a stretch of text looks. Null and 0: as the label says.</summary>
internal sealed record TextStyle
{
    public static readonly TextStyle Plain = new();
    public bool IsBold { get; init; }
    public bool IsItalic { get; init; }
    public float Size { get; init; }
    public Rgba? Color { get; init; }
    public float? Alpha { get; init; }
    public string? Link { get; init; }

    /// <summary>A picture in place of a letter.</summary>
    public string? Sprite { get; init; }
}

/// <summary>Text without its tags, and the styles that they asked for.</summary>
internal sealed class RichText
{
    /// <summary>
    /// Gives a sprite one character of its own in Plain, so that indexes count it like a letter.
    /// </summary>
    public const char SpriteMark = '\uFFFC';
    private readonly Stack<(string Tag, TextStyle Before)> open = new();

    public string Plain { get; private set; } = "";

    /// <summary>By first character; each holds up to the next.</summary>
    public List<(int Start, TextStyle Style)> Styles { get; } = [(0, TextStyle.Plain)];

    public static RichText Read(string text, bool withTags)
    {
        var rich = new RichText();
        if (withTags && text.Contains('<')) rich.Parse(text); else rich.Plain = text;
        return rich;
    }

    private void Parse(string text)
    {
        var plain = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            // A "<" that opens no known tag is text.
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // After a refusal only the "<" is written and the scan goes on behind it. In "1 < 2
            // <b>x" the first "<" reaches to the ">" of the real tag and is refused, yet "<b>" is
            // still found afterwards.
            if (end > 0 && Apply(text[(i + 1)..end], plain)) i = end;
            else plain.Append(text[i]);
        }
        Plain = plain.ToString();
    }

    private bool Apply(string tag, StringBuilder plain)
    {
        var now = Styles[^1].Style;
        if (tag.StartsWith('/')) return Close(tag[1..], plain.Length);
        // The short form opens as "color", so "</color>" closes it. A new colour also drops an
        // alpha set earlier.
        if (tag.StartsWith('#')) return ReadColor(tag) is { } color && Open("color", now with { Color = color, Alpha = null }, plain.Length);
        if (tag.StartsWith("sprite ", StringComparison.OrdinalIgnoreCase)) return AddSprite(tag[7..].Trim(), now, plain);
        var cut = tag.IndexOf('=');
        var (name, value) = cut < 0 ? (tag, "") : (tag[..cut], tag[(cut + 1)..].Trim('"', '\'', ' '));
        // The second value tells whether there was a "=", so "<b=1>" and "<size>" match nothing
        // and stay text.
        return (name.ToLowerInvariant(), cut >= 0) switch
        {
            ("b", false) => Open("b", now with { IsBold = true }, plain.Length),
            ("i", false) => Open("i", now with { IsItalic = true }, plain.Length),
            ("size", true) => float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) && size is > 0 and < 1000
                && Open("size", now with { Size = size }, plain.Length),
            ("link", true) => Open("link", now with { Link = value }, plain.Length),
            ("color", true) => ReadColor(value) is { } color && Open("color", now with { Color = color, Alpha = null }, plain.Length),
            ("alpha", true) => ReadAlpha(value) is { } alpha && Open("alpha", now with { Alpha = alpha }, plain.Length),
            _ => false,
        };
    }

    private bool Open(string tag, TextStyle style, int at)
    {
        open.Push((tag, Styles[^1].Style));
        Set(style, at);
        return true;
    }

    /// <summary>Takes back the last tag of that name; others opened since stay.</summary>
    private bool Close(string tag, int at)
    {
        tag = tag.Trim().ToLowerInvariant();
        if (tag is not ("b" or "i" or "size" or "link" or "color" or "alpha")) return false;
        // A closing tag with nothing to close is swallowed without a change of style.
        if (open.All(o => o.Tag != tag)) return true;
        // In "<b>x<i>y</b>z</i>" the "</b>" lifts the italic entry off, pops the bold one, and
        // puts the italic one back with bold removed from its remembered style. So z is italic
        // alone, and "</i>" does not bring bold back.
        var later = new Stack<(string Tag, TextStyle Before)>();
        while (open.Peek().Tag != tag) later.Push(open.Pop());
        var (before, now) = (open.Pop().Before, Styles[^1].Style);
        while (later.TryPop(out var kept)) open.Push((kept.Tag, Without(tag, kept.Before, before)));
        Set(Without(tag, now, before), at);
        return true;
    }

    /// <summary>
    /// Colour and alpha go back together, because opening a colour had reset the alpha.
    /// </summary>
    private static TextStyle Without(string tag, TextStyle now, TextStyle before) => tag switch
    {
        "b" => now with { IsBold = before.IsBold },
        "i" => now with { IsItalic = before.IsItalic },
        "size" => now with { Size = before.Size },
        "link" => now with { Link = before.Link },
        "color" => now with { Color = before.Color, Alpha = before.Alpha },
        _ => now with { Alpha = before.Alpha },
    };

    private void Set(TextStyle style, int at)
    {
        // Tags at the same place replace each other's entry, as each new style already includes
        // the one before. Starts thus stay strictly ascending, and the list never stays empty.
        if (Styles[^1].Start == at) Styles.RemoveAt(Styles.Count - 1);
        Styles.Add((at, style));
    }

    /// <summary>
    /// A sprite needs no closing tag: its style covers just the mark, and the style from before
    /// resumes behind it.
    /// </summary>
    private bool AddSprite(string attributes, TextStyle now, StringBuilder plain)
    {
        if (!attributes.StartsWith("name=", StringComparison.OrdinalIgnoreCase)) return false;
        Set(now with { Sprite = attributes[5..].Trim('"', '\'', ' ') }, plain.Length);
        plain.Append(SpriteMark);
        Set(now, plain.Length);
        return true;
    }

    /// <summary>
    /// The parsed number is thrown away; parsing only makes sure that 6 or 8 hex digits follow the
    /// "#" before Rgba.Hex reads them.
    /// </summary>
    private static Rgba? ReadColor(string value) =>
        value.Length is 7 or 9 && value[0] == '#' && uint.TryParse(value.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _) ? Rgba.Hex(value) : null;

    private static float? ReadAlpha(string value) =>
        value.Length == 3 && value[0] == '#' && byte.TryParse(value.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha) ? alpha / 255f : null;
}
