using SkiaSharp;

namespace Haulvane.Engine;

public enum Sampling { Linear, Point, Mipmapped }

/// <summary>A picture. Its bytes stay readable; the graphics card gets its copy at the first use. Texture coordinate 0, 0 is the upper left corner.</summary>
public class Texture : Asset
{
    /// <summary>Encoded as PNG, as it travels in content; null when made from pixels.</summary>
    public byte[]? Png;
    public Sampling Sampling = Sampling.Linear;
    public bool Repeats;

    private static Material? copy;
    [Scene] private int width, height;
    private (byte[]? Pixels, int Count, int Version) levels;
    private readonly List<(int Left, int Top, int Right, int Bottom)> changed = [];

    public virtual int Width { get { Measure(); return width; } internal set => width = value; }
    public virtual int Height { get { Measure(); return height; } internal set => height = value; }

    /// <summary>Four bytes a pixel, red first, top row first.</summary>
    internal byte[]? Pixels;
    internal int Version;
    internal GpuTexture? Gpu;

    /// <summary>The form in which it travels; pixels alone do not.</summary>
    internal void KeepAsPng()
    {
        if (Png != null || Pixels == null) return;
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, Pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        Png = data.ToArray();
    }

    public static Texture FromPng(string name, byte[] png) => new() { Name = name, Png = png };

    /// <param name="rgba">Four bytes a pixel, red first, top row first.</param>
    public static Texture FromPixels(string name, int width, int height, byte[] rgba) => new() { Name = name, Width = width, Height = height, Pixels = rgba };

    /// <summary>Replaces a part of the picture, as for letters added to an atlas. Only the changed part travels to the graphics card.</summary>
    public void SetPixels(int x, int y, int partWidth, int partHeight, ReadOnlySpan<byte> rgba)
    {
        if (ReadPixels() is not { } pixels || partWidth <= 0 || partHeight <= 0) return;
        if (x < 0 || y < 0 || x + partWidth > Width || y + partHeight > Height) throw new ArgumentOutOfRangeException(nameof(x), $"{partWidth} x {partHeight} at {x}, {y} reaches past {Name}.");
        for (var row = 0; row < partHeight; row++)
            rgba.Slice(row * partWidth * 4, partWidth * 4).CopyTo(pixels.AsSpan(((y + row) * Width + x) * 4));
        NoteChange(x, y, x + partWidth, y + partHeight);
        Version++;
    }

    /// <summary>The pixels, read from the PNG at the first call; null when it is damaged.</summary>
    public byte[]? ReadPixels()
    {
        if (Pixels != null || Png == null) return Pixels;
        // Scenes are read on other threads; who comes second gets the same pixels.
        lock (changed) return Pixels ??= Unpack();
    }

    /// <summary>On another thread: leaves little to do when the graphics card gets its copy.</summary>
    internal void Prepare()
    {
        if (Gpu != null || levels.Pixels != null || ReadPixels() is not { } pixels || Sampling != Sampling.Mipmapped) return;
        var all = MipMaps.Append(pixels, Width, Height, out var count);
        lock (changed) levels = (all, count, Version);
    }

    /// <summary>The picture with its smaller copies, as far as it has any.</summary>
    internal byte[]? TakeLevels(out int count)
    {
        count = 1;
        if (ReadPixels() is not { } pixels || Sampling != Sampling.Mipmapped) return Pixels;
        (byte[]? Pixels, int Count, int Version) ready;
        lock (changed) (ready, levels) = (levels, default);
        if (ready.Pixels == null || ready.Version != Version) return MipMaps.Append(pixels, Width, Height, out count);
        count = ready.Count;
        return ready.Pixels;
    }

    private byte[]? Unpack()
    {
        if (Png == null) return null;
        using var data = SKData.CreateCopy(Png);
        using var codec = SKCodec.Create(data);
        if (codec == null) { PlatformLog.Error($"Picture \"{Name}\" is damaged."); Png = null; return null; }
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        unsafe { fixed (byte* p = pixels) codec.GetPixels(info, (nint)p); }
        return pixels;
    }

