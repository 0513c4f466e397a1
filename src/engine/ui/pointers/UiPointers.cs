/*
 * Turns the mouse's state into pointer events once a frame. Run finds the hit object, then handles
 * hovering, press, movement, release and wheel in that order. Find picks the nearest object
 * upwards that takes a kind of event, and Tell hands it the one shared report. What was found at
 * the press is kept in static fields until the release, so a drag goes on wherever the pointer is.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// The one event system of the process. Each frame it finds what lies under the pointer and tells the nearest element upwards that handles the event.
/// </summary>
internal static class UiPointers
{
    private const float DragPixels = 10;
    /// <summary>
    /// Reused for all events: a handler that keeps it will see its values change, so it should copy
    /// what it needs.
    /// </summary>
    private static readonly PointerEvent report = new();
    private static SceneObject? hovered, pressed, clickable, dragged;
    private static bool isDown, isDragging;
    private static Vector2 last;

    /// <summary>What was pressed last: it keeps the keyboard.</summary>
    public static SceneObject? Selected { get; private set; }

    public static void Run()
    {
        var place = Input.MousePosition;
        var hit = Input.Enabled ? UiHits.At(place) : null;
        (report.Position, report.Movement, report.Wheel) = (place, place - last, Input.Wheel);
        last = place;
        Hover(hit);
        if (Input.MousePressed(0))
        {
            // Up and down again within one frame.
            if (isDown) Release(hit);
            Press(hit, place);
        }
        if (isDown && report.Movement != Vector2.Zero) Move(place);
        // Not an else of the press, so a press and release within one frame still make a click.
        // With input switched off the hit is null, so the release gives Up but no click.
        if (isDown && !Input.MouseHeld(0)) Release(Input.Enabled ? hit : null);
        if (report.Wheel != 0) Tell(Find(hit, PointerKind.Wheel), PointerKind.Wheel);
    }

    /// <summary>
    /// Forgets everything silently: no Exit, Up or DragEnd is sent.
    /// </summary>
    public static void Reset()
    {
        (hovered, pressed, clickable, dragged, Selected) = (null, null, null, null, null);
        (isDown, isDragging, last) = (false, false, default);
    }

    public static void Select(SceneObject? o) => Selected = o;

    /// <summary>Lets go of the element that is being dragged.</summary>
    public static void StopDrag(SceneObject o)
    {
        // The button still counts as down, but with dragged cleared the same press cannot start
        // another drag.
        if (isDragging && dragged == o) EndDrag();
    }

    private static void Hover(SceneObject? hit)
    {
        var now = Find(hit, PointerKind.Enter);
        if (now == hovered) return;
        Tell(hovered, PointerKind.Exit);
        // Set between the two events, so hovered is already right when Enter is handled.
        hovered = now;
        Tell(now, PointerKind.Enter);
    }

    private static void Press(SceneObject? hit, Vector2 place)
    {
        (isDown, isDragging, report.PressPosition) = (true, false, place);
        // Three separate searches: for a button in a scrolling list, the button may take press and
        // click while the list takes the drag.
        pressed = Find(hit, PointerKind.Down);
        clickable = Find(hit, PointerKind.Click);
        dragged = Find(hit, PointerKind.Drag);
        Selected = clickable ?? pressed;
        Tell(pressed, PointerKind.Down);
    }

    private static void Move(Vector2 place)
    {
        if (!isDragging)
        {
            // Below 10 pixels from the press nothing is sent, so a slightly shaky click stays a
            // click.
            if (dragged == null || Vector2.Distance(place, report.PressPosition) < DragPixels) return;
            isDragging = true;
            // Whoever only took the press has lost it to the drag.
            if (pressed != dragged) { Tell(pressed, PointerKind.Up); pressed = null; }
            clickable = null;
            Tell(dragged, PointerKind.DragBegin);
        }
        // Asked again because a DragBegin handler may have called StopDrag.
        if (isDragging) Tell(dragged, PointerKind.Drag);
    }

    private static void Release(SceneObject? hit)
    {
        isDown = false;
        // Copied and cleared before anyone is told, so handlers already find the press finished.
        var (up, click) = (pressed, clickable);
        (pressed, clickable) = (null, null);
        Tell(up, PointerKind.Up);
        // The objects hit may differ, as long as both lead up to the same click target.
        if (click != null && hit != null && Find(hit, PointerKind.Click) == click) Tell(click, PointerKind.Click);
        if (isDragging) EndDrag();
        dragged = null;
    }

    private static void EndDrag()
    {
        // Cleared before DragEnd is sent, so a handler that calls StopDrag does not end the drag
        // twice.
        isDragging = false;
        var o = dragged;
        dragged = null;
        Tell(o, PointerKind.DragEnd);
    }

    private static SceneObject? Find(SceneObject? from, PointerKind kind)
    {
        for (var t = from?.Transform; t != null; t = t.Parent)
        {
            var components = t.Object.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is IPointerTarget target && components[i].IsRunning && target.Takes(kind)) return t.Object;
        }
        return null;
    }

    private static void Tell(SceneObject? o, PointerKind kind)
    {
        // The object may have been destroyed since it was noted, for example between press and
        // release.
        if (!Objects.Exists(o)) return;
        // Handlers may add and remove components.
        for (var i = 0; i < o!.Components.Count; i++)
        {
            if (o.Components[i] is not IPointerTarget target || !o.Components[i].IsRunning) continue;
            // One failing handler is logged and must not keep the other components, or the rest of
            // the frame's events, from their turn.
            try { target.Tell(kind, report); }
            catch (Exception e) { PlatformLog.Exception(e, o.Name); }
        }
    }
}
