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
        var place = body.CenterOfMass.Z;
        float front, rear;
        if (vc.trailer.isTrailer)
        {
            var axles = MeanOf(false, true);
            var coupling = vc.trailer.PointInVehicle.Z;
            OnCoupling = vc.trailer.attached ? Share(weight, place, coupling, axles) : 0;
            front = rear = weight - OnCoupling;
            Fill(front, vc.wheels.Count, rear, vc.wheels.Count, dt);
            return;
        }
        float ahead = MeanOf(true, false), behind = MeanOf(false, false);
        front = Share(weight, place, ahead, behind);
        rear = weight - front;
        if (vc.trailer is { attached: true, trailerVC: { } towed })
        {
            var pressed = towed.load.OnCoupling;
            var toFront = Share(pressed, vc.trailer.PointInVehicle.Z, ahead, behind);
            front += toFront;
            rear += pressed - toFront;
        }
        Fill(front, Count(true), rear, Count(false), dt);
    }

    /// <summary>The part of a weight that the first of two supports carries.</summary>
    private static float Share(float weight, float place, float first, float second) =>
        MathF.Abs(first - second) < 0.1f ? weight / 2 : weight * (place - second) / (first - second);

    private void Fill(float front, int frontWheels, float rear, int rearWheels, float dt)
    {
        var rate = 1 - MathF.Exp(-3 * dt);
        foreach (var w in vc!.wheels)
        {
            var target = w.axle.steered ? front / Math.Max(1, frontWheels) : rear / Math.Max(1, rearWheels);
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

    private float MeanOf(bool steered, bool all)
    {
        var (sum, count) = (0f, 0);
        foreach (var w in vc!.wheels)
            if (all || w.axle.steered == steered) { sum += w.wheelController.Seat.Z; count++; }
        return count == 0 ? 0 : sum / count;
    }
}
