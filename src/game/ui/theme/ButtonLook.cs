using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>
/// Makes a button look like the rocker switch it is: brighter when pointed at, pushed in and lit when pressed, faded when blocked.
/// Press and release show at once.
/// </summary>
public sealed class ButtonLook : Component
{
    private const float Faded = 0.55f, Sunk = 3;

    public UiButton? Button;
    public UiImage? Face;
    public UiGroup? Group;

    /// <summary>Holds caption and icon, and sinks with the face.</summary>
    public UiRect? Content;
    public UiGraphic[] Legends = [];
    public Sprite? Plain, Pressed, Blocked;
    public Rgba Legend = Palette.Chalk, PressedLegend = Palette.Ink, BlockedLegend = Palette.Chalk;

    /// <summary>Looks blocked and still gives clicks: a price that can't be paid.</summary>
    public bool IsBlocked;

    private (ButtonState, bool, Sprite?, Rgba)? shown;

    /// <summary>Shows the state without a pointer.</summary>
    [NotScene] public ButtonState? Fixed;

    protected override void OnEnable() => Show();

    protected override void OnFrame() => Show();

    private void Show()
    {
        if (Button == null || Face == null) return;
        var state = Fixed ?? Button.State;
        if (IsBlocked) state = ButtonState.Disabled;
        var now = (state, IsBlocked, Plain, Legend);
        if (shown == now) return;
        shown = now;
        var (isPressed, isBlocked) = (state == ButtonState.Pressed, state == ButtonState.Disabled);
        Face.Sprite = (isPressed ? Pressed : isBlocked ? Blocked : null) ?? Plain;
        var light = state == ButtonState.Highlighted ? Palette.Pointed : Rgba.White;
        Face.Color = light;
        if (Group != null) Group.Opacity = isBlocked ? Faded : 1;
        if (Content != null) Content.Anchored.Y = isPressed ? Content.SizeDelta.Y * -0.5f - Sunk : Content.SizeDelta.Y * -0.5f;
        var legend = isPressed ? PressedLegend : isBlocked ? BlockedLegend : Legend * light;
        foreach (var graphic in Legends) graphic.Color = legend;
    }
}
