/*
 * Holds a ball by centre and radius, tells of real changes through Changed, and builds its scaled
 * shape on request.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Scales by the largest axis.</summary>
public sealed class SphereCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private float radius = 0.5f;

    public Vector3 Center { get => center; set { if (center == value) return; center = value; Changed(); } }
    public float Radius { get => radius; set { if (radius == value) return; radius = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, new Vector3(radius));

    /// <summary>
    /// At scale (1, 2, 3) a radius of 0.5 becomes 1.5, while the centre is scaled axis by axis.
    /// </summary>
    private protected override Form MakeForm(Vector3 scale) => new SphereForm(center * scale, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}
