/*
 * Changes a sign's size and lets its shine flash, both in unscaled time, so a paused game does not
 * stop them. Init must first record the resting size, to which all scales refer. One size tween
 * runs at a time, held in Sequence; the shine has its own.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Map;

/// <summary>Signs of the player's garages breathe while he looks for one in other worlds; the chosen one grows and glints.</summary>
public sealed class UIMapMarkerAnimation : Component
{
    public float IdlePeriod = 2, ShinePeriod = 0.5f, SelectDuration = 0.7f, MaxScaleCoeff = 1.15f, MinScaleCoeff = 1;
    public UiImage? ShineImage;

    private Tween? Sequence, ShineSequence;
    [NotScene] private Vector2 SizeDelta;
    private bool _isOn;

    private UiRect Rect => Get<UiRect>()!;

    public bool IsOn
    {
        get => _isOn;
        // Switching off restores the resting size; switching on starts nothing by itself.
        set
        {
            _isOn = value;
            if (value) return;
            Sequence?.Kill();
            Rect.SizeDelta = SizeDelta;
        }
    }

    public void Init() => SizeDelta = Rect.SizeDelta;

    public void IdleAnimation()
    {
        if (!IsOn) return;
        Sequence?.Kill();
        Rect.SizeDelta = SizeDelta * MinScaleCoeff;
        // Half the period each way: one second up and one down by default.
        Sequence = Tweens.Size(Rect, SizeDelta * MaxScaleCoeff, IdlePeriod / 2).Loops(-1, LoopKind.BackAndForth).Unscaled().BindTo(this);
    }

    public void SelectedAnimation()
    {
        if (!IsOn) return;
        Grow(MaxScaleCoeff);
        ClickAnimation();
    }

    public void DeselectedAnimation() { if (IsOn) Grow(MinScaleCoeff); }

    public void ClickAnimation()
    {
        // A running glint is not started again.
        if (ShineImage == null || ShineSequence is { IsPlaying: true }) return;
        ShineSequence = Tweens.Sequence().Append(Tweens.Fade(ShineImage, 1, ShinePeriod / 2)).Append(Tweens.Fade(ShineImage, 0, ShinePeriod / 2)).Unscaled().BindTo(this);
    }

    private void Grow(float scale)
    {
        Sequence?.Kill();
        Sequence = Tweens.Size(Rect, SizeDelta * scale, SelectDuration).Unscaled().BindTo(this);
    }
}
