using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.World;

/// <summary>Has its camera draw fewer points than the screen has; the picture is stretched over the screen before anything sharp comes on top.</summary>
public abstract class ReducedCamera : Component
{
    /// <summary>Draws near things over the same world, at full size: the cabin.</summary>
    public Camera? _overlayCamera;

    private Camera? _cam, _outputCamera;
    private RenderTexture? _tempRenderTexture;
    private (int, int, int, int) madeFor;

    /// <summary>Of the picture in points, for the screen as it is now.</summary>
    protected abstract (int Width, int Height) Size();

    public void UpdateTarget()
    {
        if ((_cam ??= Get<Camera>()) is not { } camera) return;
        var (width, height) = Size();
        var now = (width, height, Screen.Width, Screen.Height);
        if (now == madeFor) return;
        ReleaseTarget();
        madeFor = now;
        // As large as the screen it would only be copied.
        if (width >= Screen.Width && height >= Screen.Height) return;
        camera.Target = _tempRenderTexture = RenderTexture.Temporary(width, height);
        _outputCamera = new SceneObject("Scaled world output", Transform).Add<Camera>();
        (_outputCamera.Clear, _outputCamera.LayerMask, _outputCamera.Depth, _outputCamera.Part) = (ClearKind.Nothing, 0, camera.Depth, camera.Part);
        _outputCamera.CopiedAtEnd.Add(_tempRenderTexture);
        _overlayCamera?.CopiedAfterClear.Add(_tempRenderTexture);
    }

    protected static int Scaled(int size, float factor) => Math.Clamp((int)(size * factor), 1, Math.Max(1, size));

    protected override void OnLate()
    {
        UpdateTarget();
        if (_outputCamera == null) return;
        (_outputCamera.Enabled, _outputCamera.Depth, _outputCamera.Part) = (_cam!.IsRunning && _overlayCamera is not { IsRunning: true }, _cam.Depth, _cam.Part);
    }

    protected override void OnDisable() => ReleaseTarget();

    private void ReleaseTarget()
    {
        madeFor = default;
        if (_tempRenderTexture == null) return;
        Objects.DestroyNow(_outputCamera!.Object);
        _overlayCamera?.CopiedAfterClear.Remove(_tempRenderTexture);
        if (_cam!.Target == _tempRenderTexture) _cam.Target = null;
        _tempRenderTexture.GiveBack();
        (_outputCamera, _tempRenderTexture) = (null, null);
    }
}

/// <summary>The world in the resolution of the chosen quality.</summary>
public sealed class GetTempRT : ReducedCamera
{
    [NotScene] private SettingsData.Qualities? dividedFor;
    [NotScene] private float divisor = 1;

    /// <summary>By how much both sides are divided.</summary>
    public static float GetResizeCoeff()
    {
        var config = ConfigClientCommon.Instance;
        var divisor = SettingsData.Quality.Value switch
        {
            SettingsData.Qualities.Low => config.ResolutionResizeLow,
            SettingsData.Qualities.Medium => config.ResolutionResizeMedium,
            _ => config.ResolutionResizeHigh,
        };
        return float.IsFinite(divisor) && divisor >= 1 ? divisor : 1;
    }

    /// <summary>Asked in every frame, while the table makes garbage at each question.</summary>
    protected override (int Width, int Height) Size()
    {
        if (SettingsData.Quality.Value is var quality && quality != dividedFor) (dividedFor, divisor) = (quality, GetResizeCoeff());
        return (Scaled(Screen.Width, 1 / divisor), Scaled(Screen.Height, 1 / divisor));
    }
}

/// <summary>So many points to the inch, whatever the screen has. On a camera that follows the quality it sleeps until somebody sets the number by hand.</summary>
public sealed class ChangeCamResolution : ReducedCamera
{
    public float TargetDpi = 80;

    public void UpdateScaled()
    {
        if (Get<GetTempRT>() is { } byQuality) byQuality.Enabled = false;
        Enabled = true;
        UpdateTarget();
    }

    /// <summary>A screen that doesn't tell its density is taken as it is.</summary>
    protected override (int Width, int Height) Size() =>
        Platform.DotsPerInch > 0 && TargetDpi / Platform.DotsPerInch is var share ? (Scaled(Screen.Width, share), Scaled(Screen.Height, share)) : (Screen.Width, Screen.Height);
}

/// <summary>Splits the view: what is far is drawn with fewer points by a second camera, what is near as sharp as ever.</summary>
public sealed class CreateOptimCamera : Component
{
    private const float FarFrom = 98, NearUntil = 100;

    public float TargetDpi = 140;
    public bool NeedSecondCam;
    private ChangeCamResolution? far;

    public void UpdateScaled()
    {
        if (far == null) return;
        far.TargetDpi = TargetDpi;
        far.UpdateScaled();
    }

    protected override void OnStart()
    {
        if (!NeedSecondCam || Get<Camera>() is not { } near) return;
        var second = new SceneObject("SecondCamera", Transform).Add<Camera>();
        second.CopyFrom(near);
        (second.Near, second.Depth) = (FarFrom, 0.1f);
        (near.Clear, near.Far, near.Depth) = (ClearKind.Depth, NearUntil, second.Depth + 1);
        far = second.Object.Add<ChangeCamResolution>();
        UpdateScaled();
    }
}
