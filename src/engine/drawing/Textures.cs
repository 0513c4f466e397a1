namespace Haulvane.Engine;

public enum Sampling { Linear, Point, Mipmapped }

/// <summary>A picture. Its bytes stay readable; the graphics card gets its copy at the first use.</summary>
public class Texture : Asset
{
    /// <summary>Encoded as PNG, as it travels in content; null when made from pixels.</summary>
    public byte[]? Png;
    public Sampling Sampling = Sampling.Linear;
    public bool Repeats;

    public virtual int Width { get; internal set; }
    public virtual int Height { get; internal set; }

    /// <summary>Four bytes a pixel, red first, top row first.</summary>
    internal byte[]? Pixels;
    internal int Version;

    public static Texture FromPng(string name, byte[] png) => new() { Name = name, Png = png };

    public static Texture FromPixels(string name, int width, int height, byte[] rgba) => new() { Name = name, Width = width, Height = height, Pixels = rgba };
}

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height, int depthBits = 24) { Width = width; Height = height; DepthBits = depthBits; }
    public int DepthBits { get; }

    /// <summary>Gives the graphics memory back.</summary>
    public void Release() => Renderer3D.Release(this);
}

/// <summary>Six square pictures around a point, or a painted surrounding; for reflections.</summary>
public sealed class CubeMap : Asset
{
    public Texture?[] Sides = new Texture?[6];
}

/// <summary>A part of a texture, with the insets that stay whole when it is stretched, in pixels: left, top, right, bottom.</summary>
public sealed class Sprite : Asset
{
    public Texture? Texture;
    public System.Numerics.Vector4 Insets;

    /// <summary>Pixels of the picture for one unit of the screen's reference size.</summary>
    public float PixelsPerUnit = 1;

    public static Sprite From(Texture texture) => new() { Name = texture.Name, Texture = texture, PixelsPerUnit = 100 };
}
