/*
 * Moves a level bar and its number from the progress last shown to the one Profile holds now. Show
 * jumps there and sets the starting point, so owners call it before Update, which animates the
 * difference. The field last moves on only when a run ends; Update therefore completes whatever is
 * still running before it compares.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>Fills a bar as experience comes. A new level fills the old bar, lets the number pop, and goes on from the start.</summary>
internal sealed class LevelProgressTween(UiLabel number, Action<float> fill)
{
    private const float FillSeconds = 2, PopSeconds = 1, Popped = 1.3f;
    private PlayerLevelProgress last = new();
    private Tween? _tweenerExperience, _tweenerLevel;

    /// <summary>As things stand now, at once.</summary>
    public void Show()
    {
        last = Profile.GetLevelProgress();
        fill(last.GetClamped01());
        Write(last.level);
    }

    public void Update()
    {
        Finish();
        var now = Profile.GetLevelProgress();
        if (now.experience == last.experience) return;
        var bar = UIMainTopBarController.Instance;
        var brings = bar != null && !bar.IsMainTopBarActive();
        if (brings) bar!.ShowMainTopBarWithAnimation(true);
        // Say level 4 spans 100 to 200 and experience goes from 150 to 230: the bar runs 150 to
        // 200 on the old scale, the number changes, and it runs 200 to 230 on the new one.
        if (now.level == last.level) Run(last.experience, now.experience, last, End);
        else Run(last.experience, last.max, last, () =>
        {
            last = now;
            Write(now.level);
            _tweenerLevel = Tweens.Scale(number.Transform, new Vector3(Popped), PopSeconds).Loops(2, LoopKind.BackAndForth).Unscaled();
            Run(now.min, now.experience, now, End);
        });

        void End()
        {
            last = now;
            if (brings && bar.Exists() && !bar.CanShowMainTopBar) bar.HideMainTopBar();
        }
    }

    public void Stop()
    {
        _tweenerExperience?.Kill();
        _tweenerLevel?.Kill();
        number.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Each end may begin the next part.</summary>
    private void Finish()
    {
        // Completing the first run calls its end, which may store a second run in the field.
        // Clearing the field beforehand keeps that new run from being lost.
        while (_tweenerExperience is { } running)
        {
            _tweenerExperience = null;
            running.Complete();
        }
        _tweenerLevel?.Complete();
        _tweenerLevel = null;
    }

    private void Run(float from, float to, PlayerLevelProgress level, Action end)
    {
        var shown = from;
        _tweenerExperience = Tweens.To(() => shown, v => fill(level.GetClamped01(shown = v)), to, FillSeconds).Unscaled().BindTo(number).OnComplete(end);
    }

    private void Write(int level) => number.Text = level.ToString(CultureInfo.InvariantCulture);
}
