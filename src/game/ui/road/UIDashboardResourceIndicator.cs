/*
 * Shows a resource as a bar whose colour follows its level and whose length follows its value.
 * InitializeListeners must run before Initialize, which binds the callbacks and paints the present
 * level at once. Later the events change the colour, but the length moves only when
 * UpdateFillAmount is called.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>A bar that turns red from the dangerous level on.</summary>
public class UIDashboardResourceIndicator : Component
{
    public UiImage? Icon, Bar;
    public Rgba normalColor = new(1, 0.74f, 0.18f), criticalColor = new(0.99f, 0.24f, 0.24f);
    private ResourceListeners? listeners;

    [field: NotScene] public AbstractResource? AbstractResource { get; private set; }

    public void InitializeListeners()
    {
        Action normal = () => Paint(normalColor), critical = () => Paint(criticalColor);
        listeners = new() { ToNormalValueListener = normal, ToDangerousValueListener = critical, ToCriticalValueListener = critical, ToZeroValueListener = critical };
    }

    public virtual void Initialize(AbstractResource resource)
    {
        AbstractResource = resource;
        listeners!.Bind(resource);
    }

    public void UpdateFillAmount()
    {
        // A maximum of zero gives an empty bar, not a division by zero.
        if (Bar != null && AbstractResource is { } resource) Bar.Fill = resource.MaxValue > 0 ? resource.Value.Value / resource.MaxValue : 0;
    }

    protected override void OnDestroy() => listeners?.Release();

    private void Paint(Rgba color) { if (Bar != null) Bar.Color = color; }
}
