using System.Numerics;
using Jitter2.Dynamics;

namespace Haulvane.Engine;

/// <summary>Which bodies touch: read before the solver runs, told after the step.</summary>
internal static class ContactBook
{
    /// <summary>Bodies that press against each other may part for a moment; that is still one touch.</summary>
    private const int StepsApart = 5;

    private static readonly Dictionary<(int, int), Touch> touches = [];
    private static readonly List<Touch> now = [];
    private static readonly Stack<Touch> spare = [];
    private static readonly List<(int, int)> over = [];
    private static readonly Contact told = new();
    private static int step;

    public static void Gather()
    {
        step++;
        now.Clear();
        foreach (var body in PhysicsWorld.Bodies)
            foreach (var arbiter in body.Rigid.Contacts)
            {
                ref var data = ref arbiter.Handle.Data;
                if ((data.UsageMask & ContactData.MaskContactAll) == 0) continue;
                SpareHeld(arbiter, ref data);
                // A pair of bodies is read once, from its first one; a fixed solid has only the other side to read it.
                var first = arbiter.Body1.Tag as BodyState;
                if (first != null && first != body) continue;
                if (body.Rigid.IsActive || arbiter.Body2.IsActive || arbiter.Body1.IsActive) Read(arbiter, ref data);
                else Keep(arbiter);
            }
    }

    public static void Tell()
    {
        for (var i = 0; i < now.Count; i++)
        {
            var touch = now[i];
            var begins = !touch.IsTold;
            touch.IsTold = true;
            Tell(touch, begins, touch.BodyA, touch.BodyB, false);
            Tell(touch, begins, touch.BodyB, touch.BodyA, true);
        }
        foreach (var (key, touch) in touches)
            if (step - touch.Step > StepsApart) over.Add(key);
        foreach (var key in over)
        {
            touches.Remove(key, out var touch);
            spare.Push(touch!);
        }
        over.Clear();
    }

    public static void Reset()
    {
        touches.Clear();
        now.Clear();
    }

    /// <summary>
    /// A body that is held in place and may only rise must not be pushed by what stands beside it: the little that such a push can
    /// lift would have to make up for all of it, and throws the body into the sky. Its owner hears of the touch and lets it go.
    /// </summary>
    private static void SpareHeld(Arbiter arbiter, ref ContactData data)
    {
        const Freeze aside = Freeze.X | Freeze.Z;
        var isSpared = IsHeld(arbiter, aside) && Any(data, IsSteep) || IsHeld(arbiter, aside | Freeze.Turns) && Any(data, IsAlmostLevel);
        if (isSpared) data.ResetMode(ContactData.SolveMode.Full);
        else if (data.Mode == ContactData.SolveMode.None) data.ResetMode(ContactData.SolveMode.None);
    }

    private static bool IsHeld(Arbiter arbiter, Freeze by) => IsHeld(arbiter.Body1, by) || IsHeld(arbiter.Body2, by);

    private static bool IsHeld(RigidBody rigid, Freeze by) => rigid.Tag is BodyState { Body.Freeze: var freeze } && (freeze & by) == by;

    private static bool Any(in ContactData data, Func<ContactData.Contact, bool> test) =>
        (data.UsageMask & ContactData.MaskContact0) != 0 && test(data.Contact0) || (data.UsageMask & ContactData.MaskContact1) != 0 && test(data.Contact1) ||
        (data.UsageMask & ContactData.MaskContact2) != 0 && test(data.Contact2) || (data.UsageMask & ContactData.MaskContact3) != 0 && test(data.Contact3);

    private static bool IsSteep(ContactData.Contact contact) => MathF.Abs(contact.Normal.Y) < 0.7f;

    /// <summary>
    /// For the friction on a body that may only rise, the solver divides by the square of what a tangent rises. Where rounding has left a trace of that,
    /// the result is infinite, and the body's speed no number.
    /// </summary>
    private static bool IsAlmostLevel(ContactData.Contact contact) => IsTrace(contact.Tangent1.Y) || IsTrace(contact.Tangent2.Y);

    private static bool IsTrace(float rise) => rise != 0 && MathF.Abs(rise) < 1e-16f;

