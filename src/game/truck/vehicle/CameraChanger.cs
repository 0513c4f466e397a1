using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>The truck's link to its camera.</summary>
public sealed class CameraChanger : Component
{
    public OrbitalCam? cam;

    /// <summary>Seconds of a move to another place.</summary>
    public float _cameraSpeed = 1.5f;

    private Vector3 _cameraPreviousPosotion, _cameraPreviousRotation;
    private Tween? _cameraMove;

    public void Initialized(VehicleController vehicleController, InteriorObjects interiorObjects) =>
        cam?.SetMeshRenderersAndColliders(vehicleController, interiorObjects);

    public void NextCamera()
    {
        if (cam != null) TruckHooks.CameraSwitched(cam.SwitchCamModeIncrement(1));
    }

    /// <summary>The same view again, after a trailer has come or gone.</summary>
    public void OnOffTrailer() => cam?.SwitchCamModeIncrement(0);

    /// <summary>Looks at a garage on sale until <see cref="SetCamDefault"/>.</summary>
    public void SetGarageBuyCamera(Vector3 camPosition, Vector3 camRotation, Action afterMove)
    {
        if (cam == null) return;
        _cameraMove?.Kill();
        (_cameraPreviousPosotion, _cameraPreviousRotation) = (cam.Transform.Position, cam.Transform.Euler);
        cam.Enabled = false;
        _cameraMove = Tweens.Sequence()
            .Insert(0, Tweens.Turn(cam.Transform, camRotation, _cameraSpeed))
            .Insert(0, Tweens.Move(cam.Transform, camPosition, _cameraSpeed))
            .OnComplete(afterMove).BindTo(cam);
    }

    public void SetCamDefault(Action afterMove)
    {
        if (cam == null) return;
        _cameraMove?.Kill();
        (cam.Transform.Euler, cam.Transform.Position) = (_cameraPreviousRotation, _cameraPreviousPosotion);
        afterMove();
        cam.Enabled = true;
    }
}
