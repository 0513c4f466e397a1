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

public sealed class BoxCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private Vector3 size = Vector3.One;

    public Vector3 Center { get => center; set { if (center == value) return; center = value; Changed(); } }
    public Vector3 Size { get => size; set { if (size == value) return; size = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, size / 2);

    private protected override Form MakeForm(Vector3 scale) => new BoxForm(center * scale, Vector3.Abs(size) / 2 * scale);
}

/// <summary>Scales by the largest axis.</summary>
public sealed class SphereCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private float radius = 0.5f;

    public Vector3 Center { get => center; set { if (center == value) return; center = value; Changed(); } }
    public float Radius { get => radius; set { if (radius == value) return; radius = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, new Vector3(radius));

    private protected override Form MakeForm(Vector3 scale) => new SphereForm(center * scale, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}

/// <summary>Stands upright in local space; the height includes both caps.</summary>
public sealed class CapsuleCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private float radius = 0.5f;
    [Scene] private float height = 2;

    public Vector3 Center { get => center; set { if (center == value) return; center = value; Changed(); } }
    public float Radius { get => radius; set { if (radius == value) return; radius = value; Changed(); } }
    public float Height { get => height; set { if (height == value) return; height = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, new Vector3(radius, MathF.Max(height / 2, radius), radius));

    private protected override Form MakeForm(Vector3 scale)
    {
        var thick = radius * MathF.Max(scale.X, scale.Z);
        return new CapsuleForm(center * scale, thick, MathF.Max(0, height * scale.Y - 2 * thick));
    }
}

/// <summary>
/// Triangles, solid on the side that cross(b - a, c - a) points to. Below a body, where triangles cannot move, it is the hull of its points.
/// </summary>
public sealed class MeshCollider : Collider
{
    [Scene] private Mesh? mesh;

    public Mesh? Mesh { get => mesh; set { mesh = value; Changed(); } }

    protected internal override Bounds LocalBounds => mesh?.Bounds ?? default;

    internal override FixedSolid? MakeFixed(Vector3 scale)
    {
        See(scale);
        return mesh is { Indices.Count: > 2 } ? new FixedMesh(this, TriangleTree.Of(mesh, scale)) : null;
    }

    private protected override Form? MakeForm(Vector3 scale)
    {
        if (mesh is not { Vertices.Count: > 0 }) return null;
        var points = mesh.Vertices.Select(v => v.Position * scale).Distinct().ToArray();
        return new HullForm(points, new Bounds(mesh.Bounds.Center * scale, mesh.Bounds.Extents * scale));
    }
}

/// <summary>
/// Ground of one cell: (n + 1) x (n + 1) heights, row after row along x, from the object's place to +x and +z. It is never turned or scaled.
/// Each quad is split between its corners at +x and at +z; a mesh over it does the same.
/// </summary>
public sealed class GroundCollider : Collider
{
    [Scene] private float[] heights = [];
    [Scene] private float step = 1;

    private Bounds? bounds;

    public int Quads => heights.Length == 0 ? 0 : (int)MathF.Round(MathF.Sqrt(heights.Length)) - 1;
    public IReadOnlyList<float> Heights => heights;

    /// <summary>Metres between neighbouring heights.</summary>
    public float Step => step;

    public void Set(float[] newHeights, float newStep)
    {
        heights = newHeights;
        step = newStep;
        bounds = null;
        Changed();
    }

    protected internal override Bounds LocalBounds
    {
        get
        {
            if (heights.Length == 0) return default;
            var length = Quads * step;
            return bounds ??= Bounds.FromMinMax(new Vector3(0, heights.Min(), 0), new Vector3(length, heights.Max(), length));
        }
    }

    internal override FixedSolid? MakeFixed(Vector3 scale)
    {
        See(scale);
        return Quads < 1 ? null : new FixedGround(this, heights, Quads, step, LocalBounds.Min.Y, LocalBounds.Max.Y);
    }

    private protected override Form? MakeForm(Vector3 scale) => null;
}
