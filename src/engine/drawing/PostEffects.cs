using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>Smooths the edges of the finished picture on its way to the window.</summary>
internal static class PostEffects
{
    private static RenderTexture? picture;
    private static Material? smooth;

    /// <summary>From here on cameras draw into a texture instead of the window, if edges are to be smoothed.</summary>
    public static void Begin(bool wanted)
    {
        if (!wanted || !Quality.SmoothEdges) { picture?.Release(); picture = null; return; }
        if (picture == null || picture.Width != Screen.Width || picture.Height != Screen.Height)
        {
            picture?.Release();
            picture = new RenderTexture(Screen.Width, Screen.Height) { Name = "Picture" };
        }
        Target.Window = GpuTexture.Of(picture)!.Framebuffer;
    }

    public static void End()
    {
        if (Target.Window == 0) return;
        Target.Window = 0;
        Target.Use(null);
        // Nobody clears the window's own depth.
        Rlgl.DisableDepthTest();
        smooth ??= new Material("Smooth");
        smooth.Set("_MainTex", picture);
        Renderer3D.DrawWhole(smooth);
    }

    public static void Forget() => (picture, smooth) = (null, null);
}
