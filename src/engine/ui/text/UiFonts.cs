using System.Numerics;
using SkiaSharp;

namespace Haulvane.Engine;

/// <summary>The fonts of the interface. A list of names by comma takes the first known one; missing letters come from the fonts of their script.</summary>
public static class UiFonts
{
    public const string Body = "RobotoCondensed_500Medium", Bold = "RobotoCondensed_700Bold", Title = "Oswald_600SemiBold";

    private const string Korean = "NotoSansKR-KSX1001", Japanese = "NotoSansJP-JISX0208", Chinese = "NotoSansSC-GB2312";
    private static readonly string[] scripts = ["NotoSansArabic_500Medium", "NotoSansDevanagari_500Medium", "NotoSansThai_500Medium", Chinese, Japanese, Korean];

    /// <summary>What systems call fonts that look like ours.</summary>
    private static readonly Dictionary<string, string> otherNames = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Noto Sans"] = Body,
        ["Noto Sans Arabic"] = scripts[0],
        ["Noto Sans Devanagari"] = scripts[1],
        ["Noto Sans Thai"] = scripts[2],
        ["Noto Sans CJK SC"] = Chinese,
        ["Noto Sans CJK JP"] = Japanese,
        ["Noto Sans CJK KR"] = Korean,
    };

    private static readonly Dictionary<string, FontFace?> faces = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, FontFace> lists = [];

    private static FontFace? preferred;

    /// <summary>Where missing letters are looked for first. Chinese, Japanese and Korean share characters, and each writes them its own way.</summary>
    public static void Prefer(string names) => preferred = Find(names);

    /// <summary>Whether one of the names is a font that we have.</summary>
    public static bool Knows(string names) => Find(names) != null;

    /// <summary>A letter by itself, its place in a shared texture and its measures at that size in pixels; null when the font lacks it.</summary>
    public static GlyphPicture? Glyph(string font, char letter, int size)
    {
        var face = Of(font);
        if (!face.Has(letter)) return null;
        var glyph = face.LetterOf(letter);
        using var measured = new SKFont(face.Typeface, size);
        var advance = measured.GetGlyphWidths([glyph])[0];
        var g = UiGlyphs.Get(face, size, glyph, 0, GlyphStyle.Plain, 0);
        if (g.Place.Page == null) return new GlyphPicture(null, default, default, default, advance);
        return new GlyphPicture(g.Place.Page, g.Place.Min, g.Place.Max, new Box2(g.X, -g.Y - g.Place.Height, g.Place.Width, g.Place.Height), advance);
    }

    /// <summary>The first known font of the list; the interface's own when none is.</summary>
    internal static FontFace Of(string names)
    {
        if (lists.TryGetValue(names, out var face)) return face;
        face = Find(names) ?? Find($"{Body}, {Bold}, {Title}") ?? throw new FileNotFoundException($"The font {Body} is missing from the packaged content.");
        return lists[names] = face;
    }

    /// <summary>The bold companion of a font, if it has one.</summary>
    internal static FontFace? BoldOf(FontFace face) => face.Name == Body ? Face(Bold) : null;

    /// <summary>A font that has the letter: the wanted one, that of its script, or any that the system has.</summary>
    internal static FontFace For(int codePoint, FontFace wanted)
    {
        if (wanted.Has(codePoint)) return wanted;
        if (preferred?.Has(codePoint) == true) return preferred;
        foreach (var name in scripts)
            if (Face(name) is { } face && face.Has(codePoint)) return face;
        return FromSystem(codePoint) ?? wanted;
    }

    private static FontFace? Find(string names)
    {
        foreach (var name in names.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (Face(otherNames.GetValueOrDefault(name, name)) is { } face) return face;
        return null;
    }

    private static FontFace? Face(string name)
    {
        if (faces.TryGetValue(name, out var face)) return face;
        return faces[name] = Read(name) is { } file ? Make(name, file, isOurs: true) : null;
    }

    private static FontFace? Make(string name, byte[] file, bool isOurs = false)
    {
        using var data = SKData.CreateCopy(file);
        if (SKTypeface.FromData(data) is { } typeface && (!isOurs || HasOutlines(typeface))) return new FontFace(name, faces.Count, typeface, file);
        PlatformLog.Error($"Font \"{name}\" is damaged.");
        return null;
    }

    /// <summary>The library takes half a file too, and draws nothing. Each font of ours has this letter; the system's may hold symbols alone.</summary>
    private static bool HasOutlines(SKTypeface typeface)
    {
        using var font = new SKFont(typeface);
        using var outline = font.GetGlyphPath(font.GetGlyph('o'));
        return outline is { IsEmpty: false };
    }

    private static FontFace? FromSystem(int codePoint)
    {
        using var typeface = SKFontManager.Default.MatchCharacter(codePoint);
        if (typeface == null) return null;
        var name = "system " + typeface.FamilyName;
        if (faces.TryGetValue(name, out var known)) return known;
        using var stream = typeface.OpenStream(out _);
        if (stream == null || !stream.HasLength) return null;
        var file = new byte[stream.Length];
        stream.Read(file, file.Length);
        return faces[name] = Make(name, file);
    }

    private static byte[]? Read(string name)
    {
        if (name.Contains('\\') || name.Contains("..") || Path.IsPathRooted(name)) return null;
        if (Resources.Bytes("Fonts/" + name) is { } packaged) return packaged;
        // In a checkout whose content is not packaged yet.
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
        {
            var path = Path.Combine(d.FullName, "content", "fonts", name + ".ttf");
            if (File.Exists(path)) return File.ReadAllBytes(path);
        }
        return null;
    }
}

/// <param name="Bounds">In pixels from the pen's place on the base line, y up.</param>
public readonly record struct GlyphPicture(Texture? Page, Vector2 TexCoordMin, Vector2 TexCoordMax, Box2 Bounds, float Advance);
