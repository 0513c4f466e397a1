using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>A log loader. Its movement calls these when the grab closes and opens.</summary>
public sealed class Forwarder : Component
{
    public SceneObject? wood;

    public void GetWoodEvent() => wood?.SetActive(true);

    public void NoWoodEvent() => wood?.SetActive(false);

    public void BreakWoodEvent() => wood?.SetActive(false);
}
