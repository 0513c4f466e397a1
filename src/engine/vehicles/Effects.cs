namespace Haulvane.Engine;

/// <summary>What is seen of a vehicle's work: lamps, exhaust, dust and smoke at the wheels, marks on the road. Which of them run is the owner's choice.</summary>
[Serializable]
public sealed class Effects
{
    public Lights lights = new();
    public List<Particles> exhausts = [];

    public bool useExhaust = true, useSurfaceParticles = true, useSkidmarks = true;

    [NotScene] public Vehicle? vc;

    private readonly Skidmarks marks = new();
    private VehicleBlinker? blinker;

    /// <summary>Again after the models were exchanged.</summary>
    public void Initialize(Vehicle vehicle)
    {
        vc = vehicle;
        blinker = vehicle.Get<VehicleBlinker>();
        foreach (var w in vehicle.wheels) { w.wheelController.dust?.Play(); w.wheelController.smoke?.Play(); }
    }

    public void Update(float dt)
    {
        if (vc == null) return;
        // A trailer's lamps shine with those of its truck.
        var driven = vc.input.vc ?? vc;
        var input = vc.input;
        var blinks = input.leftBlinker || input.rightBlinker || input.hazardLights;
        lights.Follow(input, vc.Active && vc.brakes.Intensity > 0.01f, (driven.effects.blinker ?? blinker)?.IsLit(blinks) ?? blinks);
        foreach (var e in exhausts) e.Rate = useExhaust && vc.engine.IsRunning ? 4 + 20 * vc.transmission.Throttle : 0;
        foreach (var w in vc.wheels) Stir(w.wheelController);
        if (useSkidmarks && vc.Active) marks.Update(vc.wheels);
    }

    public void Destroy() => marks.Destroy();

    private void Stir(WheelController wheel)
    {
        var slides = MathF.Max(MathF.Abs(wheel.ForwardSlip), MathF.Abs(wheel.SideSlip));
        var on = useSurfaceParticles && wheel.isGrounded && vc!.Active;
        var speed = MathF.Min(1, MathF.Abs(vc!.forwardVelocity) / 15);
        if (wheel.dust != null) wheel.dust.Rate = on ? (wheel.GroundKind?.dust ?? 0) * speed : 0;
        if (wheel.smoke != null) wheel.smoke.Rate = on && slides > 0.3f && wheel.GroundKind is { dust: 0 } ? 40 * slides * speed : 0;
    }
}
