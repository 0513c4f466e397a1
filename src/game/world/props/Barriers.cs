using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>Arms across a way: they rise while something stands in the volume before them.</summary>
public sealed class Barriers : Component
{
    public Transform[] Borders = [];

    /// <summary>Seconds from closed to open.</summary>
    public float speed = 1;

    protected override void OnTriggerEnter(Collider other) => TurnTo(-90);

    protected override void OnTriggerExit(Collider other) => TurnTo(0);

    private void TurnTo(float roll)
    {
        foreach (var arm in Borders) Tweens.Turn(arm, new(0, 0, roll), speed, local: true);
    }
}
