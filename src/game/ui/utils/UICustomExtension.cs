using Haulvane.Engine;

namespace Haulvane.Game.UI;

public static class UICustomExtension
{
    /// <summary>Sets the opacity and keeps the colour.</summary>
    public static void SetFade(this UiGraphic target, float value) => target.Color = target.Color with { A = value };

    /// <inheritdoc cref="SetFade(UiGraphic, float)"/>
    public static void SetFade(this SpriteRenderer target, float value) => target.Color = target.Color with { A = value };
}

public static class ToggleGroupExtension
{
    /// <summary>The toggle that is on, or null.</summary>
    public static UiToggle? GetActive(this UiToggleGroup group) => group.Active;
}
