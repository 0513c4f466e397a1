using System.Diagnostics;
using System.Numerics;
using System.Runtime;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>
/// Brings everything in the scene to the graphics card and draws a hidden triangle of each material, by day and in lamplight.
/// The first use of a program takes long: better behind a loading screen than at the first bend or at dusk.
/// </summary>
public static class WarmUp
{
    /// <summary>A loading screen goes on moving meanwhile.</summary>
    private const int MillisecondsEachFrame = 60;
    private static readonly string[] flatShaders = ["Sprite", "Flare", "Smoke", "Streak"];
    private static readonly HashSet<Material> done = [];
    private static readonly Queue<Asset> coming = [];
    private static Material[]? flat;
    private static bool wanted, ending;

    /// <summary>From now on every picture of the world takes its share of what has come into the scene.</summary>
    public static void Begin() => (wanted, ending) = (true, false);

    /// <summary>What is there now is the last.</summary>
    public static void End() => ending = true;

    /// <summary>Copies of this will appear later, in the midst of driving: each picture takes one of its meshes or textures to the graphics card.</summary>
    public static void Add(SceneObject template)
    {
        foreach (var r in template.AllInChildren<MeshRenderer>(true))
        {
            foreach (var mesh in new[] { r.Mesh, r.FarMesh }) if (mesh is { Gpu: null }) Expect(mesh);
            foreach (var texture in r.SharedMaterials.SelectMany(m => m?.Textures.Values ?? (IEnumerable<Asset?>)[]).OfType<Texture>()) if (texture.Gpu == null) Expect(texture);
        }
    }

    /// <summary>A screen will show it.</summary>
    public static void Add(Texture? texture) { if (texture is { Gpu: null }) Expect(texture); }

    /// <summary>Without a window nobody would ever take it.</summary>
    private static void Expect(Asset asset) { if (Screen.IsOpen) coming.Enqueue(asset); }

    internal static void Forget() { wanted = false; done.Clear(); coming.Clear(); }

    /// <summary>In the middle of a picture, since programs are made for what they draw into.</summary>
    internal static void Continue(Camera camera)
    {
        if (!wanted || !camera.IsForWindow || camera.Clear > ClearKind.Color) return;
        Rehearsal.Run();
        var start = Stopwatch.GetTimestamp();
        Target.Scissor(default);
        DrawFlat();
        if (DrawMeshes(start) && ending) wanted = false;
        if (!wanted) Finish();
        Target.SetPart(camera.Part);
    }

    /// <summary>Before a picture: what is bound for drawing must not be disturbed.</summary>
    internal static void TakeNext()
    {
        if (coming.Count == 0) return;
        Rlgl.ActiveTextureSlot(0);
        while (coming.TryDequeue(out var asset))
        {
            if (asset is Mesh { Gpu: null } mesh) GpuMesh.Of(mesh);
            else if (asset is Texture { Gpu: null } texture) GpuTexture.Of(texture);
            else continue;
            return;
        }
    }

    private static void Finish()
    {
        done.Clear();
        UiAtlas.Reserve();
        // What was loaded will stay. The collector learns it now, and doesn't move it about on the road: each look makes things one age older.
        GC.Collect();
        GC.Collect();
        // From here on a look at everything runs beside the frames.
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
    }

    /// <summary>False when time ran out.</summary>
    private static bool DrawMeshes(long start)
    {
        foreach (var item in RenderList.Items)
        {
            if (item is not MeshRenderer { Mesh: { } mesh } r || GpuMesh.Of(mesh) is not { } gpu) continue;
            if (r.FarMesh != null) GpuMesh.Of(r.FarMesh);
            for (var part = 0; part < mesh.Parts.Length; part++)
                if (r.MaterialOf(part) is { } material && done.Add(material)) Renderer3D.DrawHidden(material, gpu);
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > MillisecondsEachFrame) return false;
        }
        return true;
    }

    private static void DrawFlat()
    {
        Batch2D.Begin(Matrix4x4.Identity, true);
        foreach (var material in flat ??= [.. flatShaders.Select(static name => new Material(name))]) Batch2D.Quad(default, default, default, default, null, material);
        Batch2D.End();
    }
}
