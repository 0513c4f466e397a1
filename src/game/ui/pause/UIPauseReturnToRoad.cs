/*
 * Holds the game paused for a given time while a caption counts the seconds down and a dark panel
 * fades. Show takes the pause and starts the count, whose end calls Hide, unless somebody calls it
 * earlier. The _isShow flag lets each PauseStart be matched by just one PauseEnd.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>Counts down over the whole screen while the world stands still.</summary>
public sealed class UIPauseReturnToRoad : Component
{
    private const float Darkness = 0.75f;

    public UiLabel? _textReturnToRoad;
    public UiImage? _backPanel;
    private Tween? _tweenerDelay, _tweenerFade;
    private bool _isShow;

    public void Show(float delay)
    {
        if (_isShow) return;
        _isShow = true;
        Pause.PauseStart();
        Object.SetActive(true);
        KillTweens();
        var left = delay;
        // Linear keeps the shown number level with the seconds passed, and Unscaled lets it run on
        // during the pause.
        _tweenerDelay = Tweens.To(() => left, v => ShowSeconds(left = v), 0, delay).Ease(Ease.Linear).Unscaled().BindTo(this).OnComplete(Hide);
        if (_backPanel == null) return;
        _backPanel.SetFade(Darkness);
        _tweenerFade = Tweens.Fade(_backPanel, 0, delay);
    }

    public void Hide()
    {
        if (!_isShow) return;
        _isShow = false;
        Pause.PauseEnd();
        Object.SetActive(false);
        KillTweens();
    }

    /// <summary>
    /// One decimal, rounded: 2.96 shows as 3.0.
    /// </summary>
    private void ShowSeconds(float seconds) { if (_textReturnToRoad != null) _textReturnToRoad.Text = Localization.Format("pause.return", Math.Round(seconds, 1).ToString("0.0", CultureInfo.InvariantCulture)); }

    private void KillTweens()
    {
        _tweenerDelay?.Kill();
        _tweenerFade?.Kill();
    }
}
