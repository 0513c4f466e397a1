/*
 * Turns collisions into lost durability for the truck and into gathered damage for a quest's
 * cargo. Both take the cost of a hit from DamageOf, which applies a cooldown, a rate and cap by
 * the weight of the collision, and a floor. The truck counts down and reports its end at zero,
 * while the cargo counts up and stops at its maximum. Time alone wears nothing, so Update is
 * empty.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using static Haulvane.Game.Truck.CollisionHandler;

namespace Haulvane.Game.Truck;

/// <summary>Something that hits wear down, at most once in a while.</summary>
public abstract class FragileResource : AbstractResource
{
    private double nextDamage;

    public override int ID => PlayerResourceData.DurabilityID;

    public override void Update(VehicleController vehicleController, float deltaTime) { }

    public CollisionDamageType GetDamageType()
    {
        // With a maximum of 1000, a value of 950 gives None; at 880 the thresholds decide.
        if (GameHooks.IsGarageActive() || Value.Value > MaxValue * 0.9f) return CollisionDamageType.None;
        return Value.Value > ResourceParams.DangerousEmptyValue ? CollisionDamageType.Light
            : Value.Value > ResourceParams.CriticalEmptyValue ? CollisionDamageType.Medium
            : CollisionDamageType.Heavy;
    }

    /// <summary>What one hit costs; 0 when it is too weak or comes too soon.</summary>
    protected float DamageOf(CollisionWeight weight, float force)
    {
        if (Time.Now < nextDamage) return 0;
        var tuning = (DurabilityParams)ResourceParams;
        // The cooldown starts before the cost is known, so a hit that proves too weak starts it as
        // well.
        nextDamage = Time.Now + tuning.DamageCooldown;
        var (rate, cap) = weight switch
        {
            CollisionWeight.Heavy => (tuning.DamageRateBigObject, tuning.BigHitUpperCap),
            CollisionWeight.Medium => (tuning.DamageRateMediumObject, tuning.MediumHitUpperCap),
            CollisionWeight.Light => (tuning.DamageRateSmallObject, tuning.SmallHitUpperCap),
            _ => (0, 0),
        };
        // Rate 2 and force 30 make 60, which a cap of 50 cuts to 50; force 2 makes 4, which a
        // floor of 5 turns into 0.
        var damage = MathF.Min(MathF.Max(rate * force, 0), cap);
        return damage > tuning.HitMinFloorValue ? damage : 0;
    }
}

/// <summary>How whole the truck is.</summary>
public sealed class DurabilityResource : FragileResource
{
    public DurabilityResource(float maxDurability)
    {
        ResourceParams = new DurabilityParams(ModelManager.DeployPath, maxDurability);
        SetCurrentAndMaxValues(PlayerResourceData.LoadDurability(maxDurability), maxDurability);
        // Added after the starting value is set, so a truck loaded at zero does not report its end
        // from the constructor.
        ToZeroValue += static () => TruckHooks.ResourceEnded("CONSTRUCT");
    }

    public delegate void DurabilityDamage(ContactPoint contact, CollisionDamageType damageType, float collisionForce);

    /// <summary>Every hit, also one that costs nothing.</summary>
    public event DurabilityDamage? DurabilityDamageEvent;

    public void UpdateByDamage(ContactPoint contact, CollisionWeight collisionWeight, float collisionForce)
    {
        if (TruckHooks.IsGOD()) return;
        if (Value.Value > 0 && DamageOf(collisionWeight, collisionForce) is var damage and > 0) Remove(damage);
        // Sent after the removal, so the damage type describes the truck as the hit has left it.
        DurabilityDamageEvent?.Invoke(contact, GetDamageType(), collisionForce);
    }
}

/// <summary>Counts the damage of one quest's cargo, upwards to what it stands.</summary>
public sealed class CargoDurabilityResource : FragileResource
{
    public CargoDurabilityResource(float maxDurability, float currentValue)
    {
        ResourceParams = new DurabilityParams(ModelManager.DeployPath, maxDurability);
        SetCurrentAndMaxValues(currentValue, maxDurability);
    }

    public void UpdateByDamage(ContactPoint contact, CollisionWeight collisionWeight, float collisionForce)
    {
        if (TruckHooks.IsGOD() || Value.Value >= MaxValue) return;
        if (DamageOf(collisionWeight, collisionForce) is var damage and > 0) Add(damage, true, true);
    }
}
