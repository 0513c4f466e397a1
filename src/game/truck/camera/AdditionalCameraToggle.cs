using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>In the cockpit a second camera draws what is nearer than two metres, so that neither near nor far things flicker.</summary>
public sealed class AdditionalCameraToggle : Component
{
    public Camera? MainCamera, AdditionalCamera;
    public float MainCameraNearPlane = 0.5f, AdditionalCameraNearPlane = 0.1f, AdditionalCameraFarPlane = 2;

    public bool isOn { get; private set; }

    public void SetAdditionalCameraActive(bool active)
    {
        if (active == isOn) return;
        isOn = active;
        if (MainCamera != null) MainCamera.Near = active ? AdditionalCameraFarPlane : MainCameraNearPlane;
        AdditionalCamera?.Object.SetActive(active);
    }

    protected override void OnWake()
    {
        if (MainCamera == null || AdditionalCamera == null) return;
        AdditionalCamera.Depth = MainCamera.Depth + 0.5f;
        (AdditionalCamera.Near, AdditionalCamera.Far, AdditionalCamera.FieldOfView) = (AdditionalCameraNearPlane, AdditionalCameraFarPlane, 58);
    }
}
