using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A solid or trigger shape. It belongs to the nearest body above it, else it is fixed.</summary>
public abstract class Collider : Component
{
    /// <summary>Reports who enters and leaves; nothing bounces off it.</summary>
    public bool IsTrigger { get => isTrigger; set { if (isTrigger == value) return; isTrigger = value; Changed(); } }

    /// <summary>Name of the ground ("Asphalt", "Grass", ...), for sounds, dust and grip.</summary>
    public string Surface = "";

    /// <summary>Friction; of a pair the larger one counts.</summary>
    public float Grip = 0.6f;

    [Scene] private bool isTrigger;

    /// <summary>The nearest body above, or null.</summary>
    public Body? Body => Object.GetUpwards<Body>();

    /// <summary>Right at once after a move, at time scale 0 too.</summary>
    public Bounds Bounds => LocalBounds.Transformed(Transform.Matrix);

    protected internal abstract Bounds LocalBounds { get; }

    protected internal override void OnEnable() => PhysicsWorld.Add(this);
    protected internal override void OnDisable() => PhysicsWorld.Remove(this);
    protected internal override void OnDoomed() => PhysicsWorld.Remove(this);

    /// <summary>The shape, or whether it is a trigger, has changed.</summary>
    protected void Changed() { if (IsRunning) { PhysicsWorld.Remove(this); PhysicsWorld.Add(this); } }
}

public sealed class BoxCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private Vector3 size = Vector3.One;

    public Vector3 Center { get => center; set { center = value; Changed(); } }
    public Vector3 Size { get => size; set { size = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, size / 2);
}

/// <summary>Scales by the largest axis.</summary>
public sealed class SphereCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private float radius = 0.5f;

    public Vector3 Center { get => center; set { center = value; Changed(); } }
    public float Radius { get => radius; set { radius = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, new Vector3(radius));
}

/// <summary>Stands upright in local space; the height includes both caps.</summary>
public sealed class CapsuleCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private float radius = 0.5f;
    [Scene] private float height = 2;

    public Vector3 Center { get => center; set { center = value; Changed(); } }
    public float Radius { get => radius; set { radius = value; Changed(); } }
    public float Height { get => height; set { height = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, new Vector3(radius, MathF.Max(height / 2, radius), radius));
}

/// <summary>Fixed triangles, solid on the side that cross(b - a, c - a) points to.</summary>
public sealed class MeshCollider : Collider
{
    [Scene] private Mesh? mesh;

    public Mesh? Mesh { get => mesh; set { mesh = value; Changed(); } }

    protected internal override Bounds LocalBounds => mesh?.Bounds ?? default;
}

/// <summary>Ground of one cell: (n + 1) x (n + 1) heights, row after row along x, from the object's place to +x and +z.</summary>
public sealed class GroundCollider : Collider
{
    [Scene] private float[] heights = [];
    [Scene] private float step = 1;

    public int Quads => heights.Length == 0 ? 0 : (int)MathF.Round(MathF.Sqrt(heights.Length)) - 1;
    public IReadOnlyList<float> Heights => heights;

    /// <summary>Metres between neighbouring heights.</summary>
    public float Step => step;

    public void Set(float[] newHeights, float newStep)
    {
        heights = newHeights;
        step = newStep;
        Changed();
    }

    protected internal override Bounds LocalBounds
    {
        get
        {
            if (heights.Length == 0) return default;
            var length = Quads * step;
            return Bounds.FromMinMax(new Vector3(0, heights.Min(), 0), new Vector3(length, heights.Max(), length));
        }
    }
}
