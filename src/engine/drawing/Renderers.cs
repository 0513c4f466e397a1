using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Something that cameras draw.</summary>
public abstract class Renderer : Component
{
    public Material?[] SharedMaterials = [];

    /// <summary>Draw order inside its material's queue; higher is in front.</summary>
    public int SortingOrder;

    public bool CastsShadow = true;

    [NotScene] private Material? own;
    internal Dictionary<string, Vector4>? Values;

    /// <summary>The first material, shared.</summary>
    public Material? SharedMaterial
    {
        get => SharedMaterials.Length > 0 ? SharedMaterials[0] : null;
        set { if (SharedMaterials.Length == 0) SharedMaterials = [value]; else SharedMaterials[0] = value; }
    }

    /// <summary>An own copy of the first material, made at the first reading.</summary>
    public Material? Material
    {
        get
        {
            if (SharedMaterial == null || SharedMaterial == own) return SharedMaterial;
            return SharedMaterial = own = SharedMaterial.Copy(SharedMaterial.Name + " (Instance)");
        }
        set => SharedMaterial = value;
    }

    /// <summary>A value for this renderer alone; the material stays as it is.</summary>
    public void SetValue(string property, Vector4 value) => (Values ??= [])[property] = value;
    public void SetValue(string property, float value) => SetValue(property, new Vector4(value, 0, 0, 0));

    /// <summary>Right at once after a move, also when hidden.</summary>
    public abstract Bounds Bounds { get; }

    protected internal override void OnEnable() => Renderer3D.Add(this);
    protected internal override void OnDisable() => Renderer3D.Remove(this);
}

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>A simpler version drawn beyond <see cref="FarDistance"/>.</summary>
    public Mesh? FarMesh;
    public float FarDistance = 280;

    public override Bounds Bounds => (Mesh?.Bounds ?? default).Transformed(Transform.Matrix);
}

/// <summary>A flat picture in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite;
    public Rgba Color = Rgba.White;
    public override Bounds Bounds
    {
        get
        {
            var t = Sprite?.Texture;
            var size = t == null ? Vector3.Zero : new Vector3(t.Width, t.Height, 0) / Sprite!.PixelsPerUnit;
            return new Bounds(Vector3.Zero, size / 2).Transformed(Transform.Matrix);
        }
    }
}

/// <summary>A band along points, facing up; width times factor.</summary>
public sealed class LineRenderer : Renderer
{
    public Vector3[] Points = [];
    public float Width = 1;
    public float WidthFactor = 1;
    public bool WorldSpace = true;
    public Rgba Color = Rgba.White;

    public override Bounds Bounds
    {
        get
        {
            if (Points.Length == 0) return default;
            var (min, max) = (Points[0], Points[0]);
            foreach (var p in Points) { min = Vector3.Min(min, p); max = Vector3.Max(max, p); }
            var b = Bounds.FromMinMax(min, max);
            b = b with { Extents = b.Extents + new Vector3(Width * WidthFactor / 2) };
            return WorldSpace ? b : b.Transformed(Transform.Matrix);
        }
    }
}

/// <summary>Text in the world.</summary>
public sealed class TextRenderer : Renderer
{
    public string Text = "";
    public string Font = "";

    /// <summary>Height of a line in metres.</summary>
    public float Size = 1;
    public Rgba Color = Rgba.White;
    public override Bounds Bounds => new Bounds(Vector3.Zero, new Vector3(Text.Length * Size * 0.25f, Size / 2, 0)).Transformed(Transform.Matrix);
}

/// <summary>Small faces that live for a while: smoke, dust, rain.</summary>
public sealed class Particles : Renderer
{
    /// <summary>Born per second; 0 lets living ones end.</summary>
    public float Rate = 10;
    public int Greatest = 200;
    public float LifeSeconds = 2;
    public float StartSize = 0.3f, EndSize = 1;
    public Rgba StartColor = Rgba.White, EndColor = Rgba.White.Fade(0);
    public Vector3 StartVelocity = Vector3.UnitY;
    public Vector3 VelocitySpread;
    public Vector3 PlaceSpread;
    public float Gravity;
    public bool PlaysAtStart = true;

    /// <summary>Length of a face along its movement, in seconds; 0: round. For rain.</summary>
    public float Streak;

    public bool IsPlaying { get; private set; }

    /// <summary>Together with those of its children.</summary>
    public void Play() { foreach (var p in Object.AllInChildren<Particles>(true)) p.IsPlaying = true; }
    public void Stop() { foreach (var p in Object.AllInChildren<Particles>(true)) p.IsPlaying = false; }

    protected internal override void OnWake() => IsPlaying = PlaysAtStart;

    public override Bounds Bounds => new(Transform.Position, PlaceSpread + new Vector3(StartVelocity.Length() * LifeSeconds + EndSize));
}
