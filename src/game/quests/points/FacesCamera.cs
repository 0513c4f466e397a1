using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>A sign that turns to whoever looks. It grows with the distance, so that it can be read from down the road, and makes way for those who come close.</summary>
public sealed class FacesCamera : Component
{
    public float NearDistance = 40, GreatestScale = 7;

    private const float GoneAt = 7, WholeAt = 14;

    protected override void OnLate()
    {
        if (Camera.Main is not { } camera) return;
        var way = (Transform.Position - camera.Transform.Position) with { Y = 0 };
        if (way.LengthSquared() < 0.01f) return;
        Transform.Rotation = Turn.Look(way, Vector3.UnitY);
        var distance = way.Length();
        Transform.LocalScale = new Vector3(Math.Clamp(distance / NearDistance, 1, GreatestScale) * Math.Clamp((distance - GoneAt) / (WholeAt - GoneAt), 0.001f, 1));
    }
}
