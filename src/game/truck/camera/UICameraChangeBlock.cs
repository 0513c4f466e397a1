/*
 * Fades a panel and its text in, holds them and fades them out with one tween sequence, then
 * deactivates the object; a new Show kills a sequence still running and starts again from
 * transparent.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Words over the road that come, stay for a moment and go, when the view has changed.</summary>
public sealed class UICameraChangeBlock : Component
{
    private const float START_FADE_DURATION = 1, SHOW_TIME = 3, END_FADE_DURATION = 1;

    public UiImage? _panel;
    public UiLabel? _text;

    private Tween? _sequence;

    public void Show()
    {
        _sequence?.Kill();
        Object.SetActive(true);
        var fades = Tweens.Sequence();
        foreach (var part in new UiGraphic?[] { _panel, _text })
        {
            if (part == null) continue;
            part.Color = Rgba.White.Fade(0);
            fades.Insert(0, Tweens.Fade(part, 1, START_FADE_DURATION));
            // With 1 s of fading in and 3 s of showing, this fade starts at 4 s and the sequence
            // ends at 5 s.
            fades.Insert(START_FADE_DURATION + SHOW_TIME, Tweens.Fade(part, 0, END_FADE_DURATION));
        }
        _sequence = fades.OnComplete(Hide).BindTo(this);
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnWake() => Hide();
}
