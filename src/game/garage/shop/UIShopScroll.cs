using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>Moves a list along for as long as an arrow is held.</summary>
public sealed class UIShopScroll : Component
{
    private const float StepsASecond = 30, ViewsInStep = 0.025f;

    public enum MoveDirection { Left = 0, Right = 1 }

    public UiScroll? scrollRect;

    /// <summary>Hidden while the whole list is seen.</summary>
    public SceneObject? arrows;
    private readonly SerialDisposable moveDisposable = new();

    public void MoveLeft() => Move(MoveDirection.Left);

    public void MoveRight() => Move(MoveDirection.Right);

    public void StopScroll() => moveDisposable.Disposable = null;

    protected override void OnFrame()
    {
        var isLong = scrollRect!.SeenShare.X < 0.999f;
        if (arrows != null && arrows.ActiveSelf != isLong) arrows.SetActive(isLong);
    }

    protected override void OnDisable() => StopScroll();

    private void Move(MoveDirection direction) => moveDisposable.Disposable = Observable.EveryUpdate().Subscribe(_ =>
    {
        var step = scrollRect!.SeenShare.X * ViewsInStep * StepsASecond * Time.UnscaledDelta;
        var to = scrollRect.Position.X + (direction == MoveDirection.Right ? step : -step);
        if (to is <= 0 or >= 1) StopScroll();
        scrollRect.Position = new Vector2(to, scrollRect.Position.Y);
    });
}
