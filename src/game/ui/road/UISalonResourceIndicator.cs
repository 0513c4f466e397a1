/*
 * Adds an icon and a percentage to the base gauge. The listeners are wrapped so that a change of
 * level colours the icon before the base reaction runs, and the number is refreshed every frame.
 */
using System.Globalization;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A gauge in the cabin: squares, a sign, and the number.</summary>
public class UISalonResourceIndicator : UIResourceIndicator
{
    public UiImage? Icon;
    public UiLabel? Percentage;
    /// <summary>
    /// Starts at -1 so that a first reading of 0% is still written.
    /// </summary>
    private int shown = -1;

    public override void InitializeListeners()
    {
        base.InitializeListeners();
        // The base listeners are kept before the field is replaced; reading the field inside the
        // lambdas would make them call themselves.
        var squares = listeners!;
        listeners = new()
        {
            ToNormalValueListener = () => Look(squares.ToNormalValueListener, Rgba.White),
            ToDangerousValueListener = () => Look(squares.ToDangerousValueListener, Rgba.White),
            ToCriticalValueListener = () => Look(squares.ToCriticalValueListener, Rgba.White),
            ToZeroValueListener = () => Look(squares.ToZeroValueListener, red),
        };
    }

    public override void StartBarBlinking()
    {
        base.StartBarBlinking();
        if (Icon != null) IconBlinkingTweener ??= BlinkOf(Icon);
    }

    public void SetPercentage(float value, float maxValue)
    {
        // The half is added before scaling, so 10 of 10 gives 105 and needs the cap.
        var percent = maxValue > 0 ? Math.Min(100, (int)((value + 0.5f) * 100 / maxValue)) : 0;
        if (Percentage == null || percent == shown) return;
        shown = percent;
        Percentage.Text = string.Create(CultureInfo.InvariantCulture, $"{percent}%");
    }

    protected override void OnFrame()
    {
        if (AbstractResource is { } resource) SetPercentage(resource.Value.Value, resource.MaxValue); else SetPercentage(100, 100);
    }

    private void Look(Action squares, Rgba icon)
    {
        if (Icon != null) Icon.Color = icon;
        squares();
    }
}
