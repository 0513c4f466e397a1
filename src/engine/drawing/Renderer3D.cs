/*
 * Turns cameras into pictures, once a frame through DrawFrame or at once through RenderNow. Begin
 * refreshes the render list and the light; DrawCamera then culls into the shared list, prepares
 * shadows, clears the target and draws. Solid things come first, then grass and sky, then
 * see-through ones. The list, Frame and the graphics state serve all cameras, so one camera's
 * drawing must not start in the middle of another's.
 */
using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>Draws what the cameras see.</summary>
internal static class Renderer3D
{
    private const int OverlayQueue = 5000;

    /// <summary>A texture unit that no program looks at: whoever makes a texture takes away what the chosen unit held.</summary>
    private const int SpareUnit = 15;
    private static readonly List<Camera> cameras = [];
    private static readonly DrawList list = new();
    private static Mesh? whole;
    private static Texture? noise;
    private static Material? replacementValues;
    /// <summary>
    /// The blending last set; null when it is unknown, which makes SetBlending set it whatever is
    /// asked for.
    /// </summary>
    private static bool? adds;
    private static Vector3 shadowPlace;
    private static long shadowFrame = -1;

    /// <summary>From here on the last picture is painted over.</summary>
    public static event Action? BeforeWindow;

    /// <summary>Whether the new picture has begun to paint over the last one.</summary>
    public static bool IsWindowStarted { get; private set; }

    /// <summary>Drawn over the finished picture of all cameras: the interface.</summary>
    public static event Action? Interface;

    /// <summary>Drawn over the picture of one camera, and into it.</summary>
    public static event Action<Camera>? InterfaceOf;

    /// <summary>What all programs know of the picture being made.</summary>
    public static FrameValues Frame { get; } = new();

    public static void DrawFrame()
    {
        IsWindowStarted = false;
        GpuBin.Empty();
        WarmUp.TakeNext();
        Begin();
        SortCameras();
        // Needs the sorted cameras, and comes before the window is used, since it may put a
        // texture in its place.
        PostEffects.Begin(cameras.Exists(static c => c.Target == null && c.PostEffects));
        // With no camera for the window nothing would paint over its last content, so it is made
        // black.
        if (!cameras.Exists(static c => c.Target == null))
        {
            StartWindow();
            Target.Use(null);
            Target.Clear(Rgba.Black);
        }
        foreach (var camera in cameras)
        {
            try { DrawCamera(camera, null, ""); }
            catch (Exception e)
            {
                // The interface comes over what there is.
                PlatformLog.Exception(e, camera.Name);
                // The camera may have failed before it got as far as starting the window.
                if (!IsWindowStarted) StartWindow();
                Target.Use(null);
            }
            Loop.TellBetween();
        }
        using (FrameProfile.In(FramePart.Effects)) PostEffects.End();
        Loop.TellBetween();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        using var part = FrameProfile.In(FramePart.Interface);
        Interface?.Invoke();
    }

    public static void RenderNow(Camera camera, Shader? replacement, string tag)
    {
        if (!Screen.IsOpen) return;
        Begin();
        DrawCamera(camera, replacement, tag);
    }

    /// <summary>Covers the whole target.</summary>
    public static void DrawWhole(Material material)
    {
        if (Program(material) is not { } program) return;
        // One triangle is enough: its long side runs through (1, 1), so the square from -1 to 1
        // lies inside. The depth test is left to the caller: the smoothing pass turns it off, the
        // sky turns it on.
        whole ??= new Mesh("Whole picture", [Corner(-1, -1), Corner(3, -1), Corner(-1, 3)], [0, 1, 2]);
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        program.Activate();
        program.SetFrame(Frame);
        program.SetValues(material, null);
        GpuMesh.Of(whole)!.Draw(0, 3);
        Rlgl.EnableBackfaceCulling();

        static Vertex Corner(float x, float y) => new() { Position = new Vector3(x, y, 0) };
    }

    /// <summary>The compiled program of a material; null when it has none.</summary>
    public static GpuProgram? Program(Material material)
    {
        if (material.Shader == null) return null;
        // A program is looked up anew only when shader, keywords or window have changed. Rules are
        // filled in here too, so code that reads them needs this call first.
        var wanted = (material.Shader, material.KeywordVersion, GpuBin.Window);
        if (material.ProgramMadeFor == wanted) return material.Program;
        // Noted before the lookup, so that a material that gets no program isn't looked up again
        // each time.
        material.ProgramMadeFor = wanted;
        material.Rules = ShaderLibrary.Program(material.Shader);
        material.LampProgram = material.LampMapProgram = null;
        return material.Program = GpuProgram.Of(material.Shader, material.Keywords);
    }

