using Haulvane.Engine;

namespace Haulvane.Game.UI;

public sealed partial class UIBlackout
{
    /// <summary>On the curtain, for long journeys: something that moves, and where they lead.</summary>
    public UiGroup? _journey;
    public UiLabel? _journeyText;

    private bool _isUseObscure;
    private Tween? _teleportObscureTweener;

    /// <summary>Tells the player something once the curtain is up; the toasts hook in here.</summary>
    public static Action<string> ShowMessage { get; set; } = _ => { };

    /// <summary>The truck is being moved where nobody sees it.</summary>
    public static bool IsCurtainDown => _instance.Exists() && _instance!._isUseObscure;

    /// <summary>Lets the curtain down, then does what nobody shall see.</summary>
    public void SetTeleportObscure(Action afterObscure, string message)
    {
        // One that is still rising from the last time would take this one away.
        if (!_isUseObscure) _teleportObscureTweener?.Kill();
        (_obscureMessage, _isUseObscure) = (message, true);
        if (_journeyText != null) _journeyText.Text = message;
        Draw(0, 1, afterObscure);
    }

    /// <summary>Lifts it, if it is down or on its way.</summary>
    public void RemoveTeleportObscure()
    {
        if (!_isUseObscure) return;
        _isUseObscure = false;
        _teleportObscureTweener?.Complete();
        Draw(1, 0, () =>
        {
            _obscure?.Object.SetActive(false);
            if (_obscureMessage.Length > 0) ShowMessage(_obscureMessage);
            _obscureMessage = "";
        });
    }

    private void Draw(float from, float to, Action afterwards)
    {
        if (_obscure == null) { afterwards(); return; }
        if (_blackoutCanvas != null) _blackoutCanvas.SortingOrder = _obscureSortingOrder;
        SetCurtain(from);
        _obscure.Object.SetActive(true);
        _teleportObscureTweener = Tweens.To(() => _obscure.Color.A, SetCurtain, to, _obscureSpeed).BindTo(_obscure).Unscaled().OnComplete(afterwards);
    }

    private void SetCurtain(float opacity)
    {
        _obscure!.Color = Rgba.Black with { A = opacity };
        if (_journey != null) _journey.Opacity = opacity;
    }
}
