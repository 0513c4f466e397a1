/*
 * Keeps a queue of messages and shows its first entry for HIDE_DELAY seconds, then removes it and
 * calls ShowAllMessages again, until the queue is empty and the line fades out. The timer sits in
 * _disposable, so setting that to null stops the round without emptying the queue. While paused,
 * messages are still taken in, but their round starts only with ContinueAllStandartMessages.
 */
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The line at the upper edge that shows one message after the other. The world may stand still meanwhile.</summary>
public sealed class UITextNotifyWindow : BaseShowable
{
    public const float HIDE_DELAY = 1.5f, FADE_TIME = 1;

    public UiImage? _image;
    public UiLabel? _text;

    /// <summary>The first one is on the screen.</summary>
    private readonly List<string> messages = [];
    private readonly SerialDisposable _disposable = new();
    private Tween? _imageFadeTweener, _textFadeTweener;

    public bool isShowMessage { get; private set; }

    /// <summary>Messages wait.</summary>
    [field: NotScene] public bool isPaused { get; set; }

    public int MessagesCount => messages.Count;

    public void AddNewMessage(string message)
    {
        messages.Add(message);
        // If one is showing, its timer comes to this message by itself; another round would start
        // the first one's time anew.
        if (!isShowMessage) ShowAllMessages();
    }

    /// <summary>Takes the place of the one that is on the screen.</summary>
    public void AddNewImmediateMessage(string message)
    {
        isShowMessage = false;
        _disposable.Disposable = null;
        // With A and B in the queue, X makes it X, B: A is lost and B still follows. In a pause X
        // waits in front.
        if (messages.Count == 0) messages.Add(message); else messages[0] = message;
        if (isPaused) return;
        StopFading();
        ShowAllMessages();
    }

    public void ShowAllMessages()
    {
        if (isPaused) return;
        isShowMessage = true;
        if (messages.Count == 0) { HideWithAnimation(); return; }
        Show();
        SetText(messages[0]);
        _disposable.Disposable = Clocks.Unscaled.After(HIDE_DELAY, () =>
        {
            messages.RemoveAt(0);
            ShowAllMessages();
        });
    }

    public void HideWithAnimation()
    {
        isShowMessage = false;
        KillFades();
        if (_image != null) _imageFadeTweener = Tweens.Fade(_image, 0, FADE_TIME);
        if (_text != null) _textFadeTweener = Tweens.Fade(_text, 0, FADE_TIME).OnComplete(Hide);
    }

    /// <summary>
    /// A message cut off here stays first in the queue and later gets its full time again. Hiding
    /// the line is up to the caller.
    /// </summary>
    public void PauseAllStandartMessages()
    {
        (isShowMessage, isPaused) = (false, true);
        _disposable.Disposable = null;
    }

    public void ContinueAllStandartMessages()
    {
        isPaused = false;
        ShowAllMessages();
    }

    public void StopFading()
    {
        // A fade still running would go on lowering the opacity set below.
        KillFades();
        _image?.SetFade(1);
        _text?.SetFade(1);
    }

    public void SetText(string text) { if (_text != null) _text.Text = text; }

    public override void BeforeShow() => StopFading();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _disposable.Dispose();
    }

    private void KillFades()
    {
        _imageFadeTweener?.Kill();
        _textFadeTweener?.Kill();
    }
}
