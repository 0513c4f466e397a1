using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.UI;

/// <summary>A short notice that something does not exist yet. It leaves by itself or at the next press.</summary>
public sealed class UIInTheDevelopment : UIWindow
{
    private const float Blink = 0.1f;

    public UiLabel? _message;

    /// <summary>Seconds.</summary>
    public float Stay = 3;

    private readonly SerialDisposable _disposableStart = new(), _disposableShow = new(), _disposableClick = new();

    public void Show(string featureName) => ShowText(Localization.Join($"{featureName} {Localization.GetText("indevelopment")}"));

    public void ShowText(string text)
    {
        if (_message != null) _message.Text = text;
        Show();
    }

    /// <summary>A second notice blinks, so that one sees that it is another.</summary>
    public override void Show()
    {
        if (!Object.ActiveSelf) { Appear(); return; }
        Hide();
        _disposableStart.Disposable = Clocks.Unscaled.After(Blink, Appear);
    }

    public override void Hide()
    {
        _disposableShow.Disposable = _disposableClick.Disposable = null;
        base.Hide();
    }

    protected override void OnDestroy()
    {
        _disposableStart.Dispose();
        _disposableShow.Dispose();
        _disposableClick.Dispose();
    }

    private void Appear()
    {
        _disposableStart.Disposable = null;
        base.Show();
        _disposableShow.Disposable = Clocks.Unscaled.After(Stay, Hide);
        _disposableClick.Disposable = Observable.EveryUpdate().Subscribe(_ => { if (Input.MousePressed(0)) Hide(); });
    }
}
