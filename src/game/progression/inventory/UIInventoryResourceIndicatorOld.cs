/*
 * Draws one resource as a number and a row of cells, refreshed each frame from the resource's
 * present value. Initialize picks the icon and draws at once, while the listeners recolour the
 * number when the resource changes its state.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>The large gauge of one resource: its sign, the numbers, and cells that fill one after the other.</summary>
public sealed class UIInventoryResourceIndicatorOld : UIResourceIndicator
{
    private static readonly Rgba Shade = Palette.Lit.Lower, Alarm = Rgba.Hex("#FF6A62");

    public UiImage? Icon;
    public UiLabel? ResourceCountText;
    public Rgba NormalCountColor = Palette.Chalk;
    public Sprite? FuelSprite, EnergySprite, DurabilitySprite;

    public override void InitializeListeners()
    {
        // Old listeners go first, so a second call doesn't stack handlers.
        RemoveListeners();
        base.InitializeListeners();
        listeners!.ToNormalValueListener += () => ResourceCountText!.Color = NormalCountColor;
        listeners.ToDangerousValueListener += () => ResourceCountText!.Color = NormalCountColor;
        listeners.ToCriticalValueListener += () => ResourceCountText!.Color = red;
        listeners.ToZeroValueListener += () => ResourceCountText!.Color = red;
    }

    public override void Initialize(AbstractResource resource)
    {
        // An unknown resource or an unset sprite leaves the icon as it is.
        if (resource switch { FuelResource => FuelSprite, EnergyResource => EnergySprite, DurabilityResource => DurabilitySprite, _ => null } is { } sprite) Icon!.Sprite = sprite;
        base.Initialize(resource);
        OnFrame();
    }

    public void SetIndicatorFill(float fill, float maxFill)
    {
        ResourceCountText!.Text = CountText(fill, maxFill);
        // Each cell takes an equal share and the rest passes on: 50 of 100 over five cells makes
        // 20 a cell, hence 1, 1, 0.5, 0, 0. A maximum of zero leaves them all empty.
        var ofCell = maxFill / Math.Max(1, Cells.Length);
        foreach (var cell in Cells)
        {
            // Lit lamps: a little darker below, and the red of the other gauges.
            if (cell.Color == red) cell.Filler!.Color = Alarm with { A = cell.Filler.Color.A };
            cell.Filler!.LowerColor = cell.Filler.Color * Shade;
            cell.Filler.Fill = fill <= 0 || ofCell <= 0 ? 0 : MathF.Min(1, fill / ofCell);
            fill -= ofCell;
        }
    }

    /// <summary>
    /// Halves round up: 49.5 shows as 50, and 0.4 already as 0.
    /// </summary>
    internal static string CountText(float fill, float maxFill) => string.Create(CultureInfo.InvariantCulture, $"{(int)(fill + 0.5f)}/{(int)(maxFill + 0.5f)}");

    protected override void OnFrame()
    {
        // Without a resource the gauge stands at 100/100.
        if (AbstractResource is { } resource) SetIndicatorFill(resource.Value.Value, resource.MaxValue); else SetIndicatorFill(100, 100);
    }
}
