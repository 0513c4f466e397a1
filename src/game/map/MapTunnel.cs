using Haulvane.Engine;

namespace Haulvane.Game.Map;

/// <summary>A piece of the map's land over a road. It can be lifted off, so that what is below is seen.</summary>
public sealed class MapTunnel : Component
{
    public MeshRenderer[] MeshRenderers = [];

    [Scene] private Collider[] colliders = [];

    public Collider[] Colliders { get => colliders; set => colliders = value; }

    public void SetActive(bool active)
    {
        foreach (var renderer in MeshRenderers) renderer.Enabled = active;
    }
}
