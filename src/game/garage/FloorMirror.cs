using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Sits on a floor at height 0 and shows in it what stands on it, as the garage's camera would see it from below.</summary>
public sealed class FloorMirror : Component
{
    /// <summary>Of the window's width and height.</summary>
    public float Share = 0.5f;
    [NotScene] private Camera? _camera;
    [NotScene] private RenderTexture? _picture;
    [NotScene] private Material? _floor;

    /// <summary>After everything that moves the garage's camera.</summary>
    protected override int Order => 1000;

    protected override void OnStart()
    {
        _floor = Get<Renderer>()?.Material;
        var eye = new SceneObject("Mirrored eye", Transform);
        eye.SetActive(false);
        _camera = new Camera { Depth = -30, Clear = ClearKind.Color, ClearColor = Palette.Ink, LayerMask = 1 << Layers.UI, PostEffects = false, SeesFog = false };
        eye.Add(_camera);
        Follow();
    }

    protected override void OnLate() => Follow();

    protected override void OnDestroy() => _picture?.Release();

    private void Follow()
    {
        if (_camera == null || _floor == null) return;
        var eye = Eye();
        if (eye != null) FitPicture();
        _camera.Object.SetActive(eye != null);
        if (eye == null) return;
        var (place, ahead) = (eye.Transform.Position, eye.Transform.Forward);
        _camera.Transform.Position = place with { Y = -place.Y };
        _camera.Transform.Rotation = Turn.Look(ahead with { Y = -ahead.Y }, Vector3.UnitY);
        (_camera.FieldOfView, _camera.Near, _camera.Far, _camera.Aspect, _camera.LeastAspect) = (eye.FieldOfView, eye.Near, eye.Far, eye.Aspect, eye.LeastAspect);
        _floor.Set("_MirrorView", _camera.View * _camera.Projection);
    }

    private void FitPicture()
    {
        var (width, height) = (Math.Max(1, (int)(Screen.Width * Share)), Math.Max(1, (int)(Screen.Height * Share)));
        if (_picture != null && _picture.Width == width && _picture.Height == height) return;
        _picture?.Release();
        _picture = new RenderTexture(width, height) { Name = "Floor" };
        _camera!.Target = _picture;
        _floor!.Set("_MirrorTex", _picture);
    }

    /// <summary>The one that paints the window.</summary>
    private static Camera? Eye()
    {
        Camera? last = null;
        for (var i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { Target: null } camera && (camera.LayerMask & 1 << Layers.UI) != 0 && (last == null || camera.Depth >= last.Depth)) last = camera;
        return last;
    }
}

/// <summary>The light of the garage, in place of that of the day. Shines while its object is active.</summary>
public sealed class GarageLight : Component
{
    public Rgba Ambient = Rgba.Hex("#A3968A");

    protected override void OnEnable() => Surroundings.Ambient = Ambient;
}
