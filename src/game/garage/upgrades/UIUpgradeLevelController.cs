/*
 * Draws the levels of one part as lamps and counts down the wait for the newest one.
 * SetImprovement sets lamps and timer from the numbers UIUpgradeUnit passes in; SetTime then runs
 * once a second and, when the time is up, has the unit ask the window for a full redraw, which
 * leads to SetImprovement again.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>A lamp for each level of a part, and how long the workshop still needs.</summary>
public sealed class UIUpgradeLevelController : Component
{
    private const int MinuteSeconds = 60;

    public UIUpgradeUnit? _unit;

    /// <summary>Hidden.</summary>
    public UIUpgradeLevel? _prototype;

    /// <summary>Shown while a level is being installed, and once the top level is held.</summary>
    public SceneObject? _timerContainer, MaximumContainer;
    public UiLabel? _currentOnlineText;
    [NotScene] private UiRows<UIUpgradeLevel>? _units;
    private readonly SerialDisposable _timerDisposable = new();

    public void SetImprovement(int levels, int level, long installTime)
    {
        if (levels == 0) return;
        var isInWorkshop = installTime != 0 && ServerTime.GetTimeToInstall(installTime) >= 0;
        (_units ??= new(_prototype!)).Show(Enumerable.Range(1, levels), (lamp, number) =>
        {
            // Of 5 levels with 3 held and the third in the workshop, lamps 1 and 2 are full, 3 is
            // half, 4 and 5 are clear.
            if (number > level) lamp.SetClear();
            else if (number == level && isInWorkshop) lamp.SetTimer();
            else lamp.SetInstaled();
        });
        _timerContainer!.SetActive(isInWorkshop);
        MaximumContainer!.SetActive(level >= levels && !isInWorkshop);
        _timerDisposable.Disposable = !isInWorkshop ? null : Observable.Interval(TimeSpan.FromSeconds(1), Clocks.Unscaled).Subscribe(_ => SetTime(installTime));
        // The interval first fires after a second; this fills the label until then.
        if (isInWorkshop) SetTime(installTime);
    }

    public void SetTime(long installTime)
    {
        var left = ServerTime.GetTimeToInstall(installTime);
        // Zero seconds left still counts as waiting, as in SetImprovement. If this ended at 0 too,
        // the redraw would come back here at once, again and again.
        if (left < 0)
        {
            // Stopped before Installed(), whose redraw may start a new timer here; cleared
            // afterwards, that one would be lost.
            _timerDisposable.Disposable = null;
            _unit!.Installed();
            return;
        }
        _currentOnlineText!.Text = Utility.MinutesToFormat(left / MinuteSeconds);
    }

    protected override void OnDestroy() => _timerDisposable.Dispose();
}

public sealed class UIUpgradeLevel : Component
{
    private const float Half = 0.5f;

    public UiImage? _fillImage;

    public void SetClear() => Fill(0);

    public void SetInstaled() => Fill(1);

    public void SetTimer() => Fill(Half);

    private void Fill(float share) => (_fillImage!.Enabled, _fillImage.Fill) = (share > 0, share);
}
