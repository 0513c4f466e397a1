using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A side window that slides open and shut by its own width. It counts in units of its canvas, so it stays right when the window is resized.</summary>
public class UIMoveWindowHorizontal : GamePanel
{
    public enum moveDirection { left = 0, right = 1 }

    public moveDirection _diretction;

    /// <summary>Switched off while it is closed.</summary>
    public bool IsHide;

    /// <summary>What moves, and what is as wide as its way.</summary>
    public UiRect? _window, _windowMove;
    public float _duration = 1;
    private bool _isOpen = true, _isMove;
    private Tween? MoveTweener;

    public event Action? openWindow, closeWindow;

    public float Duration => _duration;

    /// <summary>Where it is while closed; none until it has been measured.</summary>
    public Vector2? InitPos { get; private set; }

    public int Direction() => _diretction == moveDirection.right ? -1 : 1;

    public void Initialize(bool isHide)
    {
        if (InitPos != null) return;
        (InitPos, IsHide) = (_window!.Anchored, isHide);
    }

    /// <summary>Opens a closed one and closes an open one; ignored on the way.</summary>
    /// <param name="afterMove">Not called: <c>openWindow</c> and <c>closeWindow</c> are.</param>
    public void MoveWindow(Action? afterMove)
    {
        if (_isMove) return;
        if (_isOpen) CloseWindow(false); else OpenWindow(false);
    }

    public void OpenWindow(bool isForce)
    {
        if (_isOpen && !isForce) return;
        Finish();
        if (IsHide) Object.SetActive(true);
        InitPos ??= _window!.Anchored;
        Slide(-Direction(), () =>
        {
            (_isOpen, _isMove) = (true, false);
            openWindow?.Invoke();
        });
    }

    public void CloseWindow(bool isForce)
    {
        if (!_isOpen && !isForce) return;
        Finish();
        Slide(Direction(), Closed);
    }

    public void CloseWindowImmediately(bool isForce)
    {
        if (!_isOpen && !isForce) return;
        Finish();
        if (InitPos == null) _window!.Anchored.X += Direction() * Width;
        Closed();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        MoveTweener?.Kill();
    }

    private float Width
    {
        get
        {
            if (_windowMove!.Size.X <= 0) UiLayout.Now();
            return _windowMove.Size.X;
        }
    }

    private void Slide(int way, Action ended)
    {
        _isMove = true;
        MoveTweener = Tweens.PlaceX(_window!, _window!.Anchored.X + way * Width, _duration).OnComplete(ended);
    }

    private void Finish()
    {
        MoveTweener?.Complete();
        MoveTweener?.Kill();
    }

    private void Closed()
    {
        (_isOpen, _isMove) = (false, false);
        if (InitPos is { } place) _window!.Anchored = place;
        if (IsHide) Object.SetActive(false);
        closeWindow?.Invoke();
    }
}
