/*
 * Shows a short message on a panel that fades in, waits, then slides and fades out, and formats
 * distances and times for quest conditions. Show can be called again while a message is still up:
 * it kills the running sequence and starts over from the remembered position.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>A message that fades in, and sinks away two seconds later.</summary>
public sealed class UIMissionAnimatedPopup : Component
{
    private const float START_FADE_DURATION = 1, MOVE_DELAY = 2, MOVE_DURATION = 1, END_FADE_DELAY = 2, END_FADE_DURATION = 1, Way = 90;

    public UiImage? _panel;
    public UiLabel? _text;
    private Vector2? _startPosition;
    private Tween? _sequence;

    public void Show(string msg)
    {
        // Must come first: the old sequence would otherwise go on moving the panel, and its Hide
        // at the end would cut the new message short.
        _sequence?.Kill();
        var rect = _panel!.Object.Get<UiRect>()!;
        // The first call remembers where the panel rests. Later calls put it back there, as the
        // last run left it up to 90 lower.
        rect.Anchored = _startPosition ??= rect.Anchored;
        _panel.Object.SetActive(true);
        _text!.Text = msg;
        _panel.SetFade(0);
        _text.SetFade(0);
        // Seconds 0 to 1 fade in, 1 to 2 stand still, 2 to 3 move and fade out at once; then Hide
        // runs.
        _sequence = Tweens.Sequence().Insert(0, Tweens.Fade(_panel, 1, START_FADE_DURATION)).Insert(0, Tweens.Fade(_text, 1, START_FADE_DURATION))
            .Insert(MOVE_DELAY, Tweens.PlaceY(rect, _startPosition.Value.Y - Way, MOVE_DURATION))
            .Insert(END_FADE_DELAY, Tweens.Fade(_panel, 0, END_FADE_DURATION)).Insert(END_FADE_DELAY, Tweens.Fade(_text, 0, END_FADE_DURATION))
            .Unscaled().BindTo(this).OnComplete(Hide);
    }

    public void Hide() => _panel!.Object.SetActive(false);

    protected override void OnWake() => Hide();
}

/// <summary>Values of conditions as a player reads them.</summary>
public static class PanelMissionConditions
{
    /// <summary>
    /// What is still left to drive: 300 of 1000 gives "700 m".
    /// </summary>
    public static string FormatDistace(int current, int total) => string.Create(CultureInfo.InvariantCulture, $"{total - current} m");

    public static string FormatTime(int timeSec) => Utility.TimeToFormat(TimeSpan.FromSeconds(timeSec));
}
