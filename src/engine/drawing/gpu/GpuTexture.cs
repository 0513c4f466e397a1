using System.Runtime.InteropServices;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>A texture's copy on the graphics card; for render textures also what cameras draw into.</summary>
internal sealed unsafe partial class GpuTexture : GpuCopy
{
    private const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    private const int Nearest = 0x2600, Linear = 0x2601, MipNearest = 0x2701, MipLinear = 0x2703, Repeat = 0x2901, Clamp = 0x812F;
    private int version;
    private byte[] staging = [];

    private readonly int size;
    private readonly uint own;
    private uint copy, copyFramebuffer;
    private bool showsCopy;

    private GpuTexture(uint id, int size, uint framebuffer = 0)
    {
        (own, Framebuffer, this.size) = (id, framebuffer, size);
        GpuBin.Taken(size);
    }

    ~GpuTexture()
    {
        if (Framebuffer != 0) Drop(GpuThing.Framebuffer, Framebuffer);
        if (copyFramebuffer != 0) { Drop(GpuThing.Framebuffer, copyFramebuffer); Drop(GpuThing.Texture, copy); }
        Drop(GpuThing.Texture, own);
        GpuBin.Given(size);
    }

    /// <summary>What is shown.</summary>
    public uint Id => showsCopy ? copy : own;
    public uint Framebuffer { get; }

    /// <summary>
    /// Until it is drawn anew, a copy is shown, taken here. Software drawing halts whenever it is to look into a picture that a camera drew in the same frame, even into a finished one.
    /// </summary>
    public void ShowCopy(RenderTexture texture)
    {
        if (copyFramebuffer == 0) copy = MakeColor(texture, out copyFramebuffer);
        showsCopy = true;
        Target.NoScissor();
        const int Read = 0x8CA8, Draw = 0x8CA9, Color = 0x4000;
        Rlgl.BindFramebuffer(Read, Framebuffer);
        Rlgl.BindFramebuffer(Draw, copyFramebuffer);
        rlBlitFramebuffer(0, 0, texture.Width, texture.Height, 0, 0, texture.Width, texture.Height, Color);
    }

    /// <summary>The framebuffer, whose picture is shown from now on.</summary>
    public uint Redraw()
    {
        showsCopy = false;
        return Framebuffer;
    }

    /// <summary>The card's number of a texture; white for none.</summary>
    public static uint IdOf(Texture? texture) => texture == null ? Rlgl.GetTextureIdDefault() : Of(texture)?.Id ?? Rlgl.GetTextureIdDefault();

    /// <summary>Uploads at the first use, and what was changed since.</summary>
    public static GpuTexture? Of(Texture texture)
    {
        if (texture.Gpu is { IsThere: true } ready && ready.version == texture.Version) return ready;
        using var part = FrameProfile.In(FramePart.Textures, texture.Name);
        if (texture.Gpu is not { IsThere: true } gpu) texture.Gpu = gpu = texture is RenderTexture target ? MakeTarget(target) : Load(texture);
        if (gpu != null && gpu.version != texture.Version) gpu.Update(texture);
        return gpu;
    }

    /// <param name="rgba">The picture and its smaller copies: software drawing takes 40 ms to make them for a small one.</param>
    public static uint Make(int width, int height, byte[]? rgba, int levels, Sampling sampling, bool repeats)
    {
        uint id;
        fixed (byte* data = rgba) id = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, levels);
        Rlgl.TextureParameters(id, MagFilter, sampling == Sampling.Point ? Nearest : Linear);
        // Patterns that repeat fill most of the picture; nobody sees in them where one copy follows the other, but software drawing pays for mixing two.
        Rlgl.TextureParameters(id, MinFilter, sampling switch { Sampling.Point => Nearest, Sampling.Mipmapped => repeats ? MipNearest : MipLinear, _ => Linear });
        Rlgl.TextureParameters(id, WrapS, repeats ? Repeat : Clamp);
        Rlgl.TextureParameters(id, WrapT, repeats ? Repeat : Clamp);
        return id;
    }

    private static GpuTexture? Load(Texture texture)
    {
        if (texture.TakeLevels(out var levels) is not { } pixels) return null;
        texture.Changed.Clear();
        return new GpuTexture(Make(texture.Width, texture.Height, pixels, levels, texture.Sampling, texture.Repeats), pixels.Length) { version = texture.Version };
    }

    private static GpuTexture MakeTarget(RenderTexture texture)
    {
        var color = MakeColor(texture, out var framebuffer);
        if (texture.DepthBits > 0)
            Rlgl.FramebufferAttach(framebuffer, Rlgl.LoadTextureDepth(texture.Width, texture.Height, true), FramebufferAttachType.Depth, (FramebufferAttachTextureType)200, 0);
        return new GpuTexture(color, texture.Width * texture.Height * 4, framebuffer) { version = texture.Version };
    }

    private static uint MakeColor(RenderTexture texture, out uint framebuffer)
    {
        var color = Make(texture.Width, texture.Height, null, 1, texture.Sampling == Sampling.Mipmapped ? Sampling.Linear : texture.Sampling, texture.Repeats);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return color;
    }

    private void Update(Texture texture)
    {
        version = texture.Version;
        if (texture.Changed.Count == 0 || texture.ReadPixels() is not { } pixels) return;
        foreach (var (left, top, right, bottom) in texture.Changed) Upload(pixels, texture.Width, left, top, right - left, bottom - top);
        texture.Changed.Clear();
        if (texture.Sampling != Sampling.Mipmapped) return;
        var levels = 1;
        Rlgl.GenTextureMipmaps(Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    private void Upload(byte[] pixels, int stride, int x, int y, int width, int height)
    {
        if (staging.Length < width * height * 4) staging = new byte[width * height * 4];
        for (var row = 0; row < height; row++)
            pixels.AsSpan(((y + row) * stride + x) * 4, width * 4).CopyTo(staging.AsSpan(row * width * 4));
        fixed (byte* data = staging) Rlgl.UpdateTexture(Id, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
    }

    /// <summary>The binding has it without its parameters.</summary>
    [LibraryImport("raylib")]
    private static partial void rlBlitFramebuffer(int fromX, int fromY, int fromWidth, int fromHeight, int toX, int toY, int toWidth, int toHeight, int parts);
}

/// <summary>A cube map's copy on the graphics card.</summary>
internal sealed unsafe class GpuCube : GpuCopy
{
    private GpuCube(uint id) => Id = id;
    ~GpuCube() => Drop(GpuThing.Texture, Id);

    public uint Id { get; }

    public static GpuCube? Of(CubeMap cube) => cube.Gpu is { IsThere: true } gpu ? gpu : cube.Gpu = Load(cube);

    private static GpuCube? Load(CubeMap cube)
    {
        if (cube.Sides.Length != 6 || cube.Sides[0] is not { } first || first.Width != first.Height) return null;
        var bytes = first.Width * first.Width * 4;
        var all = new byte[bytes * 6];
        for (var i = 0; i < 6; i++)
        {
            if (cube.Sides[i]?.ReadPixels() is not { } side || side.Length != bytes) return null;
            side.CopyTo(all, i * bytes);
        }
        return new GpuCube(Make(all, first.Width));
    }

    /// <param name="sides">All six, one after the other.</param>
    public static uint Make(byte[] sides, int size)
    {
        fixed (byte* data = sides) return Rlgl.LoadTextureCubemap(data, size, PixelFormat.UncompressedR8G8B8A8, 1);
    }
}
