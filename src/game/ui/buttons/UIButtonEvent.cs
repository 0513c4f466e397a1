using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A button whose caption and only action are set by the running game.</summary>
public sealed class UIButtonEvent : Component
{
    public UiButton? _btn;
    public UiLabel? _textOnBtn;

    public void SetAction(Action action)
    {
        _btn?.RemoveAllClicks();
        _btn?.OnClick(action);
    }

    public void SetText(string text) { if (_textOnBtn != null) _textOnBtn.Text = text; }
}
