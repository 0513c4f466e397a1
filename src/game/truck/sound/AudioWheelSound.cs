/*
 * Samples the ground under one wheel in every third frame and keeps it as a surface number. With
 * the first sample after enabling it also enters itself in the vehicle's WheelSounds, left at 0
 * and right at 1. A later wheel of the same side takes over the slot.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Knows what the wheels of one side roll on.</summary>
public sealed class AudioWheelSound : Component
{
    private const int Asphalt = 0, Other = 1, Grass = 2, Every = 3;

    public WheelController? Controller;

    [NotScene] private VehicleController? _vehicle;
    private int frames;

    public int _leftSurface { get; private set; }
    public int _rightSurface { get; private set; }

    /// <summary>By the name of the ground: 0 asphalt, 2 grass, 1 anything else.</summary>
    public int GetSurface()
    {
        var name = Controller?.Ground?.Surface ?? "";
        // Asphalt is tested first, so a name with both words gives 0. Upper and lower case matter.
        return name.Contains("Asphalt", StringComparison.Ordinal) ? Asphalt : name.Contains("Grass", StringComparison.Ordinal) ? Grass : Other;
    }

    protected override void OnWake() => _vehicle = Object.GetUpwards<VehicleController>();

    protected override void OnEnable() => frames = 0;

    protected override void OnFrame()
    {
        // Without a controller the frames aren't counted, so the entry waits for one.
        if (Controller == null || ++frames % Every != 0) return;
        if (frames == Every && _vehicle != null)
        {
            if (_vehicle.WheelSounds is not { Length: > 0 }) _vehicle.WheelSounds = new AudioWheelSound?[2];
            if (Controller.Side != WheelSide.Center) _vehicle.WheelSounds[Controller.Side == WheelSide.Left ? 0 : 1] = this;
        }
        // In the air the last surface stays.
        if (!Controller.isGrounded) return;
        if (Controller.Side == WheelSide.Left) _leftSurface = GetSurface(); else _rightSurface = GetSurface();
    }
}
