/*
 * Swaps the colours of the legend for a dark one on press and puts the remembered ones back on
 * release; they are noted on waking and restored only while their number matches the graphics.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>Lights its plate and darkens its legend while pressed.</summary>
public class UIButtonVisualExtensionInverse : UIButtonVisualExtension
{
    public Rgba _pressedColor = new(0.03f, 0.02f, 0.03f);
    private Rgba[] _defaultColors = [];

    public override void SetPressed()
    {
        PlaySound();
        if (_defaultColors.Length == 0) Remember();
        foreach (var graphic in _graphics) graphic.Color = _pressedColor;
        ShowSprite(_pressedSprite);
    }

    public override void SetDefault()
    {
        if (_defaultColors.Length == _graphics.Length)
            for (var i = 0; i < _graphics.Length; i++) _graphics[i].Color = _defaultColors[i];
        ShowSprite(_defaultSprite);
    }

    public virtual void PlaySound() => AudioSoundsController.Instance.PlayClick1();

    protected override void OnWake()
    {
        base.OnWake();
        // Only now, since the base fills _graphics through Initialize in its OnWake; earlier those
        // would be missing.
        Remember();
    }

    private void Remember() => _defaultColors = [.. _graphics.Select(g => g.Color)];
}
