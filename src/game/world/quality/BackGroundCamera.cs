/*
 * Supplies one lasting camera that fills in when no other is running; it is made on first use of
 * instance and made again if it has been destroyed.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>Keeps the window dark between two scenes. Kept for good, it draws only while no other camera does.</summary>
public sealed class BackGroundCamera : Component
{
    private const string Template = "Prefabs/BackGroundCamera";

    private static BackGroundCamera? _instance;

    public Camera? _camera;

    static BackGroundCamera() => Services.OnReset(static () => _instance = null);

    public static BackGroundCamera instance => _instance.Exists() ? _instance! : _instance = Make();

    public void Initialize() => Objects.Keep(Object);

    protected override void OnLate()
    {
        // The count includes this camera while it is on: it stays on at 1 and comes back at 0.
        if (_camera != null) _camera.Enabled = Camera.All.Count == (_camera.Enabled ? 1 : 0);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    private static void Install() => ProjectUpdater.Overlays.Add(static () => instance.Initialize());

    /// <summary>
    /// Without the template, _camera stays unset and OnLate does nothing.
    /// </summary>
    private static BackGroundCamera Make() => Resources.Load<SceneObject>(Template) is { } template ? Objects.Clone(template).Get<BackGroundCamera>()! : new SceneObject("BackGroundCamera").Add<BackGroundCamera>();
}
