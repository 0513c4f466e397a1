using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>Gone as soon as the world is there.</summary>
public sealed class LoadingPanel : Component
{
    protected override void OnStart() => Events.instance.AddListener<EndLoadingEvent>(LoadingEnded);

    protected override void OnDestroy() => Events.instance.RemoveListener<EndLoadingEvent>(LoadingEnded);

    private void LoadingEnded(EndLoadingEvent e) => Object.SetActive(false);
}

public sealed class ExitButton : Component
{
    public void Exit() => Platform.Quit();
}

/// <summary>For a slider that slows the game down or speeds it up.</summary>
public sealed class TimeScaleSlider : Component
{
    public void SetTimeScale(float value) => Time.Scale = value;
}

/// <summary>A panel that slides in and out at the side of the screen.</summary>
public sealed class UIChat : Component
{
    private const float ReferenceWidth = 800;

    public UiRect? ChatWindow;
    private bool _isOpen, _isMove;

    public void MoveChatWindow()
    {
        if (_isMove || ChatWindow == null) return;
        (_isMove, _isOpen) = (true, !_isOpen);
        var way = ChatWindow.SizeDelta.X * Screen.Width / ReferenceWidth;
        var place = ChatWindow.Transform.Position;
        Tweens.Move(ChatWindow.Transform, place with { X = place.X + (_isOpen ? way : -way) }, 1).OnComplete(() => _isMove = false);
    }
}
