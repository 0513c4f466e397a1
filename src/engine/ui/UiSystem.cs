using System.Numerics;

namespace Haulvane.Engine;

/// <summary>The interface's part of a frame: pointers first, layout after the frame's callbacks, then drawing.</summary>
internal static class UiSystem
{
    private static bool started;

    /// <summary>Hooks into the loop with the first canvas.</summary>
    public static void Start()
    {
        if (started) return;
        started = true;
        Loop.Input += UiPointers.Run;
        Loop.Layout += Update;
        Gestures.ElementAt = UiHits.At;
        Renderer3D.Interface += DrawScreen;
        Renderer3D.InterfaceOf += DrawCamera;
        Services.OnReset(() => { UiCanvas.Reset(); UiPointers.Reset(); });
    }

    /// <summary>Everything in its place and every triangle up to date.</summary>
    public static void Update()
    {
        UiCanvas.Sort();
        UiLayout.Now();
        if (!Screen.IsOpen) return;
        var canvases = UiCanvas.All;
        for (var i = 0; i < canvases.Count; i++) Prepare(canvases[i]);
    }

    /// <summary>Over the whole picture, after all cameras.</summary>
    public static void DrawScreen()
    {
        Batch2D.Begin();
        var canvases = UiCanvas.All;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i].Kind == CanvasKind.Screen || canvases[i].Kind == CanvasKind.Camera && canvases[i].Camera == null) Draw(canvases[i]);
        Batch2D.End();
    }

    /// <summary>Canvases bound to a camera, and those in the world that it sees, after its own picture.</summary>
    public static void DrawCamera(Camera camera)
    {
        var canvases = UiCanvas.All;
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (canvas.Kind == CanvasKind.Screen || canvas.Mesh is not { Parts.Count: > 0 }) continue;
            if (canvas.Kind == CanvasKind.World && (1 << canvas.Object.Layer & camera.LayerMask) != 0)
                Batch2D.Begin(Matrix4x4.CreateScale(1 / UiCanvasMesh.WorldPixelsPerUnit) * canvas.Transform.Matrix * Renderer3D.Frame.WorldToClip, testsDepth: true);
            else if (canvas.Camera == camera) Batch2D.Begin(PixelsToClip(canvas.PixelSize));
            else continue;
            Draw(canvas);
            Batch2D.End();
        }
    }

    internal static UiCanvasMesh? Prepare(UiCanvas canvas)
    {
        var rect = canvas.Object.Get<UiRect>();
        if (rect?.Node is not { } node) return null;
        if (!UiLayout.IsRoot(canvas) && canvas.SortingOrder == 0) { canvas.Mesh = null; return null; }
        var outer = UiLayout.RootOf(canvas);
        (canvas.Kind, canvas.Camera) = (outer.Kind, outer.Camera);
        var mesh = canvas.Mesh ??= new UiCanvasMesh();
        mesh.Update(canvas, node);
        return mesh;
    }

    /// <summary>A camera may fill only a part of the picture.</summary>
    private static Matrix4x4 PixelsToClip(Vector2 size) => new Matrix4x4(2 / size.X, 0, 0, 0, 0, 2 / size.Y, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1) * Target.Flip;

    private static void Draw(UiCanvas canvas)
    {
        if (canvas.Mesh is not { } mesh) return;
        for (var i = 0; i < mesh.Parts.Count; i++)
        {
            var part = mesh.Parts[i];
            Batch2D.Draw(mesh.CornersOf(part), mesh.TrianglesOf(part), part.Texture, part.Material);
        }
    }
}
