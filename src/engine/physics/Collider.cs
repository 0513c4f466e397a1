using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A solid or trigger shape. It belongs to the nearest body above it, else it is fixed.</summary>
public abstract class Collider : Component
{
    internal readonly Action OnMoved;

    /// <summary>Name of the ground ("Asphalt", "Grass", ...), for sounds, dust and grip.</summary>
    public string Surface = "";

    [Scene] private bool isTrigger;
    [Scene] private float grip = 0.6f;

    private Form? form;

    protected Collider() => OnMoved = () => PhysicsWorld.Moved(this);

    /// <summary>Reports who enters and leaves; nothing bounces off it.</summary>
    public bool IsTrigger { get => isTrigger; set { if (isTrigger == value) return; isTrigger = value; Changed(); } }

    /// <summary>Friction; of a pair the larger one counts.</summary>
    public float Grip { get => grip; set { if (grip == value) return; grip = value; Changed(); } }

    /// <summary>The nearest body above, or null.</summary>
    public Body? Body => Object.GetUpwards<Body>();

    /// <summary>Right at once after a move, at time scale 0 too.</summary>
    public Bounds Bounds => LocalBounds.Transformed(Transform.Matrix);

    protected internal abstract Bounds LocalBounds { get; }

    /// <summary>Its place in the world, while it is in it.</summary>
    internal ISolid? Solid { get; set; }

    internal bool IsMoved { get; set; }

    /// <summary>The scale that its present form was made for.</summary>
    internal Vector3 ScaleSeen { get; private set; }

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    /// <summary>The convex form at a scale; null when it has none.</summary>
    internal Form? FormAt(Vector3 scale)
    {
        if (form == null || ScaleSeen != scale) (form, ScaleSeen) = (MakeForm(Vector3.Max(Vector3.Abs(scale), new Vector3(1e-4f))), scale);
        return form;
    }

    internal virtual FixedSolid? MakeFixed(Vector3 scale) => FormAt(scale) is { } made ? new FixedForm(this, made) : null;

    private protected abstract Form? MakeForm(Vector3 scale);

    private protected void See(Vector3 scale) => ScaleSeen = scale;

    /// <summary>The shape, or whether it is a trigger, has changed.</summary>
    protected void Changed()
    {
        form = null;
        if (IsRunning) PhysicsWorld.Reshape(this);
    }
}
