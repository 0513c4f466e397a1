/*
 * Holds a box as centre and full size and turns it into a BoxForm of half extents; a setter that
 * really changes a value calls Changed, which drops the cached form.
 */
using System.Numerics;

namespace Haulvane.Engine;

public sealed class BoxCollider : Collider
{
    [Scene] private Vector3 center;
    [Scene] private Vector3 size = Vector3.One;

    public Vector3 Center { get => center; set { if (center == value) return; center = value; Changed(); } }
    public Vector3 Size { get => size; set { if (size == value) return; size = value; Changed(); } }

    protected internal override Bounds LocalBounds => new(center, size / 2);

    private protected override Form MakeForm(Vector3 scale) => new BoxForm(center * scale, Vector3.Abs(size) / 2 * scale);
}
