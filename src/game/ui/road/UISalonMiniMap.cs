using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>The way left to where the tracked quest leads, on the navigator.</summary>
public class UISalonMiniMap : Component
{
    private const int EveryFrames = 4;

    public UiLabel? DistanceText;

    private int frames;

    protected override void OnWake() => Show(UIHooks.DistanceToTarget?.Invoke() ?? 0);

    protected override void OnFrame()
    {
        if (++frames % EveryFrames == 0) Show(UIHooks.DistanceToTarget?.Invoke() ?? 0);
    }

    /// <param name="distance">0 or less: no quest, or no way there.</param>
    protected virtual void Show(float distance)
    {
        if (DistanceText != null) DistanceText.Text = distance <= 0 ? "" : SettingsData.GetDistanceString(distance);
    }
}

/// <summary>The same with a sign that goes when there is no way.</summary>
public sealed class UIMiniMapDistance : UISalonMiniMap
{
    public SceneObject? TextObject;

    protected override void Show(float distance)
    {
        base.Show(distance);
        TextObject?.SetActive(distance > 0);
    }
}