    /// <summary>Covers what is being drawn into.</summary>
    internal void Fill()
    {
        copy ??= new Material("Copy");
        Batch2D.Begin();
        Batch2D.Rectangle(new Box2(0, 0, Target.Width, Target.Height), Rgba.White, this, material: copy);
        Batch2D.End();
    }

    /// <summary>Parts that differ from the graphics card's copy; whoever brings them there clears the list.</summary>
    internal List<(int Left, int Top, int Right, int Bottom)> Changed => changed;

    /// <summary>Neighbours travel together; parts far from each other don't take along what lies between them.</summary>
    private void NoteChange(int left, int top, int right, int bottom)
    {
        for (var i = 0; i < changed.Count; i++)
        {
            var c = changed[i];
            var (l, t, r, b) = (Math.Min(c.Left, left), Math.Min(c.Top, top), Math.Max(c.Right, right), Math.Max(c.Bottom, bottom));
            var apart = (c.Right - c.Left) * (c.Bottom - c.Top) + (right - left) * (bottom - top);
            if ((r - l) * (b - t) > apart * 2 && changed.Count < 64) continue;
            changed[i] = (l, t, r, b);
            return;
        }
        changed.Add((left, top, right, bottom));
    }

    private void Measure()
    {
        if (width != 0 || Png is not { Length: > 24 }) return;
        width = System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(Png.AsSpan(16));
        height = System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(Png.AsSpan(20));
    }
}

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    private static readonly List<RenderTexture> spare = [];

    public RenderTexture(int width, int height, int depthBits = 24) { Width = width; Height = height; DepthBits = depthBits; }
    private RenderTexture() : this(1, 1) { }

    [field: Scene] public int DepthBits { get; }

    /// <summary>One that was given back, or a new one. To be given back with <see cref="GiveBack"/>.</summary>
    public static RenderTexture Temporary(int width, int height, int depthBits = 24)
    {
        var i = spare.FindIndex(t => t.Width == width && t.Height == height && t.DepthBits == depthBits);
        if (i < 0) return new RenderTexture(width, height, depthBits) { Name = "Temporary" };
        var found = spare[i];
        spare.RemoveAt(i);
        return found;
    }

    public void GiveBack()
    {
        if (spare.Contains(this)) return;
        spare.Add(this);
        if (spare.Count <= 8) return;
        spare[0].Release();
        spare.RemoveAt(0);
    }

    /// <summary>Gives the graphics memory back. Drawn into again, it takes new memory.</summary>
    public void Release() => Gpu = null;
}

/// <summary>Six square pictures around a point: right, left, up, down, forward, back; for reflections.</summary>
public sealed class CubeMap : Asset
{
    public Texture?[] Sides = new Texture?[6];
    internal GpuCube? Gpu;
}

/// <summary>A part of a texture, with the insets that stay whole when it is stretched, in pixels: left, top, right, bottom.</summary>
public sealed class Sprite : Asset
{
    public Texture? Texture;
    public System.Numerics.Vector4 Insets;

    /// <summary>Pixels of the picture for one unit of the screen's reference size.</summary>
    public float PixelsPerUnit = 1;

    /// <summary>A solid shape as SVG path data in a square of <see cref="OutlineBox"/>: the interface draws it anew for every size, always white.</summary>
    public string? Outline;
    public float OutlineBox = 24;

    /// <summary>Several pictures one over the other in place of the own texture: a whole button or window as one sprite.</summary>
    public SpriteLayer[]? Layers;

    /// <summary>In units of the screen's reference size; pictures for the world, with 100 pixels a metre, show pixel for unit.</summary>
    public System.Numerics.Vector2 Size => Texture == null ? new(OutlineBox) : new System.Numerics.Vector2(Texture.Width, Texture.Height) / (PixelsPerUnit == 100 ? 1 : PixelsPerUnit);

    public static Sprite From(Texture texture) => new() { Name = texture.Name, Texture = texture, PixelsPerUnit = 100 };
}
