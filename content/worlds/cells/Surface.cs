using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What a face of the world is made of. Each is one material, shared by all worlds.</summary>
public enum Surface { Ground, Road, DualRoad, Paving, Solid, Window, Leaves, Water, Glow }

/// <summary>The few materials that all cells share.</summary>
internal static class Surfaces
{
    private static readonly Lazy<Material[]> all = new(() => [.. Enum.GetValues<Surface>().Select(Make)]);

    public static Material Of(Surface surface) => all.Value[(int)surface];

    private static Material Make(Surface surface)
    {
        var shader = surface switch
        {
            Surface.DualRoad or Surface.Paving => "Road",
            Surface.Solid => "Lit",
            _ => surface.ToString(),
        };
        return new Material(Shader.Find(shader) == null ? "Lit" : shader, "World" + surface);
    }
}
