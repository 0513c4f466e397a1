namespace Haulvane.Engine;

/// <summary>Air brakes on all wheels, the trailer's together with the truck's; so does the handbrake, which leaves the steered ones half free.</summary>
[Serializable]
public sealed class Brakes
{
    /// <summary>N·m at each wheel; those that carry more brake more.</summary>
    public float maxTorque = 8000;

    /// <summary>N·m at each wheel while rolling out without a pedal.</summary>
    public float frictionTorque = 500;

    /// <summary>Seconds until the air has built up full pressure.</summary>
    public float buildUp = 0.25f;

    [NotScene] public Vehicle? vc;

    /// <summary>0 to 1, for the lamps.</summary>
    public float Intensity { get; private set; }

    public void Update(float dt)
    {
        if (vc == null) return;
        // A trailer is braked by the truck that shares its inputs with it.
        var driven = vc.input.vc ?? vc;
        var asked = driven.transmission.BrakePedal;
        Intensity += Math.Clamp(asked - Intensity, -3 * dt / buildUp, dt / buildUp);
        var mean = 0f;
        foreach (var w in vc.wheels) mean += w.wheelController.Load / vc.wheels.Count;
        var rollsOut = driven.transmission.Throttle < 0.01f;
        foreach (var w in vc.wheels)
        {
            var intensity = w.axle.braked ? Intensity : 0;
            intensity = MathF.Max(intensity, vc.input.Handbrake * (w.axle.steered ? 0.5f : 1));
            w.SetBrakeIntensity(intensity);
            if (mean > 0) w.wheelController.brakeTorque *= Math.Clamp(w.wheelController.Load / mean, 0.4f, 2);
            if (rollsOut) w.wheelController.brakeTorque = MathF.Max(w.wheelController.brakeTorque, frictionTorque);
        }
    }
}