    /// <summary>The same for things that lamps reach; costs too much for all others.</summary>
    public static GpuProgram LampProgram(Material material, GpuProgram plain, bool shadows) => shadows
        ? material.LampMapProgram ??= GpuProgram.Of(material.Shader!, [.. material.Keywords, "LAMPS", "LAMP_MAPS"]) ?? plain
        : material.LampProgram ??= GpuProgram.Of(material.Shader!, [.. material.Keywords, "LAMPS"]) ?? plain;

    public static void SetBlending(Blending blending)
    {
        var add = blending == Blending.Add;
        if (adds == add) return;
        adds = add;
        const int SourceAlpha = 0x0302, WithoutSourceAlpha = 0x0303, One = 1, Sum = 0x8006;
        // At alpha 0.25 usual blending gives 0.25 new + 0.75 old, while adding gives 0.25 new +
        // all of the old. The factors take effect through SetBlendMode, so they come first.
        Rlgl.SetBlendFactorsSeparate(SourceAlpha, add ? One : WithoutSourceAlpha, One, add ? One : WithoutSourceAlpha, Sum, Sum);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        // The library draws what it has gathered itself, which is nothing, and leaves no program behind.
        GpuProgram.Deactivate();
    }

    /// <summary>Mirrored things and mirrored targets turn their triangles round.</summary>
    public static void SetCulling(in Matrix4x4 matrix, bool twoSided)
    {
        if (twoSided) { Rlgl.DisableBackfaceCulling(); return; }
        Rlgl.EnableBackfaceCulling();
        // A mirrored object on a mirrored target is turned twice and is culled like a plain one on
        // a plain target; just one of the two swaps the face.
        Rlgl.SetCullFace(matrix.GetDeterminant() < 0 == Target.Flipped ? 0 : 1);
    }

    /// <summary>When the window closes, so that a new one starts afresh.</summary>
    public static void Forget()
    {
        GpuBin.Forget();
        GpuProgram.ForgetAll();
        PostEffects.Forget();
        ShadowMap.Forget();
        Batch2D.Forget();
        Meadow.Forget();
        WarmUp.Forget();
        (whole, noise, replacementValues, adds) = (null, null, null, null);
    }

    private static void Begin()
    {
        RenderList.Refresh();
        adds = null;
        GpuProgram.Deactivate();
        Frame.Light = DayLight.Now();
        // Weather reads Frame.Light, so the light has to be set before.
        Frame.Weather = Weather();
        noise ??= Noise.Make();
        Rlgl.ActiveTextureSlot(0);
        // The noise stays on unit 0; the spare unit is chosen after it, so that textures made
        // later don't push it out.
        Rlgl.EnableTexture(GpuTexture.IdOf(noise));
        Rlgl.ActiveTextureSlot(SpareUnit);
    }

    private static Vector4 Weather()
    {
        var sky = Surroundings.Sky;
        // A cutoff of 1.1 gives 0 clouds and -0.6 gives 1; 0.25 lies halfway and gives 0.5.
        var clouds = sky != null && sky.Vectors.TryGetValue("_CloudCutoff", out var cutoff) ? Num.InverseLerp(1.1f, -0.6f, cutoff.X) : 0.25f;
        var sun = sky != null && sky.Vectors.TryGetValue("_SunCloudIntensity", out var clear) ? clear.X : Sun.Current?.ShadowStrength ?? 1;
        return new Vector4(clouds, sun, Frame.Light.Night * (1 - clouds), 0);
    }

    /// <summary>The last picture leaves the window, which also waits for the pictures of all cameras before this one.</summary>
    private static void StartWindow()
    {
        // Set before the listeners run: should one throw, DrawFrame must not start the window a
        // second time.
        IsWindowStarted = true;
        BeforeWindow?.Invoke();
        foreach (var camera in cameras)
        {
            if (camera.IsForWindow) break;
            if (camera.Target != null) GpuTexture.Of(camera.Target)?.ShowCopy(camera.Target);
        }
    }

