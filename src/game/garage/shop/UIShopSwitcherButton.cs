using Haulvane.Engine;

namespace Haulvane.Game.Garage;

/// <summary>A tab. The current one is lit and can't be pressed again.</summary>
public sealed class UIShopSwitcherButton : Component
{
    public UiButton? button;
    public UiGraphic[] graphics = [];

    /// <summary>The plate of the current one.</summary>
    public UiImage? image;
    public Rgba activeColor = new(0.03f, 0.02f, 0.03f), inactiveColor = new(0.86f, 0.86f, 0.86f);

    public void Activate() => Show(true);

    public void Deactivate() => Show(false);

    private void Show(bool isCurrent)
    {
        if (button != null) button.Interactable = !isCurrent;
        foreach (var graphic in graphics) graphic.Color = isCurrent ? activeColor : inactiveColor;
        if (image != null) image.Color = isCurrent ? Rgba.White : Rgba.Clear;
    }
}

/// <summary>The frame of the chosen entry of a list.</summary>
public sealed class UIShopPanelSelect : Component
{
    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);
}
