using System.Numerics;

namespace Haulvane.Engine;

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

    protected internal override void OnPrepare() => _ = LocalBounds;

    internal override FixedSolid? MakeFixed(Vector3 scale)
    {
        See(scale);
        return Quads < 1 ? null : new FixedGround(this, heights, Quads, step, LocalBounds.Min.Y, LocalBounds.Max.Y);
    }

    private protected override Form? MakeForm(Vector3 scale) => null;
}
