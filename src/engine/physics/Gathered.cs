using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>What a tree finds in a box, in a list that is used again.</summary>
internal readonly struct Gathered : ISink<IDynamicTreeProxy>
{
    private static readonly List<IDynamicTreeProxy> list = [];

    /// <summary>Valid until the next question.</summary>
    public static List<IDynamicTreeProxy> In(DynamicTree tree, in JBoundingBox box)
    {
        list.Clear();
        AddFrom(tree, box);
        return list;
    }

    public static void AddFrom(DynamicTree tree, in JBoundingBox box)
    {
        var sink = new Gathered();
        tree.Query(ref sink, box);
    }

    public void Add(in IDynamicTreeProxy item) => list.Add(item);
}
