/*
 * Holds the amount and maximum of one truck resource and raises events as the amount moves.
 * Writing the reactive Value runs a check that compares the new amount with the previous one and
 * with the thresholds in ResourceParams. Subclasses must set ResourceParams before
 * SetCurrentAndMaxValues, because subscribing there runs the check at once.
 */
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Something that the truck uses up. It tells each change within a band, not only the entry into it.</summary>
public abstract class AbstractResource
{
    public ReactiveProperty<float> Value { get; } = new(0);
    public float MaxValue { get; private set; }
    public float PreviousValue { get; private set; }
    public ResourceParams ResourceParams { get; protected init; } = null!;

    /// <summary>Of a full one.</summary>
    public float Share => MaxValue > 0 ? Value.Value / MaxValue : 1;

    public event Action? ToNormalValue, ToDangerousValue, ToCriticalValue, ToZeroValue, ToAddValue;

    public abstract int ID { get; }

    public abstract void Update(VehicleController vehicleController, float deltaTime);

    /// <param name="isRestricted">A full resource takes nothing, and tells nothing.</param>
    public virtual void Add(float addValue, bool isClamped, bool isRestricted)
    {
        if (isRestricted && Value.Value >= MaxValue) return;
        var sum = Value.Value + addValue;
        // Without clamping the sum may pass MaxValue, or fall below zero for a negative addValue.
        Value.Value = isClamped ? Math.Clamp(sum, 0, MaxValue) : sum;
        ToAddValue?.Invoke();
    }

    public virtual void Remove(float removeValue) => Value.Value = MathF.Max(0, Value.Value - removeValue);

    public void SetValueClamped(float value) => Value.Value = Math.Clamp(value, 0, MaxValue);

    /// <summary>A value beyond its bounds starts full.</summary>
    protected void SetCurrentAndMaxValues(float currentValue, float maxValue)
    {
        // Starting from the maximum keeps a full resource silent at subscription, since nothing
        // has changed.
        MaxValue = PreviousValue = maxValue;
        Value.Value = currentValue > maxValue || currentValue < 0 ? maxValue : currentValue;
        Value.Subscribe(CheckValueTransitions);
    }

    private void CheckValueTransitions(float value)
    {
        var (previous, dangerous, critical) = (PreviousValue, ResourceParams.DangerousEmptyValue, ResourceParams.CriticalEmptyValue);
        PreviousValue = value;
        if (value == previous) return;
        // With thresholds 30 and 10, going from 50 to 25 and on to 20 tells dangerous twice, 5
        // tells critical and 0 tells zero. A rise from 5 to 20 tells dangerous too, but normal is
        // told only when rising.
        if (value <= 0) { if (value < previous) ToZeroValue?.Invoke(); }
        else if (value > dangerous) { if (value > previous) ToNormalValue?.Invoke(); }
        else if (value > critical) ToDangerousValue?.Invoke();
        else ToCriticalValue?.Invoke();
    }
}