    private static void Read(Arbiter arbiter, ref ContactData data)
    {
        var touch = Find(arbiter);
        if (touch.Step != step)
        {
            touch.Step = step;
            touch.Points.Clear();
            now.Add(touch);
        }
        var (a, b) = (ColliderOf(arbiter.Body1, data.Key.Key1, data.Key.Key2), ColliderOf(arbiter.Body2, data.Key.Key1, data.Key.Key2));
        if (a == null || b == null) return;
        if ((data.UsageMask & ContactData.MaskContact0) != 0) Add(touch, a, b, arbiter, data.Contact0);
        if ((data.UsageMask & ContactData.MaskContact1) != 0) Add(touch, a, b, arbiter, data.Contact1);
        if ((data.UsageMask & ContactData.MaskContact2) != 0) Add(touch, a, b, arbiter, data.Contact2);
        if ((data.UsageMask & ContactData.MaskContact3) != 0) Add(touch, a, b, arbiter, data.Contact3);
    }

    /// <summary>Both sleep: nothing is told, and nothing will begin anew.</summary>
    private static void Keep(Arbiter arbiter) => Find(arbiter).Step = step;

    private static Touch Find(Arbiter arbiter)
    {
        // Each pair of shapes has an order of its own; the touch of the two bodies has one.
        var (first, second) = IsTurned(arbiter) ? (arbiter.Body2, arbiter.Body1) : (arbiter.Body1, arbiter.Body2);
        var key = (IdOf(first), IdOf(second));
        if (touches.TryGetValue(key, out var touch)) return touch;
        touch = spare.TryPop(out var used) ? used : new Touch();
        touch.BodyA = first.Tag as BodyState;
        touch.BodyB = second.Tag as BodyState;
        (touch.IsTold, touch.Step) = (false, 0);
        return touches[key] = touch;
    }

    private static void Add(Touch touch, Collider a, Collider b, Arbiter arbiter, in ContactData.Contact c)
    {
        Vector3 point = arbiter.Body2.Position + c.RelativePosition2, normal = c.Normal;
        touch.Points.Add(IsTurned(arbiter) ? new ContactPoint(point, -normal, a, b) : new ContactPoint(point, normal, b, a));
    }

    private static bool IsTurned(Arbiter arbiter) => IdOf(arbiter.Body1) > IdOf(arbiter.Body2);

    private static int IdOf(RigidBody rigid) => rigid.Tag switch { BodyState s => s.Body.Id, FixedSolid f => f.Collider.Id, _ => 0 };

    private static Collider? ColliderOf(RigidBody rigid, ulong key1, ulong key2)
    {
        if (rigid.Tag is FixedSolid place) return place.Collider;
        foreach (var solid in ((BodyState)rigid.Tag!).Solids)
            if (solid.ShapeId == key1 || solid.ShapeId == key2) return solid.Collider;
        return null;
    }

    /// <param name="isSecond">Points are kept as the second body sees them.</param>
    private static void Tell(Touch touch, bool begins, BodyState? own, BodyState? other, bool isSecond)
    {
        if (touch.Points.Count == 0) return;
        var first = touch.Points[0];
        var listener = own?.Body.Object ?? (isSecond ? first.Own : first.Other).Object;
        if (listener.Doomed) return;
        told.PointList.Clear();
        foreach (var p in touch.Points) told.PointList.Add(isSecond ? p : new ContactPoint(p.Point, -p.Normal, p.Other, p.Own));
        told.Other = told.PointList[0].Other;
        told.OtherBody = other?.Body;
        told.RelativeVelocity = (other?.VelocityBefore ?? Vector3.Zero) - (own?.VelocityBefore ?? Vector3.Zero);
        var components = listener.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning) continue;
            try { if (begins) components[i].OnContactBegin(told); else components[i].OnContactLast(told); }
            catch (Exception e) { PlatformLog.Exception(e, listener.Name); }
        }
    }

    private sealed class Touch
    {
        public BodyState? BodyA, BodyB;
        public int Step;
        public bool IsTold;
        public readonly List<ContactPoint> Points = [];
    }
}
