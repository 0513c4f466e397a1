/*
 * Moves a content rectangle behind a view and ties a scroll bar to it. Dragging, the wheel, the
 * Position setter and the easing back from past an end each measure where the content stands and
 * shift it by a difference, so the position is derived from the content's own place. Once a frame,
 * content that isn't being dragged eases back into range, and a changed position is reported. The
 * bar places its handle from Position and the seen share, and sets Position when pressed or
 * dragged.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A window onto larger content. Position 0..1 on both axes, from the lower left; dragging pulls past the ends by half.</summary>
public sealed class UiScroll : Component, IPointerTarget
{
    private const float ReturnSeconds = 0.2f, WheelUnits = 72;

    public UiRect? Content, View;
    public bool Horizontal, Vertical = true;
    [NotScene] public Action<Vector2>? Changed;
    [NotScene] public Action? DragStarted, DragEnded;

    private Vector2 told, dragFrom, contentFrom, returnFrom;
    /// <summary>
    /// Share of the way back that has run; 1 means that no return is under way.
    /// </summary>
    private float returned = 1;

    public bool IsDragging { get; private set; }

    /// <summary>Held in range when set. Content that fits is at its upper left end.</summary>
    public Vector2 Position
    {
        get
        {
            var (range, at) = Measure();
            return new Vector2(range.X > 0 ? Math.Clamp(at.X / range.X, 0, 1) : 0, range.Y > 0 ? Math.Clamp(at.Y / range.Y, 0, 1) : 1);
        }
        set
        {
            UiLayout.Now();
            var (range, at) = Measure();
            returned = 1;
            // Shifting lowers At by the same amount, so At minus the goal lands on the goal.
            // Without content or view both are zero, and Shift ends before it touches Content.
            Shift(at - Vector2.Clamp(value, Vector2.Zero, Vector2.One) * range);
            Tell();
        }
    }

    /// <summary>Share of the content that is seen, for the length of a scroll bar.</summary>
    public Vector2 SeenShare => Content == null || View == null ? Vector2.One : Vector2.Min(Vector2.One, View.Size / Vector2.Max(Vector2.One, Content.Size));

    /// <summary>Lets go, wherever the pointer is.</summary>
    public void StopDrag() => UiPointers.StopDrag(Object);

    protected internal override void OnDisable() => IsDragging = false;

    protected internal override void OnFrame()
    {
        if (Content == null || View == null) return;
        if (!IsDragging) Return();
        Tell();
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind is PointerKind.DragBegin or PointerKind.Drag or PointerKind.DragEnd or PointerKind.Wheel;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (Content == null || View == null) return;
        switch (kind)
        {
            case PointerKind.DragBegin:
                (IsDragging, returned) = (true, 1);
                (dragFrom, contentFrom) = (View.FromScreen(e.PressPosition), Measure().At);
                Guard.Raise(DragStarted);
                break;
            case PointerKind.Drag when IsDragging:
                var (range, at) = Measure();
                // Counted from the start of the drag, so the halving doesn't add up from event to
                // event. From 280 in a range of 300, a pull of 60 asks for 340 and gets 320.
                Shift(at - Stretched(contentFrom - (View.FromScreen(e.Position) - dragFrom), range));
                break;
            case PointerKind.DragEnd when IsDragging:
                IsDragging = false;
                Guard.Raise(DragEnded);
                break;
            case PointerKind.Wheel:
                var (way, now) = Measure();
                var step = e.Wheel * WheelUnits;
                // With both axes on, the wheel moves only the vertical one.
                var goal = Vertical ? now with { Y = Math.Clamp(now.Y + step, 0, way.Y) } : now with { X = Math.Clamp(now.X - step, 0, way.X) };
                Shift(now - goal);
                break;
        }
    }

    /// <summary>How much of the content is hidden, and how much of that at the left and at the lower end.</summary>
    private (Vector2 Range, Vector2 At) Measure()
    {
        if (Content == null || View == null) return default;
        var corner = View.Transform.ToLocalPoint(Content.Transform.ToWorldPoint(new Vector3(Content.Rect.Min, 0)));
        var at = View.Rect.Min - new Vector2(corner.X, corner.Y);
        // Negative where the content is smaller: 60 high in a view of 100 gives -40. At the top
        // its At.Y is -40 too, which the correction below turns into 0.
        var range = Content.Size * new Vector2(Content.Transform.LocalScale.X, Content.Transform.LocalScale.Y) - View.Size;
        // What fits stands at the top.
        if (range.Y < 0) at.Y -= range.Y;
        return (Vector2.Max(Vector2.Zero, range), at);
    }

    private void Shift(Vector2 by)
    {
        if (!Horizontal) by.X = 0;
        if (!Vertical) by.Y = 0;
        if (by == Vector2.Zero) return;
        Content!.Anchored += by;
        // Measure works from the transforms, so the place is moved here as well as in Anchored.
        Content.Transform.LocalPosition += new Vector3(by, 0);
    }

    private void Return()
    {
        var (range, at) = Measure();
        var beyond = at - Vector2.Clamp(at, Vector2.Zero, range);
        // Shift refuses a locked axis, so an offset there would keep the return running without
        // end.
        if (!Horizontal) beyond.X = 0;
        if (!Vertical) beyond.Y = 0;
        if (beyond.LengthSquared() < 0.0001f) { returned = 1; return; }
        if (returned >= 1) (returned, returnFrom) = (0, beyond);
        returned = MathF.Min(1, returned + Time.UnscaledDelta / ReturnSeconds);
        // Leaves the square of the remaining share: of 40 beyond the end, 10 are left at half
        // time.
        Shift(beyond - returnFrom * (1 - returned) * (1 - returned));
    }

    private static Vector2 Stretched(Vector2 at, Vector2 range) => (at + Vector2.Clamp(at, Vector2.Zero, range)) / 2;

    private void Tell()
    {
        var now = Position;
        if (now == told) return;
        // Stored before the listeners run, so one that sets the same Position again doesn't raise
        // Changed anew.
        told = now;
        Guard.Raise(Changed, now, this);
    }
}

/// <summary>Shows where a scroll view stands, and moves it.</summary>
public sealed class UiScrollBar : Component, IPointerTarget
{
    public UiScroll? Scroll;
    public UiRect? Handle;
    public bool Vertical = true;

    /// <summary>However long the list is, the handle can be seen and taken.</summary>
    public float LeastHandle = 32;
    private Vector2 grabbed;

    protected internal override void OnLate()
    {
        if (Scroll == null || Handle == null) return;
        var (seen, at) = (HandleShare(), Scroll.Position);
        // With a quarter seen, position 0.5 puts the handle from 0.375 to 0.625 of the bar.
        if (Vertical) (Handle.AnchorMin.Y, Handle.AnchorMax.Y) = (at.Y * (1 - seen.Y), at.Y * (1 - seen.Y) + seen.Y);
        else (Handle.AnchorMin.X, Handle.AnchorMax.X) = (at.X * (1 - seen.X), at.X * (1 - seen.X) + seen.X);
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind is PointerKind.Down or PointerKind.DragBegin or PointerKind.Drag;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (Scroll == null || !UiNode.IsUsable(this) || kind is not (PointerKind.Down or PointerKind.Drag)) return;
        var own = Get<UiRect>()!;
        var share = (own.FromScreen(e.Position) - own.Rect.Min) / Vector2.Max(Vector2.One, own.Size);
        var (seen, at) = (HandleShare(), Scroll.Position);
        if (kind == PointerKind.Down)
        {
            var inHandle = share - at * (Vector2.One - seen);
            var (offset, length) = Vertical ? (inHandle.Y, seen.Y) : (inHandle.X, seen.X);
            // A press on the handle keeps its grip and moves nothing; one beside it brings the
            // handle's middle to the pointer.
            grabbed = offset >= 0 && offset <= length ? inHandle : seen / 2;
        }
        // The lower limit avoids dividing by zero when the handle fills the bar; the Position
        // setter clamps the result.
        var goal = (share - grabbed) / Vector2.Max(new Vector2(1e-4f), Vector2.One - seen);
        Scroll.Position = Vertical ? at with { Y = goal.Y } : at with { X = goal.X };
    }
    /// <summary>
    /// Drawing and pressing share this length, so the grip matches the handle shown. On a bar of
    /// 200, a least handle of 32 gives at least 0.16.
    /// </summary>
    private Vector2 HandleShare() => Vector2.Min(Vector2.One, Vector2.Max(Scroll!.SeenShare, new Vector2(LeastHandle) / Vector2.Max(Vector2.One, Get<UiRect>()!.Size)));
}
