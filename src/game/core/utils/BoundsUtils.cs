/*
 * Gathers the boxes of an object's mesh renderers and colliders and merges them into one. The
 * single-box and emptiness queries all go through GetBoundsList, so its filter decides for them
 * too.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The room that objects take in the world.</summary>
public static class BoundsUtils
{
    public static List<Bounds> GetBoundsList(Transform? transform)
    {
        if (transform == null) return [];
        var boxes = transform.Object.AllInChildren<MeshRenderer>().Select(r => r.Bounds)
            .Concat(transform.Object.AllInChildren<Collider>().Select(c => c.Bounds));
        // A box of zero size would stretch the merged box to its position.
        return boxes.Where(b => !Num.Same(b.Size, Vector3.Zero)).ToList();
    }

    public static List<Bounds> GetBoundsList(IEnumerable<Transform> transforms) => transforms.SelectMany(GetBoundsList).ToList();

    /// <summary>
    /// Aggregate without a seed throws on an empty list, hence the check.
    /// </summary>
    public static Bounds GetBoundsEncapsulate(IReadOnlyList<Bounds> boxes) =>
        boxes.Count == 0 ? default : boxes.Aggregate((a, b) => a.Merge(b));

    public static Bounds GetBounds(Transform? transform) => GetBoundsEncapsulate(GetBoundsList(transform));

    public static Bounds GetBounds(IEnumerable<Transform> transforms) => GetBoundsEncapsulate(GetBoundsList(transforms));

    public static bool IsEmptyObject(Transform? transform) => GetBoundsList(transform).Count == 0;
}
