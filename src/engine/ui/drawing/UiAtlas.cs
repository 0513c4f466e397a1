using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A part of a shared texture, in pixels.</summary>
internal readonly record struct AtlasPlace(Texture Page, int X, int Y, int Width, int Height)
{
    public Vector2 Min => new((float)X / Page.Width, (float)Y / Page.Height);
    public Vector2 Max => new((float)(X + Width) / Page.Width, (float)(Y + Height) / Page.Height);
    public Vector2 Center => (Min + Max) / 2;
}

/// <summary>
/// Letters, sprites and the white pixel side by side in few textures, each at the size at which it is seen, so that a screen is a few draws.
/// When it is full, everything begins anew and whoever keeps places sees it by <see cref="Generation"/>.
/// </summary>
internal static class UiAtlas
{
    private const int PageSize = 2048, MostPages = 4, Gap = 1;
    private static readonly List<Page> pages = [];
    private static AtlasPlace white;

    /// <summary>Grows when all places become invalid.</summary>
    public static int Generation { get; private set; } = 1;

    public static event Action? Cleared;

    /// <summary>The middle of a white area.</summary>
    public static AtlasPlace White
    {
        get
        {
            if (white.Page == null)
            {
                Span<byte> pixels = stackalloc byte[4 * 4 * 4];
                pixels.Fill(255);
                white = Put(4, 4, pixels);
            }
            return white;
        }
    }

    public static AtlasPlace Put(int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (width + Gap * 2 > PageSize || height + Gap * 2 > PageSize) throw new ArgumentException($"A picture of {width} x {height} is too large to be shared.");
        foreach (var page in pages)
            if (page.TryPut(width, height, rgba, out var place)) return place;
        if (pages.Count == MostPages) Clear();
        var next = new Page();
        pages.Add(next);
        next.TryPut(width, height, rgba, out var first);
        return first;
    }

    /// <summary>Has an empty page ready on the graphics card: making one takes longer than a frame.</summary>
    public static void Reserve()
    {
        if (pages.Count == 0 || pages.Count == MostPages || pages[^1].HasRoom) return;
        var next = new Page();
        pages.Add(next);
        next.Upload();
    }

    public static void Clear()
    {
        pages.Clear();
        white = default;
        Generation++;
        Cleared?.Invoke();
    }

    /// <summary>Rows of equal height, filled from the left.</summary>
    private sealed class Page
    {
        private readonly Texture texture = Texture.FromPixels("Interface", PageSize, PageSize, new byte[PageSize * PageSize * 4]);
        private readonly List<(int Y, int Height, int Used)> rows = [];
        private int top = Gap;

        public bool HasRoom => top < PageSize / 4;

        public void Upload() => GpuTexture.Of(texture);

        public bool TryPut(int width, int height, ReadOnlySpan<byte> rgba, out AtlasPlace place)
        {
            place = default;
            var row = FindRow(width + Gap, height + Gap);
            if (row < 0) return false;
            var (y, rowHeight, used) = rows[row];
            rows[row] = (y, rowHeight, used + width + Gap);
            texture.SetPixels(used, y, width, height, rgba);
            place = new AtlasPlace(texture, used, y, width, height);
            return true;
        }

        private int FindRow(int width, int height)
        {
            for (var i = 0; i < rows.Count; i++)
            {
                var (_, rowHeight, used) = rows[i];
                if (height <= rowHeight && height * 4 > rowHeight * 3 && used + width <= PageSize) return i;
            }
            // A little more than asked, so that neighbours in size find room in the same row.
            var tall = Math.Min((height + 7) / 8 * 8, PageSize - top);
            if (height > tall) return -1;
            rows.Add((top, tall, Gap));
            top += tall;
            return rows.Count - 1;
        }
    }
}
