/*
 * Keeps the solver in line with the scene. Bodies and colliders register through Add and Remove,
 * and their later moves are only queued by Moved until Settle applies them, which must happen
 * before a question or a step reads a tree. Attach chooses whether a collider becomes a moving
 * solid of its body or a proxy in one of the two other trees, and Detach undoes that choice. Step
 * pushes, touches fixed solids, solves, writes the poses back and then tells contacts and
 * triggers. The static state is shared without locks, so calls belong on one thread.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Haulvane.Engine;

/// <summary>
/// The world behind <see cref="Physics"/>, <see cref="Body"/> and <see cref="Collider"/>. Moving solids live in the solver's own tree;
/// fixed ones and triggers in two trees of ours, where thousands cost nothing per step.
/// </summary>
internal static class PhysicsWorld
{
    private static readonly List<BodyState> bodies = [];
    private static readonly List<Collider> movedColliders = [];
    private static readonly List<BodyState> movedBodies = [];
    private static readonly List<Joint> joints = [];
    private static readonly List<SimpleWheel> wheels = [];
    /// <summary>
    /// Bit b of entry a says whether layers a and b meet. SetMeets writes both directions, so the
    /// order of the arguments to Meets does not matter.
    /// </summary>
    private static readonly int[] meetings = new int[32];
    /// <summary>
    /// True while poses are written from the solver to the objects. Without it these writes would
    /// come back through Moved and be taken for moves made by the game.
    /// </summary>
    private static bool showing;

    static PhysicsWorld()
    {
        Loop.StepsBegin += BeginSteps;
        Loop.Physics += Step;
        Loop.StepsEnd += EndSteps;
        Services.OnReset(Reset);
        Reset();
    }

    public static World World { get; private set; } = null!;
    public static DynamicTree Fixed { get; private set; } = null!;
    public static DynamicTree Triggers { get; private set; } = null!;
    public static List<BodyState> Bodies => bodies;

    public static bool Meets(int a, int b) => (meetings[a] & 1 << b) != 0;

    public static void SetMeets(int a, int b, bool meets)
    {
        // SetMeets(1, 3, false) clears bit 3 in entry 1 and bit 1 in entry 3.
        meetings[a] = meets ? meetings[a] | 1 << b : meetings[a] & ~(1 << b);
        meetings[b] = meets ? meetings[b] | 1 << a : meetings[b] & ~(1 << a);
    }

    /// <summary>
    /// State is set before Rehome, because OwnerOf finds only bodies that have one. Mass follows
    /// once the colliders below have become solids, and joints come last since they need the
    /// finished state.
    /// </summary>
    public static void Add(Body body)
    {
        if (body.State != null) return;
        var state = body.State = new BodyState(body, World.CreateRigidBody());
        body.Transform.Moved += body.OnMoved;
        bodies.Add(state);
        SortBodies();
        Rehome(body);
        state.ApplyMass();
        state.ApplyFreeze();
        state.ApplyKind();
        RefreshJoints();
    }

    public static void Remove(Body body)
    {
        if (body.State is not { } state) return;
        // Cleared first, so that OwnerOf passes this body over and joints let go of their
        // constraints while the rigid body is still in the world.
        body.State = null;
        body.Transform.Moved -= body.OnMoved;
        bodies.Remove(state);
        movedBodies.Remove(state);
        RefreshJoints();
        // With no solid left, the Reshape in Rehome detaches nothing from the rigid body that is
        // gone and attaches the collider to an outer body or as a fixed solid.
        foreach (var s in state.Solids) s.Collider.Solid = null;
        World.Remove(state.Rigid);
        if (body.Object.Active && !body.Object.Doomed) Rehome(body);
    }

    public static void Add(Collider c)
    {
        if (c.Solid != null) return;
        Attach(c, OwnerOf(c));
        c.Transform.Moved += c.OnMoved;
    }

    public static void Remove(Collider c)
    {
        c.Transform.Moved -= c.OnMoved;
        // Taken off the queue too, or the next Settle would attach the removed collider again.
        if (c.IsMoved) { c.IsMoved = false; movedColliders.Remove(c); }
        Detach(c);
    }

    /// <summary>Its shape is another one; whoever was inside a trigger is not told twice.</summary>
    public static void Reshape(Collider c)
    {
        // Read before Detach, which makes the trigger book forget this solid.
        var visitors = (c.Solid as FixedSolid)?.Visitors;
        Detach(c);
        Attach(c, OwnerOf(c));
        if (c.IsTrigger && c.Solid is FixedSolid trigger) TriggerBook.Restore(trigger, visitors);
    }

    public static void Moved(Collider c)
    {
        // Moving solids keep their seat when their body is shown, so they are skipped then. Fixed
        // solids and carried triggers must follow and are still queued.
        if (c.IsMoved || showing && c.Solid is MovingSolid) return;
        c.IsMoved = true;
        movedColliders.Add(c);
    }

    public static void Moved(BodyState body)
    {
        if (body.IsMoved || showing) return;
        body.IsMoved = true;
        movedBodies.Add(body);
    }

    public static void Add(Joint joint) { joints.Add(joint); joint.Refresh(); }

    public static void Remove(Joint joint) { joints.Remove(joint); joint.Refresh(); }

    public static void Add(SimpleWheel wheel) => wheels.Add(wheel);

    public static void Remove(SimpleWheel wheel) => wheels.Remove(wheel);

    /// <summary>Brings in everything that was moved since the last question or step.</summary>
    public static void Settle()
    {
        // Bodies take their poses before colliders are placed. The loops count by index, so
        // entries added while they run are handled too, where a foreach would throw.
        if (movedBodies.Count > 0)
        {
            for (var i = 0; i < movedBodies.Count; i++) movedBodies[i].TakeObjectPose();
            movedBodies.Clear();
            SortBodies();
        }
        for (var i = 0; i < movedColliders.Count; i++) Settle(movedColliders[i]);
        movedColliders.Clear();
    }

    private static void BeginSteps()
    {
        // Takes in the game's own moves before ShowStepped writes over the transforms.
        Settle();
        showing = true;
        foreach (var b in bodies) b.ShowStepped();
        showing = false;
    }

    private static void EndSteps()
    {
        if (bodies.Count == 0) return;
        Settle();
        showing = true;
        foreach (var b in bodies) b.Draw(Time.StepShare);
        showing = false;
    }

    private static void Step()
    {
        // Wheels and joints push before the solver runs, and fixed solids must have touched by
        // then, since the solver's tree does not hold them.
        Settle();
        foreach (var b in bodies) b.BeforeStep();
        SimpleWheels.Step(wheels, Time.FixedStep);
        foreach (var j in joints) j.BeforeStep(Time.FixedStep);
        using (FrameProfile.In(FramePart.Physics, "touch")) foreach (var b in bodies) TouchFixed(b);
        using (FrameProfile.In(FramePart.Physics, "solver")) World.Step(Time.FixedStep, false);
        showing = true;
        foreach (var b in bodies)
        {
            b.AfterStep();
            b.ShowStepped();
        }
        showing = false;
        using (FrameProfile.In(FramePart.Physics, "contacts")) ContactBook.Tell();
        // Callbacks may have moved things, and triggers carried by bodies were queued while
        // showing. Both must be in place before triggers are compared.
        Settle();
        using (FrameProfile.In(FramePart.Physics, "triggers")) TriggerBook.Tell();
    }

    /// <summary>
    /// Stands in for the solver's broad phase against fixed solids, so the layers are checked here
    /// and not by the Meetings filter. Sleeping and kinematic bodies are skipped.
    /// </summary>
    private static void TouchFixed(BodyState body)
    {
        if (!body.Rigid.IsActive || body.Body.Kinematic) return;
        foreach (var solid in body.Solids)
        {
            var near = Gathered.In(Fixed, solid.WorldBoundingBox);
            for (var i = 0; i < near.Count; i++)
                if (near[i] is FixedSolid other && Meets(solid.Collider.Object.Layer, other.Collider.Object.Layer)) other.Touch(World, solid);
        }
    }

    private static BodyState? OwnerOf(Collider c)
    {
        // Starts at the collider's own object and takes the nearest body with a state; one without
        // is passed over in favour of a body further out.
        for (var t = c.Transform; t != null; t = t.Parent)
            if (t.Object.Get<Body>() is { State: { } state }) return state;
        return null;
    }

    private static void Attach(Collider c, BodyState? owner)
    {
        // A trigger below a body still becomes a fixed solid, with the body as its carrier. If no
        // shape can be made, Solid stays null and a later move tries again.
        if (owner != null && !c.IsTrigger)
        {
            if (c.FormAt(c.Transform.Scale) is not { } form) return;
            var solid = new MovingSolid(c, owner);
            solid.Set(form, SeatOf(c.Transform, owner), owner.CenterOfMass);
            owner.Solids.Add(solid);
            // Preserve keeps the solver from working out the mass by itself; ApplyMass does it
            // after each change of solids.
            owner.Rigid.AddShape(solid, MassInertiaUpdateMode.Preserve);
            owner.ApplyMass();
            c.Solid = solid;
            return;
        }
        if (c.MakeFixed(c.Transform.Scale) is not { } place) return;
        place.IsTrigger = c.IsTrigger;
        place.Carrier = owner;
        // Placed before it enters the tree, which files it by its bounds.
        place.Place(c.Transform.Pose);
        TreeOf(place).AddProxy(place, false);
        c.Solid = place;
    }

    private static void Detach(Collider c)
    {
        switch (c.Solid)
        {
            case MovingSolid moving:
                moving.Owner.Solids.Remove(moving);
                moving.Owner.Rigid.RemoveShape(moving, MassInertiaUpdateMode.Preserve);
                moving.Owner.ApplyMass();
                break;
            case FixedSolid place:
                TriggerBook.Forget(place);
                TreeOf(place).RemoveProxy(place);
                place.Release(World);
                break;
        }
        c.Solid = null;
    }

    /// <summary>
    /// Asks the solid and not its collider, whose IsTrigger may have changed since; so a solid is
    /// removed from the tree it was put in.
    /// </summary>
    private static DynamicTree TreeOf(FixedSolid place) => place.IsTrigger ? Triggers : Fixed;

    private static void Settle(Collider c)
    {
        c.IsMoved = false;
        var owner = OwnerOf(c);
        // A fixed solid is merely shifted while carrier, kind and scale stay the same. A moving
        // one gets a new seat within the same body. Any other change, such as a fixed box put
        // below a body, builds the solid anew.
        if (c.Solid is FixedSolid place && place.Carrier == owner && (owner == null || c.IsTrigger) && c.ScaleSeen == c.Transform.Scale)
        {
            place.Place(c.Transform.Pose);
            TreeOf(place).Update(place);
            place.Release(World);
        }
        else if (c.Solid is MovingSolid moving && moving.Owner == owner)
        {
            if (!moving.Set(c.FormAt(c.Transform.Scale)!, SeatOf(c.Transform, owner), owner.CenterOfMass)) return;
            owner.ApplyMass();
            World.DynamicTree.Update(moving);
        }
        else Reshape(c);
    }

    /// <summary>From local poses alone, so that it is the same number wherever the body stands.</summary>
    public static Pose SeatOf(Transform part, BodyState owner)
    {
        // Climbs from the part to the body, whose own position and turn are left out. A part at
        // (1, 0, 0) below a parent at (0, 1, 0) with scale 2 and no turn gives (2, 1, 0), then
        // times the body's scale. The body must be the part itself or above it, or the climb runs
        // past the root.
        var (place, turn) = (Vector3.Zero, Quaternion.Identity);
        for (var t = part; t != owner.Body.Transform; t = t.Parent!)
        {
            place = t.LocalPosition + Vector3.Transform(place * t.LocalScale, t.LocalRotation);
            turn = t.LocalRotation * turn;
        }
        return new Pose(place * owner.Body.Transform.Scale, Quaternion.Normalize(turn));
    }

    /// <summary>Solids below a body that came or went belong to another one now.</summary>
    private static void Rehome(Body body)
    {
        foreach (var c in body.Object.AllInChildren<Collider>())
            if (c.IsRunning) Reshape(c);
    }

    private static void RefreshJoints() { foreach (var j in joints) j.Refresh(); }

    /// <summary>Outer bodies first; few stand below others, so that this hardly ever moves anything.</summary>
    private static void SortBodies()
    {
        // Insertion sort: depths 0, 2, 1 need one swap, and equal depths keep their order. Outer
        // bodies must write their poses first, as that carries the inner ones along.
        for (var i = 1; i < bodies.Count; i++)
            for (var j = i; j > 0 && bodies[j - 1].Depth > bodies[j].Depth; j--) (bodies[j], bodies[j - 1]) = (bodies[j - 1], bodies[j]);
    }

    private static void Reset()
    {
        World?.Dispose();
        World = new World { BroadPhaseFilter = new Meetings(), NarrowPhaseFilter = null };
        World.PreSubStep += static _ => ContactBook.Gather();
        // The filter refuses all pairs, so solids in this tree are not matched with each other.
        Fixed = new DynamicTree(static (_, _) => false);
        Triggers = new DynamicTree(static (_, _) => false);
        // All 32 bits set: every layer meets every other until told otherwise.
        Array.Fill(meetings, -1);
        Physics.WheelLayers = Layers.Everything;
        bodies.Clear();
        movedBodies.Clear();
        movedColliders.Clear();
        joints.Clear();
        wheels.Clear();
        ContactBook.Reset();
        TriggerBook.Reset();
    }

    /// <summary>Rules which moving solids collide.</summary>
    private sealed class Meetings : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
            a is MovingSolid x && b is MovingSolid y && Meets(x.Collider.Object.Layer, y.Collider.Object.Layer) && !x.Owner.IsJoinedTo(y.Owner);
    }
}
