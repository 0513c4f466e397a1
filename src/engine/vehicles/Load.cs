namespace Haulvane.Engine;

/// <summary>What each wheel carries at rest, from the masses of truck and trailer. The air springs fill and empty in about a second.</summary>
[Serializable]
public sealed class Load
{
    private const float Gravity = 9.81f;

    [NotScene] public Vehicle? vc;

    /// <summary>Newtons with which a trailer rests on its truck.</summary>
    public float OnCoupling { get; private set; }

    public void Update(float dt)
    {
        if (vc?.vehicleRigidbody.State is not { } body || vc.wheels.Count == 0) return;
        var weight = vc.vehicleRigidbody.Mass * Gravity;
        if (vc.trailer.isTrailer) ShareAsTrailer(weight, body.CenterOfMass.Z, dt);
        else ShareAsTruck(weight, body.CenterOfMass.Z, dt);
    }

    private void ShareAsTrailer(float weight, float place, float dt)
    {
        var axles = (Mean(true) * Count(true) + Mean(false) * Count(false)) / vc!.wheels.Count;
        OnCoupling = vc.trailer.attached ? Part(weight, place, vc.trailer.PointInVehicle.Z, axles) : 0;
        var each = (weight - OnCoupling) / vc.wheels.Count;
        Fill(each, each, dt);
    }

    private void ShareAsTruck(float weight, float place, float dt)
    {
        float ahead = Mean(true), behind = Mean(false);
        var steered = Part(weight, place, ahead, behind);
        if (vc!.trailer is { attached: true, trailerVC.load.OnCoupling: var pressed })
        {
            steered += Part(pressed, vc.trailer.PointInVehicle.Z, ahead, behind);
            weight += pressed;
        }
        Fill(steered / Math.Max(1, Count(true)), (weight - steered) / Math.Max(1, Count(false)), dt);
    }

    /// <summary>The part of a weight that the first of two supports carries.</summary>
    private static float Part(float weight, float place, float first, float second) =>
        MathF.Abs(first - second) < 0.1f ? weight / 2 : weight * (place - second) / (first - second);

    private void Fill(float steered, float others, float dt)
    {
        var rate = 1 - MathF.Exp(-3 * dt);
        foreach (var w in vc!.wheels)
        {
            var target = w.axle.steered ? steered : others;
            ref var load = ref w.wheelController.staticLoad;
            load = load == 0 ? target : load + (target - load) * rate;
        }
    }

    private int Count(bool steered)
    {
        var count = 0;
        foreach (var w in vc!.wheels) if (w.axle.steered == steered) count++;
        return count;
    }

    /// <summary>Where the steered wheels stand in the middle, or the others; lengthwise.</summary>
    private float Mean(bool steered)
    {
        var sum = 0f;
        foreach (var w in vc!.wheels) if (w.axle.steered == steered) sum += w.wheelController.Seat.Z;
        return sum / Math.Max(1, Count(steered));
    }
}
