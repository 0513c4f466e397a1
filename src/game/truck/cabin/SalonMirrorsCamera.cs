/*
 * Runs the two mirror cameras and chooses what the glasses show. Instantiate clones the cameras
 * and calls Follow, which subscribes SetCamerasByQuality to the quality setting; without a camera
 * changer both return at once. The outcome is kept in _mirrorsEnabled, which OnLate reads in each
 * frame: working mirrors run a camera while the driver's view takes in its glass, idle ones show
 * GlassTexture, darkened by night.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;
using R3;
using Qualities = Haulvane.Game.Core.SettingsData.Qualities;

namespace Haulvane.Game.Truck;

/// <summary>Both mirrors. Each is a picture of its own, so it is taken only while the driver looks at its glass.</summary>
public sealed class SalonMirrorsCamera : Component
{
    public SceneObject? RightMirrorParent, LeftMirrorParent;
    public MeshRenderer? RightMirrorMesh, LeftMirrorMesh;
    public RenderTexture? RightMirrorRenderTexture, LeftMirrorRenderTexture;

    /// <summary>What the mirrors show while they don't work.</summary>
    public Texture? GlassTexture;
    public bool HighQualityEnabled = true, MediumQualityEnabled, LowQualityEnabled;

    [NotScene] private CameraChanger? _cameraChanger;
    [NotScene] private Camera? _cameraLeft, _cameraRight;
    [NotScene] private bool _mirrorsEnabled;
    /// <summary>
    /// The brightness last written to the glasses, so that Tint touches the materials only on a
    /// change.
    /// </summary>
    [NotScene] private float tint = 1;
    private IDisposable? byQuality;

    public void Instantiate(CameraChanger cameraChanger)
    {
        _cameraChanger = cameraChanger;
        _cameraLeft = Make("SalonCameraLeft", LeftMirrorParent, LeftMirrorRenderTexture);
        _cameraRight = Make("SalonCameraRight", RightMirrorParent, RightMirrorRenderTexture);
        Follow();
    }

    public void SetCamerasByQuality(Qualities quality)
    {
        if (_cameraChanger == null) return;
        _mirrorsEnabled = IsRunning && QualityAllowsMirrors(quality);
        LeftMirrorMesh?.Material?.Set("_MainTex", _mirrorsEnabled ? LeftMirrorRenderTexture : GlassTexture);
        RightMirrorMesh?.Material?.Set("_MainTex", _mirrorsEnabled ? RightMirrorRenderTexture : GlassTexture);
        if (!_mirrorsEnabled) SwitchOffCams();
        // Brings tint and cameras in line with the new setting now, without waiting for the next
        // late step.
        OnLate();
    }

    /// <summary>
    /// A quality other than low and medium goes by the high flag.
    /// </summary>
    public bool QualityAllowsMirrors(Qualities quality) => quality switch
    {
        Qualities.Low => LowQualityEnabled,
        Qualities.Medium => MediumQualityEnabled,
        _ => HighQualityEnabled,
    };

    public void SwitchOffCams()
    {
        if (_cameraLeft != null) _cameraLeft.Enabled = false;
        if (_cameraRight != null) _cameraRight.Enabled = false;
    }

    protected override void OnEnable() => Follow();

    protected override void OnDisable()
    {
        // Without this a change of quality would still reach the disabled mirrors. OnEnable
        // subscribes anew through Follow.
        byQuality?.Dispose();
        byQuality = null;
        _mirrorsEnabled = false;
        SwitchOffCams();
    }

    /// <summary>
    /// At a headlight strength of 0.5 plain glass is tinted 0.535, at 1 it is 0.07; working mirrors
    /// keep 1.
    /// </summary>
    protected override void OnLate()
    {
        // The sky in plain glass goes dark with the night; a picture of the road already is.
        Tint(_mirrorsEnabled ? 1 : 1 - 0.93f * DayNightTool.HeadlightStrength);
        if (!_mirrorsEnabled) return;
        // While the driver's camera rests nobody can see the glass, so both mirror cameras rest
        // too.
        if (_cameraChanger?.cam?.SalonCamera is not { IsRunning: true } eye) { SwitchOffCams(); return; }
        var planes = eye.Planes();
        Look(_cameraLeft, LeftMirrorMesh, planes);
        Look(_cameraRight, RightMirrorMesh, planes);
    }

    private void Tint(float brightness)
    {
        if (brightness == tint) return;
        tint = brightness;
        var color = new Rgba(brightness, brightness, brightness);
        LeftMirrorMesh?.Material?.Set("_Color", color);
        RightMirrorMesh?.Material?.Set("_Color", color);
    }

    private static void Look(Camera? camera, MeshRenderer? glass, System.Numerics.Plane[] planes)
    {
        // A mirror without a glass mesh keeps its camera off.
        if (camera != null) camera.Enabled = glass != null && Camera.Sees(planes, glass.Bounds);
    }

    private void Follow()
    {
        if (_cameraChanger == null || !IsRunning) return;
        // Both OnEnable and Instantiate come here, in either order. Dropping the earlier
        // subscription keeps it to one.
        byQuality?.Dispose();
        byQuality = SettingsData.Quality.Subscribe(SetCamerasByQuality);
    }

    private static Camera? Make(string name, SceneObject? mount, RenderTexture? picture)
    {
        if (mount == null) return null;
        var camera = AssetBundleObjectLoader.CloneAsset("Prefabs/Camera/" + name, mount.Transform)?.Get<Camera>();
        // Starts switched off; Look turns it on once its glass is in view.
        if (camera != null) (camera.Target, camera.Enabled) = (picture, false);
        return camera;
    }
}
