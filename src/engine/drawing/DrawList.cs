namespace Haulvane.Engine;

/// <summary>One call to come: a part of a mesh, or something flat that draws itself.</summary>
internal struct DrawItem
{
    public Renderer Renderer;
    public Material Material;
    public GpuProgram Program;
    public GpuMesh? Mesh;
    public int FirstIndex, Count;
}

/// <summary>What one camera sees, in the order in which it is drawn.</summary>
internal sealed class DrawList
{
    private DrawItem[] items = new DrawItem[512];
    private ulong[] keys = new ulong[512];
    private int[] order = new int[512];

    public int Count { get; private set; }

    public ref DrawItem this[int i] => ref items[order[i]];

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
    }

    public void Add(Renderer renderer, Material? material, GpuMesh? mesh, int firstIndex, int count, float distance)
    {
        if (material == null || Renderer3D.Program(material) is not { } program) return;
        if (Count == items.Length) Grow();
        items[Count] = new DrawItem { Renderer = renderer, Material = material, Program = program, Mesh = mesh, FirstIndex = firstIndex, Count = count };
        keys[Count] = Key(renderer, material, distance) | (uint)Count;
        order[Count] = Count;
        Count++;
    }

    public void Sort() => Array.Sort(keys, order, 0, Count);

    /// <summary>
    /// Queue first. Solid things: roads, then cheap programs, then near ones, which hide what is behind them.
    /// See-through ones: sorting number, then far ones. Equal ones by age.
    /// </summary>
    private static ulong Key(Renderer renderer, Material material, float distance)
    {
        var queue = (ulong)Math.Clamp(material.Queue, 0, 8191) << 51;
        // Bits of positive floats are ordered like the floats.
        var away = BitConverter.SingleToUInt32Bits(MathF.Max(0, distance));
        if (material.IsSolid) return queue | (ulong)(material.Rules!.Rank + 1) << 42 | (ulong)(away >> 10) << 20;
        return queue | (ulong)Math.Clamp(renderer.SortingOrder + 2048, 0, 4095) << 39 | (ulong)(0x3FFFF - (away >> 13)) << 20;
    }

    private void Grow()
    {
        Array.Resize(ref items, items.Length * 2);
        Array.Resize(ref keys, items.Length);
        Array.Resize(ref order, items.Length);
    }
}
