/*
 * Finds out after each step which colliders entered or left a trigger, and tells the trigger's
 * components. Tell raises the step number, stamps every visitor still overlapping, and drops those
 * whose stamp is old. Notices are gathered first and raised last, so handlers do not run while
 * bodies and visitors are being walked. A trigger stands in occupied only while it has visitors;
 * Forget and Restore keep to that when a trigger goes or is rebuilt.
 */
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>A collider inside a trigger, and when it was last seen there.</summary>
internal record struct Visitor(Collider Collider, int Step);

/// <summary>Who is inside which trigger; told after each step.</summary>
internal static class TriggerBook
{
    private static readonly List<FixedSolid> occupied = [];
    private static readonly List<(Collider Trigger, Collider Other)> entered = [], left = [];
    private static int step;

    public static void Tell()
    {
        step++;
        foreach (var body in PhysicsWorld.Bodies)
            foreach (var solid in body.Solids) Look(solid);
        // Backwards, because DropLeavers may take the entry at this index out of the list.
        for (var i = occupied.Count - 1; i >= 0; i--) DropLeavers(i);
        Raise(left, static (c, other) => c.OnTriggerExit(other));
        Raise(entered, static (c, other) => c.OnTriggerEnter(other));
    }

    /// <summary>A trigger that goes tells nobody.</summary>
    public static void Forget(FixedSolid trigger)
    {
        if (trigger.Visitors is not { Count: > 0 }) return;
        occupied.Remove(trigger);
        trigger.Visitors = null;
    }

    /// <summary>The same trigger with another shape goes on with the same visitors.</summary>
    public static void Restore(FixedSolid trigger, List<Visitor>? visitors)
    {
        if (visitors is not { Count: > 0 }) return;
        trigger.Visitors = visitors;
        occupied.Add(trigger);
    }

    public static void Reset() => occupied.Clear();

    private static void Look(MovingSolid solid)
    {
        var near = Gathered.In(PhysicsWorld.Triggers, solid.WorldBoundingBox);
        for (var i = 0; i < near.Count; i++)
        {
            // A trigger does not notice the solids of the body that carries it.
            if (near[i] is not FixedSolid trigger || trigger.Carrier == solid.Owner) continue;
            if (!PhysicsWorld.Meets(solid.Collider.Object.Layer, trigger.Collider.Object.Layer)) continue;
            if (trigger.Overlaps(solid, solid.RigidBody.Orientation, solid.RigidBody.Position)) Note(trigger, solid.Collider);
        }
    }

    private static void Note(FixedSolid trigger, Collider other)
    {
        var visitors = trigger.Visitors ??= [];
        // Visitor is a struct, so the stamp must be written through a reference into the list; a
        // copy would lose it.
        foreach (ref var v in CollectionsMarshal.AsSpan(visitors))
            if (v.Collider == other) { v.Step = step; return; }
        // This must be asked before the visitor is added: an empty list means the trigger is not
        // in occupied yet.
        if (visitors.Count == 0) occupied.Add(trigger);
        visitors.Add(new Visitor(other, step));
        entered.Add((trigger.Collider, other));
    }

    private static void DropLeavers(int index)
    {
        var trigger = occupied[index];
        var visitors = trigger.Visitors!;
        for (var i = visitors.Count - 1; i >= 0; i--)
        {
            // A visitor stamped 7 when step is 8 was not met this time, so it has left.
            if (visitors[i].Step == step) continue;
            left.Add((trigger.Collider, visitors[i].Collider));
            visitors.RemoveAt(i);
        }
        if (visitors.Count == 0) occupied.RemoveAt(index);
    }

    private static void Raise(List<(Collider Trigger, Collider Other)> notices, Action<Component, Collider> call)
    {
        for (var n = 0; n < notices.Count; n++)
        {
            var (trigger, other) = notices[n];
            var components = trigger.Object.Components;
            for (var i = 0; i < components.Count; i++)
            {
                // An earlier notice may have ended the trigger.
                if (trigger.Solid == null) break;
                if (!components[i].IsRunning) continue;
                // A handler that throws is logged, and the remaining components and notices still
                // get their turn.
                try { call(components[i], other); }
                catch (Exception e) { PlatformLog.Exception(e, trigger.Name); }
            }
        }
        notices.Clear();
    }
}
