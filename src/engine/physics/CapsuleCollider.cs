/*
 * Holds an upright capsule and turns it into a CapsuleForm, which wants the length between the
 * caps instead of the full height.
 */
using System.Numerics;

namespace Haulvane.Engine;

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
        // Radius 0.5 and height 2 at scale 1 leave 2 - 1 = 1 between the caps; at Y scale 0.4 it
        // is 0.8 - 1, held at 0, a sphere.
        return new CapsuleForm(center * scale, thick, MathF.Max(0, height * scale.Y - 2 * thick));
    }
}
