using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Leaves that slide to their open place, the middle of their parents, and back to where they stood.</summary>
public sealed class Gates : Component
{
    public Transform[] gates = [];

    /// <summary>Seconds from closed to open.</summary>
    public float speed = 1;

    private Vector3[] startPos = [];

    protected override void OnStart() => startPos = [.. gates.Select(leaf => leaf.LocalPosition)];

    protected override void OnTriggerEnter(Collider other)
    {
        foreach (var leaf in gates) Tweens.Move(leaf, Vector3.Zero, speed, local: true);
    }

    protected override void OnTriggerExit(Collider other)
    {
        for (var i = 0; i < startPos.Length; i++) Tweens.Move(gates[i], startPos[i], speed, local: true);
    }
}
