using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.UI;

/// <summary>A frame that rises as a thin strip and unfolds; any tap folds it away. Shown again while it is open, it shakes.</summary>
public class UIPopupWindow : Component
{
    private const float Step = 0.3f, Folded = 0.1f;

    /// <summary>As large as the screen.</summary>
    public UiRect? _back;
    public UiRect? _window;
    public SceneObject? _content;
    private bool _isInit, _isMove, _showAnimation;
    private Vector2 _windowSize, _smallwindowSize, _anchored;
    private Vector3 _windowPosition;
    private Tween? _move;
    private IDisposable? listening;

    public void Show()
    {
        Measure();
        if (Object.ActiveSelf && !_isMove) { Shake(); return; }
        if (_showAnimation) return;
        Object.SetActive(true);
        Unfold();
        StopListening();
        // The tap that opened it is still being told to others in this frame.
        listening = Observable.TimerFrame(1).Subscribe(_ => Gestures.Tap += Tapped);
    }

    public virtual void Hide()
    {
        if (!Object.ActiveSelf) return;
        _content?.SetActive(false);
        Fold();
        StopListening();
    }

    /// <summary>The end of folding.</summary>
    public virtual void HideWindow()
    {
        (_isMove, _showAnimation) = (false, false);
        Object.SetActive(false);
        Place(Vector3.Zero);
    }

    public void Shake()
    {
        _move?.Kill();
        Place(_windowPosition);
        _move = Tweens.ShakePlace(_window!.Transform, 1, new Vector3(10, 0, 0)).Unscaled();
    }

    protected override void OnDestroy()
    {
        StopListening();
        _move?.Kill();
    }

    /// <summary>The second click of a double click must not take away what nobody has read yet.</summary>
    private void Tapped(Gesture gesture) { if (!_showAnimation) Hide(); }

    private void StopListening()
    {
        listening?.Dispose();
        Gestures.Tap -= Tapped;
    }

    /// <summary>What is inactive has no size yet, and the screen may have another one than last time.</summary>
    private void Measure()
    {
        var wasActive = Object.ActiveSelf;
        Object.SetActive(true);
        UiLayout.Now();
        Object.SetActive(wasActive);
        if (!_isInit) (_isInit, _windowSize, _anchored) = (true, _window!.Size, _window.Anchored);
        _smallwindowSize = _windowSize with { Y = _windowSize.Y * Folded };
        var back = _back!.Rect;
        _windowPosition = new(new Vector2(back.X, back.Y) + _back.Size * _window!.AnchorMin + _anchored, 0);
    }

    private void Unfold()
    {
        (_isMove, _showAnimation) = (true, true);
        _move?.Kill();
        _content?.SetActive(false);
        _window!.SizeDelta = _smallwindowSize;
        Place(new Vector3(_windowPosition.X, -_back!.Size.Y / 2, 0));
        _move = Tweens.Sequence()
            .Append(Tweens.Move(_window.Transform, _windowPosition, Step, local: true))
            .Append(Tweens.Size(_window, _windowSize, Step))
            .Unscaled().BindTo(this)
            .OnComplete(() =>
            {
                (_isMove, _showAnimation) = (false, false);
                _content?.SetActive(true);
            });
    }

    private void Fold()
    {
        if (_isMove && !_showAnimation) return;
        (_isMove, _showAnimation) = (true, false);
        _move?.Kill();
        var aside = new Vector3(-_back!.Size.X, _window!.Transform.LocalPosition.Y, 0);
        _move = Tweens.Sequence()
            .Append(Tweens.Size(_window, _smallwindowSize, Step))
            .Append(Tweens.Move(_window.Transform, aside, Step, local: true))
            .Unscaled().BindTo(this)
            .OnComplete(HideWindow);
    }

    private void Place(Vector3 at) => _window!.Transform.LocalPosition = at;
}

/// <summary>A popup that says why something is not possible.</summary>
public class UIBlockWindow : UIPopupWindow
{
    public UiLabel? _text, _text2;

    public virtual void Show(string message, string message2)
    {
        if (_text != null) _text.Text = Localization.InCapitals(message);
        if (_text2 != null) _text2.Text = message2;
        Show();
    }
}
