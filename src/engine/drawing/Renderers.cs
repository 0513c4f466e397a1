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
            own = SharedMaterial.Copy(SharedMaterial.Name + " (Instance)");
            // Others may hold the same list.
            SharedMaterials = [own, .. SharedMaterials.AsSpan(1)];
            return own;
        }
        set => SharedMaterial = value;
    }

    /// <summary>A value for this renderer alone; the material stays as it is.</summary>
    public void SetValue(string property, Vector4 value) => (Values ??= [])[property] = value;
    public void SetValue(string property, float value) => SetValue(property, new Vector4(value, 0, 0, 0));

    /// <summary>Right at once after a move, also when hidden.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Changes whenever the bounds may have; 0: ask each time.</summary>
    internal virtual int BoundsVersion => 0;

    /// <summary>Its place in the list of all renderers.</summary>
    internal int Slot = -1;

    /// <summary>Pictures are unpacked, for near and far.</summary>
    protected internal override void OnPrepare()
    {
        foreach (var material in SharedMaterials)
            foreach (var texture in material?.Textures.Values ?? (IEnumerable<Asset?>)[]) (texture as Texture)?.Prepare();
    }

    internal Material? MaterialOf(int part) => SharedMaterials.Length == 0 ? null : SharedMaterials[Math.Min(part, SharedMaterials.Length - 1)];

    /// <summary>Tells what there is to draw; distances from the eye to the nearest point and to the middle.</summary>
    internal abstract void Collect(DrawList list, Camera camera, float nearest, float middle);

    /// <summary>Sends its triangles to the batch, which is open.</summary>
    internal virtual void DrawFlat(Camera camera) { }

    protected internal override void OnEnable() => RenderList.Add(this);
    protected internal override void OnDisable() => RenderList.Remove(this);
}

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;

    /// <summary>A simpler version drawn beyond <see cref="FarDistance"/>.</summary>
    public Mesh? FarMesh;
    public float FarDistance = 280;

    public override Bounds Bounds => (Mesh?.Bounds ?? default).Transformed(Transform.Matrix);

    internal override int BoundsVersion => Transform.Version * 31 + (Mesh == null ? 0 : Mesh.Id * 7 + Mesh.Version) + 1;

    internal override void Collect(DrawList list, Camera camera, float nearest, float middle)
    {
        var mesh = FarMesh != null && nearest > FarDistance * Quality.DrawDistance ? FarMesh : Mesh;
        if (mesh == null || GpuMesh.Of(mesh) is not { } gpu) return;
        var first = 0;
        for (var part = 0; part < mesh.Parts.Length; first += mesh.Parts[part++])
            if (mesh.Parts[part] > 0 && MaterialOf(part) is { } material) list.Add(this, material, gpu, first, mesh.Parts[part], material.IsSolid ? nearest : middle);
    }
}
