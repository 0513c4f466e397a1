using Haulvane.Engine;

namespace Haulvane.Game.Map;

/// <summary>Marks the model of a world on the full map.</summary>
public sealed class Map3DPatch : Component
{
    [Scene] private float roadHeight;

    /// <summary>Of the model's roads above its origin.</summary>
    public float RoadHeight => roadHeight;

    public void Set(float height) => roadHeight = height;
}
