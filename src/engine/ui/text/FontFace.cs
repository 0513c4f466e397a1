using HarfBuzzSharp;
using SkiaSharp;

namespace Haulvane.Engine;

/// <summary>One font file: its letters for shaping and for drawing. Sizes are shares of the font's size.</summary>
internal sealed class FontFace
{
    private readonly Dictionary<int, bool> has = [];
    private readonly SKFont font;

    public FontFace(string name, int number, SKTypeface typeface, byte[] file)
    {
        (Name, Number, Typeface) = (name, number, typeface);
        var memory = System.Runtime.InteropServices.GCHandle.Alloc(file, System.Runtime.InteropServices.GCHandleType.Pinned);
        // Fonts live as long as the process.
        using var blob = new Blob(memory.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly);
        var face = new Face(blob, 0);
        Shaper = new Font(face);
        Shaper.SetFunctionsOpenType();
        UnitsPerEm = face.UnitsPerEm;
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        font = new SKFont(typeface, 1000);
        (Ascent, Descent) = (-font.Metrics.Ascent / 1000, font.Metrics.Descent / 1000);
    }

    public string Name { get; }
    public int Number { get; }
    public SKTypeface Typeface { get; }
    public Font Shaper { get; }
    public int UnitsPerEm { get; }

    /// <summary>Above and below the base line.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>0: none.</summary>
    public ushort LetterOf(int codePoint) => font.GetGlyph(codePoint);

    public bool Has(int codePoint)
    {
        if (!has.TryGetValue(codePoint, out var found)) has[codePoint] = found = LetterOf(codePoint) != 0;
        return found;
    }
}
