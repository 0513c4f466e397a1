/*
 * Renders solid mesh casters from the sun's side into a depth texture. Draw sizes the target
 * through Prepare, builds two orthographic views with View, then lets DrawCasters fill one half
 * per view. The results leave by three ways: the two shadow transforms in the frame values, Info,
 * and the texture that Bind attaches. Framebuffer, texture and size are static and change
 * together, so Bind has a texture only after a Draw that reached Prepare.
 */
using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>Depth as the sun sees it, twice side by side in one texture: finely around the camera, coarsely far ahead of it.</summary>
internal static class ShadowMap
{
    private const float FarWidth = 330, Deep = 420;
    private static uint framebuffer, texture;
    private static int size;
    private static Material? depthOnly;

    /// <summary>Size of a texel, strength, and whether there are any shadows.</summary>
    public static Vector4 Info { get; private set; }

    public static void Draw(FrameValues picture, Vector3 eye, Vector3 forward, int layers)
    {
        var (strength, nearWidth) = Sun.Current is { } sun ? (sun.ShadowStrength, sun.FineShadows) : (1, 64);
        // Cleared before the early exit, so that a skipped frame reports no shadows instead of the
        // last frame's.
        Info = default;
        if (Quality.ShadowMapSize == 0 || strength <= 0.02f || picture.Light.Sunlight.LengthSquared() < 1e-5f) return;
        // Must precede View, which divides by the size set here.
        Prepare(Quality.ShadowMapSize);
        var ahead = Num.Normalize(new Vector3(forward.X, 0, forward.Z));
        picture.ShadowNear = View(picture.Light.Direction, eye + ahead * (nearWidth * 0.40f), nearWidth);
        var far = View(picture.Light.Direction, eye + ahead * (FarWidth * 0.36f), FarWidth);
        var share = nearWidth / FarWidth;
        // Both views share rotation and depth scale, so a near position becomes a far one without
        // a second matrix: x and y times share, plus this offset. With widths 64 and 330, share is
        // about 0.194.
        picture.ShadowFar = new Vector4(far.Translation - picture.ShadowNear.Translation * new Vector3(share, share, 1), share);
        // The texture is twice as wide as high, so a texel is half as large in x as in y.
        Info = new Vector4(0.5f / size, 1f / size, strength, 1);

        Target.Use(framebuffer, size * 2, size, false);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        depthOnly ??= new Material("Depth");
        if (Renderer3D.Program(depthOnly) is not { } program) return;
        program.Activate();
        var toClip = picture.WorldToClip;
        for (var half = 0; half < 2; half++)
        {
            Rlgl.Viewport(half * size, 0, size, size);
            picture.WorldToClip = half == 0 ? picture.ShadowNear : far;
            picture.Changed();
            program.SetFrame(picture);
            DrawCasters(program, picture.WorldToClip, layers, half == 0 ? 0 : 1.2f);
        }
        // The loop borrowed this matrix for the sun's views; later drawing needs the camera's
        // again.
        picture.WorldToClip = toClip;
        picture.Changed();
    }

    public static void Bind()
    {
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(texture);
    }

    /// <summary>
    /// Unloads nothing; size 0 makes the next Prepare build everything anew.
    /// </summary>
    public static void Forget() => (framebuffer, texture, size, depthOnly) = (0, 0, 0, null);

    /// <summary>Moves in whole texels, so that edges don't crawl when the camera moves.</summary>
    private static Matrix4x4 View(Vector3 towardsSun, Vector3 center, float width)
    {
        // Looking straight along the up vector would leave the view without a defined sideways
        // axis.
        var up = MathF.Abs(towardsSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var view = Matrix4x4.CreateLookAtLeftHanded(towardsSun, Vector3.Zero, up);
        var c = Vector3.Transform(center, view);
        var texel = width / size;
        c.X = MathF.Round(c.X / texel) * texel;
        c.Y = MathF.Round(c.Y / texel) * texel;
        // Puts the centre at depth 210 of 420, which the last matrix maps to 210 * 2 / 420 - 1 =
        // 0; depths 0 to 420 fill -1 to 1.
        view *= Matrix4x4.CreateTranslation(-c.X, -c.Y, Deep / 2 - c.Z);
        return view * new Matrix4x4(2 / width, 0, 0, 0, 0, 2 / width, 0, 0, 0, 0, 2 / Deep, 0, 0, 0, -1, 1);
    }

    private static void DrawCasters(GpuProgram program, in Matrix4x4 toClip, int layers, float least)
    {
        Span<Vector4> planes = stackalloc Vector4[6];
        RenderList.Planes(toClip, planes);
        var items = RenderList.Items;
        for (var i = 0; i < items.Length; i++)
        {
            if (items[i] is not MeshRenderer { CastsShadow: true } r || (layers & 1 << r.Object.Layer) == 0) continue;
            // Too small only if both extents are below the limit: at 1.2, extents 0.3 and 5 still
            // cast.
            if (RenderList.Extents(i).Y < least && RenderList.Extents(i).X < least || !RenderList.IsInside(i, planes)) continue;
            var mesh = least > 0 && r.FarMesh != null ? r.FarMesh : r.Mesh;
            if (mesh == null || GpuMesh.Of(mesh) is not { } gpu) continue;
            program.SetObject(r.Transform.Matrix);
            Renderer3D.SetCulling(r.Transform.Matrix, false);
            // Advances past skipped parts too: parts of 30, 12 and 6 start at 0, 30 and 42.
            var first = 0;
            for (var part = 0; part < mesh.Parts.Length; first += mesh.Parts[part++])
                if (r.MaterialOf(part) is { IsSolid: true }) gpu.Draw(first, mesh.Parts[part]);
        }
        Rlgl.DisableVertexArray();
    }

    private static void Prepare(int wanted)
    {
        if (size == wanted) return;
        // Takes the attached depth texture with it, so that one needs no unloading of its own.
        if (framebuffer != 0) Rlgl.UnloadFramebuffer(framebuffer);
        size = wanted;
        framebuffer = Rlgl.LoadFramebuffer();
        texture = Rlgl.LoadTextureDepth(size * 2, size, false);
        Rlgl.FramebufferAttach(framebuffer, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(framebuffer);
        OpenGl.DrawOnlyDepth();
    }
}
