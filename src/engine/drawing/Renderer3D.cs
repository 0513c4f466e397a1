namespace Haulvane.Engine;

/// <summary>Draws what the cameras see.</summary>
internal static class Renderer3D
{
    public static void Add(Renderer r) { }
    public static void Remove(Renderer r) { }
    public static void Release(RenderTexture t) { }
    public static void RenderNow(Camera camera, Shader? replacement, string tag) { }
}
