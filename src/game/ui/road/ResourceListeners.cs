/*
 * Ties four callbacks of a gauge to the level events of one resource at a time. Bind lets go of
 * the former resource, subscribes to the next and plays the callbacks for its present level, so
 * the gauge is right before any event comes.
 */
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>What a gauge does as its resource passes from one level to the next.</summary>
public sealed class ResourceListeners
{
    /// <summary>
    /// Release unsubscribes whatever these fields hold then, so don't replace one while a resource
    /// is bound.
    /// </summary>
    public required Action ToNormalValueListener, ToDangerousValueListener, ToCriticalValueListener, ToZeroValueListener;

    private AbstractResource? resource;

    /// <summary>Follows another resource from now on, and shows where it stands.</summary>
    public void Bind(AbstractResource next)
    {
        Release();
        resource = next;
        next.ToNormalValue += ToNormalValueListener;
        next.ToDangerousValue += ToDangerousValueListener;
        next.ToCriticalValue += ToCriticalValueListener;
        next.ToZeroValue += ToZeroValueListener;

        // From mild to severe, the last call wins: with levels of 30 and 10, a value of 5 runs
        // normal, dangerous, critical.
        ToNormalValueListener();
        var value = next.Value.Value;
        if (value < next.ResourceParams.DangerousEmptyValue) ToDangerousValueListener();
        if (value < next.ResourceParams.CriticalEmptyValue) ToCriticalValueListener();
        if (value <= 0) ToZeroValueListener();
    }

    public void Release()
    {
        if (resource == null) return;
        resource.ToNormalValue -= ToNormalValueListener;
        resource.ToDangerousValue -= ToDangerousValueListener;
        resource.ToCriticalValue -= ToCriticalValueListener;
        resource.ToZeroValue -= ToZeroValueListener;
        resource = null;
    }
}
