using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>What is being drawn into: the window or a texture. Textures are drawn upside down, so that their first row is the upper one, like that of any picture.</summary>
internal static class Target
{
    public static int Width { get; private set; } = 1;
    public static int Height { get; private set; } = 1;
    public static bool Flipped { get; private set; }

    /// <summary>What stands for the window while its picture is being made.</summary>
    public static uint Window { get; set; }
    public static Matrix4x4 Flip => Flipped ? Matrix4x4.CreateScale(1, -1, 1) : Matrix4x4.Identity;

    public static void Use(uint framebuffer, int width, int height, bool flipped)
    {
        if (framebuffer == 0) Rlgl.DisableFramebuffer(); else Rlgl.EnableFramebuffer(framebuffer);
        (Width, Height, Flipped) = (width, height, flipped);
        Rlgl.Viewport(0, 0, width, height);
    }

    public static void Use(RenderTexture? texture)
    {
        if (texture != null && GpuTexture.Of(texture) is { } gpu) Use(gpu.Redraw(), texture.Width, texture.Height, true);
        else Use(Window, Screen.Width, Screen.Height, false);
    }

    /// <summary>Pixels from the bottom left of the picture as it will be seen.</summary>
    public static void Scissor(Box2 box)
    {
        var (x, y, right, top) = Whole(box);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, Flipped ? Height - top : y, Math.Max(0, right - x), Math.Max(0, top - y));
    }

    public static void NoScissor() => Rlgl.DisableScissorTest();

    /// <summary>Limits drawing and clearing to a part, given in shares.</summary>
    public static void SetPart(Vector4 part)
    {
        var box = new Box2(part.X * Width, part.Y * Height, part.Z * Width, part.W * Height);
        var (x, y, right, top) = Whole(box);
        Rlgl.Viewport(x, Flipped ? Height - top : y, Math.Max(1, right - x), Math.Max(1, top - y));
        if (part == new Vector4(0, 0, 1, 1)) NoScissor(); else Scissor(box);
    }

    public static void Clear(Rgba color)
    {
        var c = color.Pack();
        Rlgl.ClearColor((byte)c, (byte)(c >> 8), (byte)(c >> 16), (byte)(c >> 24));
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
    }

    public static void ClearDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    private static (int X, int Y, int Right, int Top) Whole(Box2 b) =>
        ((int)MathF.Round(b.X), (int)MathF.Round(b.Y), (int)MathF.Round(b.Right), (int)MathF.Round(b.Top));
}
