using Haulvane.Engine;

namespace Haulvane.Game.UI;

public interface IShowable
{
    void BeforeShow();
    void Show();
    void BeforeHide();
    void Hide();
}

/// <summary>A screen on an object of its own: shown by activating it, hidden by deactivating it.</summary>
public abstract class AbstractShowable : Component, IShowable
{
    public delegate void ButtonClick();

    /// <summary>From the end of Show to the end of Hide.</summary>
    public bool IsShown { get; private set; }

    public abstract void BeforeShow();
    public abstract void BeforeHide();

    public void Show()
    {
        BeforeShow();
        if (this.Exists() && Object.Exists()) Object.SetActive(true);
        IsShown = true;
    }

    public void Hide()
    {
        BeforeHide();
        if (this.Exists() && Object.Exists()) Object.SetActive(false);
        IsShown = false;
    }

    /// <summary>A destroyed window leaves the stack.</summary>
    protected override void OnDestroy() => Hide();
}

/// <summary>A screen outside the window stack.</summary>
public abstract class BaseShowable : AbstractShowable
{
    public override void BeforeShow() { }
    public override void BeforeHide() { }
}

/// <summary>A full window on the stack.</summary>
public abstract class ManagedShowable : AbstractShowable
{
    public CurrentWindow.WindowType Type;

    /// <summary>Covered by another window, it stays on the stack, switched off, instead of being closed.</summary>
    public bool IsStack;

    /// <summary>Asks for the dim behind it and takes part in the covering rules.</summary>
    public bool IsUseBlackout;
    public UiCanvas? _canvas;
    private int _canvasSortingOrder;

    public UiCanvas? Canvas => _canvas;

    /// <summary>Extensions call it last.</summary>
    public override void BeforeShow()
    {
        // Shown again while it is raised above the dim, it must not remember that as its own order.
        if (IsShown) SetCanvasOrderDefault();
        if (_canvas != null) _canvasSortingOrder = _canvas.SortingOrder;
        CurrentWindow.OpenWindow(this);
    }

    /// <summary>Extensions call it first.</summary>
    public override void BeforeHide()
    {
        if (IsShown) CurrentWindow.CloseWindow(this);
    }

    public virtual void SetCanvasOrder(int order) => _canvas!.SortingOrder = order;

    public virtual void SetCanvasOrderDefault()
    {
        if (_canvas.Exists()) _canvas!.SortingOrder = _canvasSortingOrder;
    }

    /// <summary>Puts a covered window away, or brings a stacking one back.</summary>
    public void SetWindowBackState(bool value)
    {
        if (!this.Exists() || !IsUseBlackout) return;
        if (IsStack) Object.SetActive(value);
        else if (!value) Hide();
    }
}
