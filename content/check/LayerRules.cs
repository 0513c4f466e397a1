using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>Whatever vehicles can touch says by its layer and tag what it is; a thing without them is driven through or breaks nothing.</summary>
internal static class LayerRules
{
    private static readonly string[] tags = ["Vehicle", "Trailer", "TrafficCar", "TrafficLight", "Static", "LightObject", "MediumObject", "HeavyObject"];

    public static IEnumerable<(SceneObject Object, string Problem)> Check(SceneObject root)
    {
        // Maps and the handles in a cab are there for rays alone.
        foreach (var collider in root.AllInChildren<Collider>(true).Where(collider => collider.Object.Layer is not (GameLayers.Cabin or GameLayers.Map or GameLayers.MiniMap)))
        {
            var (o, layer) = (collider.Object, Layers.NameOf(collider.Object.Layer));
            if (layer.Length == 0) yield return (o, $"layer {o.Layer} has no name");
            if (!collider.IsTrigger && Array.IndexOf(tags, TagOf(o)) < 0) yield return (o, $"a solid with the tag \"{TagOf(o)}\"");
            if (!collider.IsTrigger && o.Layer == GameLayers.Bounds && TagOf(o) != "Static") yield return (o, "only what is \"Static\" stands on \"Bounds\"");
            if (collider.IsTrigger && o.Layer is not (GameLayers.TrafficLight or GameLayers.Points or GameLayers.Trigger)) yield return (o, $"a trigger on \"{layer}\"");
            if (!collider.IsTrigger && o.Layer is (GameLayers.Points or GameLayers.Trigger)) yield return (o, $"a solid on \"{layer}\"");
        }
    }

    /// <summary>Parts of a vehicle belong to the body above them.</summary>
    private static string TagOf(SceneObject o)
    {
        for (var at = o; ; at = at.Transform.Parent.Object)
            if (at.Tag.Length > 0 || at.Transform.Parent == null) return at.Tag;
    }
}
