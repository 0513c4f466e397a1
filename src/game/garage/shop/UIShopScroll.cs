/*
 * Moves a list sideways in two ways: steadily from Move until StopScroll, and by a short tween in
 * Reveal. Both write Position.X, a share from 0 to 1 of the hidden length, so each calls
 * StopScroll before it starts.
 */
using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>Moves a list along for as long as an arrow is held.</summary>
public sealed class UIShopScroll : Component
{
    private const float StepsASecond = 30, ViewsInStep = 0.025f, Margin = 24, RevealSeconds = 0.3f;

    public enum MoveDirection { Left = 0, Right = 1 }

    public UiScroll? scrollRect;

    /// <summary>Hidden while the whole list is seen.</summary>
    public SceneObject? arrows;
    private readonly SerialDisposable moveDisposable = new();
    private Tween? revealing;

    public void MoveLeft() => Move(MoveDirection.Left);

    public void MoveRight() => Move(MoveDirection.Right);

    public void StopScroll()
    {
        moveDisposable.Disposable = null;
        revealing?.Kill();
    }

    /// <summary>Moves just as far as that entry needs to be seen whole.</summary>
    public void Reveal(Component slot)
    {
        // The entries may have just been filled in, and the sizes read below must be the new ones.
        UiLayout.Now();
        var (own, content) = (slot.Get<UiRect>()!, scrollRect!.Content!);
        float seen = scrollRect.View!.Size.X, hidden = content.Size.X - seen;
        if (hidden <= 0) return;
        var left = own.Transform.LocalPosition.X + own.Rect.X - content.Rect.X;
        // With a view of 400 and a content of 1000, 600 are hidden. An entry 200 wide at 700
        // allows offsets from 524 to 676: from 0 the list goes to 524, from 600 it stays. The
        // entry with a margin on both sides must fit the view, or Math.Clamp throws.
        float from = scrollRect.Position.X * hidden, to = Math.Clamp(Math.Clamp(from, left + own.Size.X + Margin - seen, left - Margin), 0, hidden);
        StopScroll();
        if (MathF.Abs(to - from) > 1) revealing = Tweens.To(() => scrollRect.Position.X, x => scrollRect.Position = new Vector2(x, scrollRect.Position.Y), to / hidden, RevealSeconds).Unscaled().BindTo(this);
    }

    protected override void OnFrame()
    {
        var isLong = scrollRect!.SeenShare.X < 0.999f;
        if (arrows != null && arrows.ActiveSelf != isLong) arrows.SetActive(isLong);
    }

    protected override void OnDisable() => StopScroll();

    private void Move(MoveDirection direction)
    {
        StopScroll();
        moveDisposable.Disposable = Observable.EveryUpdate().Subscribe(_ =>
        {
            // That is 0.75 of a view a second in content widths: with a quarter seen, the share
            // grows by 0.1875 a second.
            var step = scrollRect!.SeenShare.X * ViewsInStep * StepsASecond * Time.UnscaledDelta;
            var to = scrollRect.Position.X + (direction == MoveDirection.Right ? step : -step);
            // This ends the subscription but not the present call, so the last position is still
            // written below.
            if (to is <= 0 or >= 1) StopScroll();
            scrollRect.Position = new Vector2(to, scrollRect.Position.Y);
        });
    }
}