    private static void SortCameras()
    {
        cameras.Clear();
        foreach (var camera in Camera.All)
        {
            if (camera.Doomed) continue;
            // Inserts by Depth, and by Id among equals, so the result doesn't hang on the order of
            // Camera.All.
            var i = cameras.Count;
            while (i > 0 && (cameras[i - 1].Depth > camera.Depth || cameras[i - 1].Depth == camera.Depth && cameras[i - 1].Id > camera.Id)) i--;
            cameras.Insert(i, camera);
        }
        DropCovered();
    }

    /// <summary>Who paints the whole window leaves nothing of those before him.</summary>
    private static void DropCovered()
    {
        // Cameras with a target of their own stay. If no camera covers the window, last is -1 and
        // the loop doesn't run; it goes backwards because RemoveAt shifts what follows. The
        // comparison relies on the order of ClearKind.
        var last = cameras.FindLastIndex(static c => c.Target == null && c.Clear <= ClearKind.Color && c.Part == new Vector4(0, 0, 1, 1));
        for (var i = last - 1; i >= 0; i--) if (cameras[i].Target == null) cameras.RemoveAt(i);
    }

    private static void DrawCamera(Camera camera, Shader? replacement, string tag)
    {
        using var part = FrameProfile.In(FramePart.World);
        // Listeners run before the camera's place and view are read, so they can still move it.
        Tell(camera.BeforeCull, camera);
        var eye = camera.Transform.Position;
        var toClip = camera.View * camera.Projection;
        Collect(camera, toClip, eye, replacement != null, tag);
        Frame.Eye = eye;
        // The third value is the height of one pixel at distance 1: with M22 = 1, a view of 90
        // degrees, and 1000 rows it is 0.002.
        Frame.Lens = new Vector4(camera.Near, camera.Far, 2 / (camera.Projection.M22 * (camera.Target?.Height ?? Screen.Height)), 0);
        // Time is wrapped before it becomes a float, whose steps grow with its size; below 10000
        // they stay under 0.001.
        Frame.Air = new Vector4(camera.SeesFog && camera.OrthographicSize <= 0 ? 0.9f / Surroundings.FogDistance : 0, 0.010f, (float)(Time.Now % 10000), 0.74f);
        if (replacement == null) PrepareLight(camera, eye);
        // Culling and shadows are done by now, so the last picture is left alone until there is
        // something to draw.
        if (camera.IsForWindow && !IsWindowStarted) StartWindow();
        Loop.TellBetween();

        Target.Use(camera.Target);
        Target.SetPart(camera.Part);
        // The flip goes with the target chosen above; culling has used the view without it.
        // Changed follows when the values of Frame are complete.
        Frame.WorldToClip = toClip * Target.Flip;
        Frame.Changed();
        Clear(camera);
        foreach (var picture in camera.CopiedAfterClear) picture.Fill();
        Tell(camera.BeforeDraw, camera);
        if (replacement != null) DrawReplaced(replacement); else DrawItems(camera);
        foreach (var picture in camera.CopiedAtEnd) picture.Fill();
        if (replacement == null) using (FrameProfile.In(FramePart.Interface)) Tell(InterfaceOf, camera);
        Tell(camera.AfterDraw, camera);
        Target.NoScissor();
        Rlgl.DisableVertexArray();
    }

    private static void Collect(Camera camera, in Matrix4x4 toClip, Vector3 eye, bool replaced, string tag)
    {
        using var part = FrameProfile.In(FramePart.Collecting);
        list.Clear();
        Span<Vector4> planes = stackalloc Vector4[6];
        RenderList.Planes(toClip, planes);
        var items = RenderList.Items;
        for (var i = 0; i < items.Length; i++)
        {
            var r = items[i];
            if (r == null || (camera.LayerMask & 1 << r.Object.Layer) == 0 || !RenderList.IsInside(i, planes)) continue;
            var center = RenderList.Center(i);
            // A limit of 0 means that the layer is seen at any distance.
            var limit = camera.CullDistances[r.Object.Layer] * Quality.DrawDistance;
            // Large things count from their nearest point, or the ground would come after what stands on it.
            var away = Vector3.Distance(Vector3.Clamp(eye, center - RenderList.Extents(i), center + RenderList.Extents(i)), eye);
            if (limit > 0 && away > limit) continue;
            // With a replacement shader just mesh renderers count: an empty tag takes them all,
            // "RenderType" those that have one, and another tag those whose type equals it.
            if (!replaced) r.Collect(list, camera, away, Vector3.Distance(center, eye));
            else if (r is MeshRenderer && r.SharedMaterial is { } m && (tag == "" || tag == "RenderType" && m.RenderType != "" || m.RenderType == tag)) r.Collect(list, camera, away, away);
        }
        list.Sort();
    }

