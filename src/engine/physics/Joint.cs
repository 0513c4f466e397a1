using System.Numerics;
using Jitter2.Dynamics.Constraints;

namespace Haulvane.Engine;

/// <summary>
/// Holds this object's body to another, which may be set later; until then it rests. Joined bodies do not collide.
/// Both stand as they shall rest to each other when the joint begins.
/// </summary>
public abstract class Joint : Component
{
    /// <summary>In this object's space.</summary>
    public Vector3 Anchor;

    /// <summary>In the other body's space.</summary>
    public Vector3 OtherAnchor;

    [Scene] private Body? other;

    private readonly List<Constraint> constraints = [];
    private BodyState? heldOwn, heldOther;

    public Body? Other { get => other; set { if (other == value) return; other = value; Refresh(); } }

    /// <summary>Whether it holds two bodies now.</summary>
    public bool Holds => heldOwn != null;

    /// <summary>How far the two anchors are apart.</summary>
    public float Gap => heldOwn == null ? 0 : Vector3.Distance(InWorld(heldOwn, OwnAnchor), InWorld(heldOther!, OtherAnchor));

    internal BodyState Held => heldOwn!;
    internal BodyState Carrier => heldOther!;

    /// <summary>This object's anchor in its body's space.</summary>
    private Vector3 OwnAnchor => Body == null || Body.Object == Object ? Anchor : Body.Transform.ToLocalPoint(Transform.ToWorldPoint(Anchor));

    private Body? Body => Object.GetUpwards<Body>();

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    /// <summary>Begins or ends as its two bodies come and go.</summary>
    internal void Refresh()
    {
        var (own, carrier) = IsRunning && !Doomed && other?.State != null ? (Body?.State, other.State) : (null, null);
        if (own == null) carrier = null;
        if (own == heldOwn && carrier == heldOther) return;
        Release();
        if (own == null || carrier == null || own == carrier) return;
        PhysicsWorld.Settle();
        (heldOwn, heldOther) = (own, carrier);
        own.Join(carrier);
        var socket = Make<BallSocket>();
        socket.Initialize(InWorld(own, OwnAnchor));
        socket.Anchor2 = InWorld(carrier, OtherAnchor);
        socket.Softness = 0;
        Tie(own, carrier);
    }

    /// <summary>Adds what limits the turning.</summary>
    private protected abstract void Tie(BodyState own, BodyState carrier);

    internal virtual void BeforeStep(float dt) { }

    private protected T Make<T>() where T : Constraint, new()
    {
        var made = PhysicsWorld.World.CreateConstraint<T>(heldOwn!.Rigid, heldOther!.Rigid);
        constraints.Add(made);
        return made;
    }

    private void Release()
    {
        foreach (var c in constraints)
            if (c.IsValid) PhysicsWorld.World.Remove(c);
        constraints.Clear();
        heldOwn?.Part(heldOther!);
        heldOwn = heldOther = null;
    }

    private static Vector3 InWorld(BodyState body, Vector3 point) => body.Pose.Position + Vector3.Transform(point, body.Pose.Rotation);
}
