/*
 * Gives one panel its stored place for wide or for ordinary screens, chosen by the screen's
 * proportions whenever the component is enabled.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>Another place for a panel on very wide screens.</summary>
public sealed class UICharacteristicAnchors : Component
{
    /// <summary>Width by height from which on a screen counts as wide.</summary>
    public float koef = 2;
    public UiRect? RectCharacteristic, RectScrollView;
    public Vector2 AnchoredPositionDefault, AnchorsMinDefault, AnchorsMaxDefault, SizeDeltaDefault;
    public Vector2 AnchoredPositionWidth, AnchorsMinWidth, AnchorsMaxWidth, OffsetMinWidth, OffsetMaxWidth;

    public void UpdateAnchors()
    {
        // The cast keeps the fraction: with koef at 2, 2400 by 1080 gives 2.22 and is wide, 1920
        // by 1080 gives 1.78 and is not. Exactly 2 is wide.
        if (Screen.Width / (float)Screen.Height >= koef) SetAnchorsWidth(); else SetAnchorsDefault();
    }

    public void SetAnchorsDefault()
    {
        if (RectCharacteristic is not { } rect) return;
        (rect.AnchorMin, rect.AnchorMax) = (AnchorsMinDefault, AnchorsMaxDefault);
        (rect.Anchored, rect.SizeDelta) = (AnchoredPositionDefault, SizeDeltaDefault);
    }

    public void SetAnchorsWidth()
    {
        if (RectCharacteristic is not { } rect) return;
        (rect.AnchorMin, rect.AnchorMax) = (AnchorsMinWidth, AnchorsMaxWidth);
        rect.Anchored = AnchoredPositionWidth;
        (rect.OffsetMin, rect.OffsetMax) = (OffsetMinWidth, OffsetMaxWidth);
    }

    /// <summary>
    /// Nothing here watches the screen, so a change of size while the panel is shown needs a call
    /// of UpdateAnchors.
    /// </summary>
    protected override void OnEnable() => UpdateAnchors();
}