    private static void PrepareLight(Camera camera, Vector3 eye)
    {
        Lamps.Gather(eye);
        // Cameras at one place, like those of a cabin and of the world outside, share one map; pictures within the picture use what is there.
        var fresh = shadowFrame == Time.FrameCount && Vector3.DistanceSquared(eye, shadowPlace) < 1;
        // A second window camera 0.5 m away in the same frame draws no map of its own, as 0.25 <
        // 1.
        if (!fresh && camera.IsForWindow && camera.OrthographicSize <= 0)
        {
            using var part = FrameProfile.In(FramePart.Shadows);
            ShadowMap.Draw(Frame, eye, camera.Transform.Forward, camera.LayerMask);
            (shadowFrame, shadowPlace) = (Time.FrameCount, eye);
        }
        Frame.ShadowInfo = camera.OrthographicSize > 0 ? default : ShadowMap.Info;
        ShadowMap.Bind();
        Lamps.BindMaps();
        // Binding the maps may have chosen other units, so the spare one is chosen again.
        Rlgl.ActiveTextureSlot(SpareUnit);
    }

    private static void Clear(Camera camera)
    {
        switch (camera.Clear)
        {
            // Black will do, since the sky is painted over it later; without a sky material the
            // next case takes the camera's colour. Depth keeps the colours, and other kinds clear
            // nothing.
            case ClearKind.Sky when Surroundings.Sky != null: Target.Clear(Rgba.Black); break;
            case ClearKind.Sky or ClearKind.Color: Target.Clear(camera.ClearColor); break;
            case ClearKind.Depth: Target.ClearDepth(); break;
        }
    }

    /// <summary>
    /// Walks the list once with three switches: solid goes off at the first see-through item, flat
    /// tells whether a batch is open, and overlay goes on at the first overlay item. It counts on
    /// Sort to put solid things before see-through ones.
    /// </summary>
    private static void DrawItems(Camera camera)
    {
        var sky = camera.Clear == ClearKind.Sky ? Surroundings.Sky : null;
        bool overlay = false, flat = false, solid = true;
        // With 10 items this is 4, so drawing is started at items 4 and 8.
        var third = list.Count / 3 + 1;
        WarmUp.Continue(camera);
        StartMeshes(true);
        for (var i = 0; i < list.Count; i++)
        {
            // Roads are few shapes with many pixels: they are painted while all that is small is put together.
            if (camera.IsForWindow && i > 0 && (i % third == 0 || list[i - 1].Material.Rules!.Rank < 0 && list[i].Material.Rules!.Rank >= 0)) NativeWindow.StartDrawing();
            ref var item = ref list[i];
            if (!item.Material.IsSolid && solid)
            {
                solid = false;
                // Grass and sky wait until the solid things have filled the depth, and come before
                // glass, which blends with what is already behind it.
                DrawMeadow(camera);
                if (sky != null) DrawSky(sky);
                StartMeshes(false);
            }
            if (item.Material.Queue >= OverlayQueue && !overlay)
            {
                // What the batch has gathered must be drawn while the old depth is still there.
                if (flat) { Batch2D.End(); flat = false; StartMeshes(false); }
                overlay = true;
                Target.ClearDepth();
            }
            if (item.Mesh == null)
            {
                if (!flat) Batch2D.Begin(Frame.WorldToClip, true);
                flat = true;
                item.Renderer.DrawFlat(camera);
                continue;
            }
            // A mesh brings its own program and state, so the open batch is drawn first and the
            // state for meshes is set again.
            if (flat) { Batch2D.End(); flat = false; StartMeshes(false); }
            DrawMesh(item, solid);
        }
        if (flat) Batch2D.End();
        // Nothing see-through came along, so grass and sky are still to be drawn.
        if (!solid) return;
        DrawMeadow(camera);
        if (sky != null) DrawSky(sky);
    }

