using Haulvane.Engine;
using R3;

namespace Haulvane.Game.UI;

/// <summary>A panel that comes in from an edge, a little too far, and settles.</summary>
public sealed class UIPanelMove : Component
{
    public enum Direction { Bottom = 0, Top = 1, Right = 2, Left = 3 }

    public Direction _direction;

    /// <summary>Coordinates on the panel's way: at rest, at the farthest, and behind the edge.</summary>
    private float final, jump, start, size;
    private UiRect? _window;
    private Tween? _moveTweener;
    private IDisposable? measuring;

    /// <summary>It has come in, or it has left.</summary>
    public event Action? openWindow, closeWindow;

    public bool IsInit { get; private set; }
    public bool isShow { get; private set; }

    private bool IsSideways => _direction is Direction.Right or Direction.Left;

    private int directionCoefficent => _direction is Direction.Top or Direction.Right ? 1 : -1;

    private float Place
    {
        get => IsSideways ? _window!.Anchored.X : _window!.Anchored.Y;
        set { if (IsSideways) _window!.Anchored.X = value; else _window!.Anchored.Y = value; }
    }

    public void Show()
    {
        if (!IsInit) { MeasureFirst(Show); return; }
        if (isShow) return;
        isShow = true;
        Object.SetActive(true);
        _moveTweener?.Kill();
        Place = start;
        _moveTweener = Tweens.Sequence().Append(To(jump, 0.3f)).Append(To(final, 0.3f)).Unscaled().BindTo(this).OnComplete(() => openWindow?.Invoke());
    }

    public void Hide()
    {
        if (!IsInit) { MeasureFirst(Hide); return; }
        _moveTweener?.Kill();
        var here = Place;
        isShow = false;
        _moveTweener = To(here + size * directionCoefficent, 0.5f).BindTo(this).OnComplete(() =>
        {
            Object.SetActive(false);
            Place = here;
            closeWindow?.Invoke();
        });
    }

    /// <summary>Counts as hidden from now on: the next Show brings it in again.</summary>
    public void SetHide() => isShow = false;

    /// <summary>Counts as there: the next Show leaves it in its place.</summary>
    public void SetShow() => isShow = true;

    protected override void OnDestroy() => measuring?.Dispose();

    /// <summary>In the next frame its content is there and has a size.</summary>
    private void MeasureFirst(Action then)
    {
        measuring?.Dispose();
        measuring = Observable.TimerFrame(1).Subscribe(_ =>
        {
            Measure();
            then();
        });
    }

    private void Measure()
    {
        if (IsInit) return;
        _window = Get<UiRect>()!;
        var wasActive = Object.ActiveSelf;
        Object.SetActive(true);
        UiLayout.Now();
        Object.SetActive(wasActive);
        size = IsSideways ? _window.Size.X : _window.Size.Y;
        var way = size * directionCoefficent;
        (final, IsInit) = (Place, true);
        (jump, start) = (final - way / 10, final + way);
    }

    private Tween To(float goal, float seconds) => IsSideways ? Tweens.PlaceX(_window!, goal, seconds) : Tweens.PlaceY(_window!, goal, seconds);
}
