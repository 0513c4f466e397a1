/*
 * Drives small pieces of interface that do not call one another: tabs, a bar, a picture swap, the
 * version line, a stopwatch and a window that follows the pointer. Each keeps its state in its own
 * fields, and most references to labels, images and objects may be left empty, in which case that
 * part is skipped.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.UI;

/// <summary>A tab: switches its objects on, and the other tabs off.</summary>
public sealed class UiTabSwitcher : Component
{
    public SceneObject? ActiveImage, NonActiveImage;
    public UiLabel? _text;
    public List<UiTabSwitcher> OtherTabs = [];
    public List<SceneObject> ThisTabObjects = [];

    public void SetActive(bool active)
    {
        foreach (var o in ThisTabObjects) o.SetActive(active);
        ActiveImage?.SetActive(active);
        NonActiveImage?.SetActive(!active);
        if (_text != null) _text.Color = active ? Rgba.Black : Rgba.White;
        // Only switching on reaches the other tabs, so tabs that list each other do not call back
        // and forth without end.
        if (!active) return;
        // The others go off last, so an object listed by two tabs ends up switched off.
        foreach (var tab in OtherTabs) tab.SetActive(false);
    }
}

/// <summary>A bar with a name and a number.</summary>
public sealed class UIInfoSlider : Component
{
    /// <summary>
    /// The least fill that SetFillAmount writes: 0 becomes 0.01, while 0.5 stays as it is.
    /// </summary>
    private const float Least = 0.01f;

    public UiLabel? _textName, _textCount;
    public UiImage? _imgFill;
    private Tween? _slider;

    public void SetName(string text) { if (_textName != null) _textName.Text = text; }
    public void SetCount(string text) { if (_textCount != null) _textCount.Text = text; }

    /// <summary>Something is always to be seen.</summary>
    public void SetFillAmount(float value) { if (_imgFill != null) _imgFill.Fill = MathF.Max(Least, value); }

    /// <summary>Grows on scaled time; shrinks at once.</summary>
    public void SetFillAmountWithAnimation(float value, float duration)
    {
        // A tween still running would go on writing over the new value.
        _slider?.Kill();
        // Compared with what the bar shows now: from 0.2 to 0.7 it grows over the duration, from
        // 0.7 to 0.2 it jumps.
        if (_imgFill != null && value > _imgFill.Fill) _slider = Tweens.Fill(_imgFill, value, duration).Unscaled(false);
        else SetFillAmount(value);
    }
}

/// <summary>Shows another picture in the place of its own.</summary>
public sealed class UIChangeImage : Component
{
    public UiImage? _image;
    public Sprite? _sprite;

    public void ChangeImage() { if (_image != null) _image.Replacement = _sprite; }
}

/// <summary>The version of the game, and the player's number once it is known.</summary>
public sealed class UIInfo : Component
{
    public UiLabel? _text;

    public void ShowInfo()
    {
        var (version, id) = (BuildSettings.Get.GetMarket().Version, Profile.ID.Value);
        // An id of 0 counts as not known yet, and then the version stands alone.
        if (_text != null) _text.Text = id == 0 ? "v " + version : string.Create(CultureInfo.InvariantCulture, $"Id {id} .v {version}");
    }

    /// <summary>
    /// Writes the line anew when the id changes, until the component is gone.
    /// </summary>
    protected override void OnStart() => Profile.ID.Subscribe(_ => ShowInfo()).AddTo(this);
}

/// <summary>A stopwatch.</summary>
public sealed class UITimer : Component
{
    public UiLabel? _text;
    public SceneObject? _btnStart, _btnPause;
    private bool _isStart;
    private TimeSpan _span;

    public void TimerStart() => Switch(true);

    public void TimerPause() => Switch(false);

    /// <summary>
    /// Goes back to zero and stays paused; TimerStart has to be called to run it.
    /// </summary>
    public void TimerRestart()
    {
        TimerPause();
        _span = TimeSpan.Zero;
        ShowTime();
    }

    protected override void OnStart() => TimerRestart();

    protected override void OnFrame()
    {
        if (!_isStart) return;
        // Adds up frame times only while running, so a pause leaves no gap in the count.
        _span += TimeSpan.FromSeconds(Time.Delta);
        ShowTime();
    }

    private void Switch(bool on)
    {
        _isStart = on;
        _btnStart?.SetActive(!on);
        _btnPause?.SetActive(on);
    }

    private void ShowTime()
    {
        // 65.25 seconds give "01 : 05 : 250". Minutes are not carried into hours, so 75 minutes
        // show as 75.
        if (_text != null) _text.Text = string.Format(CultureInfo.InvariantCulture, "{0, 2:D2} : {1, 2:D2} : {2, 3:D3}", (int)_span.TotalMinutes, _span.Seconds, _span.Milliseconds);
    }
}

/// <summary>A tool window that hangs on the pointer while it is moved.</summary>
public sealed class UIMove : Component
{
    public SceneObject? adminWindow;
    public bool IsMove;

    public void OnStartMove() => IsMove = true;

    public void OnEndMove() => IsMove = false;

    protected override void OnFrame()
    {
        // Moves this component's own object, while adminWindow only decides whether it may move.
        // The depth is kept, since the pointer has none to give.
        if (IsMove && adminWindow is { Active: true }) Transform.Position = new(Input.MousePosition, Transform.Position.Z);
    }
}