    /// <summary>Only where the world is seen as from within it.</summary>
    private static void DrawMeadow(Camera camera)
    {
        if (!camera.IsForWindow || camera.OrthographicSize > 0 || camera.Clear != ClearKind.Sky) return;
        Span<Vector4> planes = stackalloc Vector4[6];
        RenderList.Planes(Frame.WorldToClip, planes);
        using var part = FrameProfile.In(FramePart.Grass);
        StartMeshes(true);
        Meadow.Draw(Frame, planes);
    }

    private static void StartMeshes(bool solid)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        if (solid) Rlgl.DisableColorBlend(); else Rlgl.EnableColorBlend();
    }

    private static void DrawMesh(in DrawItem item, bool solid)
    {
        using var part = FrameProfile.In(FramePart.World, item.Material.Name);
        var rules = item.Material.Rules!;
        if (!solid)
        {
            // Comes before Activate, since SetBlending can leave no program active.
            SetBlending(rules.Blending);
            // See-through things are tested against the depth but don't write it, or they would
            // hide others behind them that are drawn later.
            if (rules.Blending == Blending.Solid) Rlgl.EnableDepthMask(); else Rlgl.DisableDepthMask();
        }
        var matrix = item.Renderer.Transform.Matrix;
        SetCulling(matrix, rules.TwoSided);
        // A slot below 0 means that the renderer has left the list since it was collected: there
        // is no box to ask with, so it is drawn without lamps.
        var slot = item.Renderer.Slot;
        var lamps = slot < 0 ? 0 : Lamps.Reaching(item.Renderer.Object.Layer, RenderList.Center(slot), RenderList.Extents(slot));
        var program = lamps == 0 ? item.Program : LampProgram(item.Material, item.Program, Lamps.HaveMaps(lamps));
        program.Activate();
        program.SetFrame(Frame);
        program.SetObject(matrix);
        program.SetValues(item.Material, item.Renderer.Values);
        if (lamps != 0) program.SetLamps(lamps);
        item.Mesh!.Draw(item.FirstIndex, item.Count);
    }

    /// <summary>A triangle with each program that the material may need, where nothing is seen.</summary>
    internal static void DrawHidden(Material material, GpuMesh mesh)
    {
        if (Program(material) is not { } plain) return;
        var solid = material.IsSolid;
        StartMeshes(solid);
        if (!solid) SetBlending(material.Rules!.Blending);
        if (!solid && material.Rules!.Blending != Blending.Solid) Rlgl.DisableDepthMask();
        foreach (var program in (ReadOnlySpan<GpuProgram>)[plain, LampProgram(material, plain, false), LampProgram(material, plain, true)])
        {
            program.Activate();
            program.SetFrame(Frame);
            program.SetValues(material, null);
            mesh.Draw(0, 3);
        }
    }

    private static void DrawReplaced(Shader replacement)
    {
        // Kept as long as the same shader is asked for, so that its program isn't looked up anew
        // for each picture.
        if (replacementValues?.Shader != replacement) replacementValues = new Material { Shader = replacement };
        if (Program(replacementValues) is not { } program) return;
        StartMeshes(true);
        // One program and one set of values serve the whole list, so just matrix and culling
        // change in the loop; the values of the objects themselves are not used.
        program.Activate();
        program.SetFrame(Frame);
        program.SetValues(replacementValues, null);
        for (var i = 0; i < list.Count; i++)
        {
            ref var item = ref list[i];
            // Glass and glow are parts of solid things too, but nothing that a lamp or an eye would stop at.
            if (item.Mesh == null || !item.Material.IsSolid) continue;
            var matrix = item.Renderer.Transform.Matrix;
            SetCulling(matrix, false);
            program.SetObject(matrix);
            item.Mesh.Draw(item.FirstIndex, item.Count);
        }
    }

    private static void DrawSky(Material sky)
    {
        Rlgl.EnableDepthTest();
        DrawWhole(sky);
    }

    private static void Tell(Action<Camera>? listeners, Camera camera)
    {
        if (listeners == null) return;
        // An error is logged and the picture goes on, but listeners that come after the failing
        // one are not called this time.
        try { listeners(camera); }
        catch (Exception e) { PlatformLog.Exception(e, camera.Name); }
    }
}
