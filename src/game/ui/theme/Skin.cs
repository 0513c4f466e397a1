using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>The pictures of the interface by name: shapes, icons, and plates composed of shapes.</summary>
public static class Skin
{
    /// <summary>"fill-14", "livery", "disc" ...: white, tinted when drawn.</summary>
    public static Sprite Shape(string name) => Find("UI/Shapes/" + name);

    /// <summary>"fuel", "close" ...: one solid form, sharp at any size.</summary>
    public static Sprite Icon(string name) => Find("UI/Icons/" + name);

    /// <summary>"window", "button-main" ...: whole surfaces in their own colours.</summary>
    public static Sprite Plate(string name) => Find("UI/Plates/" + name);

    /// <summary>The light that runs over price buttons: "Soft", "Hard", "White".</summary>
    public static Material? Shine(string name) =>
        Workbench.IsInUse ? Resources.Reference<Material>("UI/Shine/" + name) : Resources.Load<Material>("UI/Shine/" + name);

    /// <summary>The grain of old film over a dialog.</summary>
    public static Material? FilmGrain => Workbench.IsInUse ? Resources.Reference<Material>("UI/FilmGrain") : Resources.Load<Material>("UI/FilmGrain");

    /// <summary>Layouts made as content keep the name; those made in the running game get the picture itself.</summary>
    private static Sprite Find(string path)
    {
        if (Workbench.IsInUse) return Resources.Reference<Sprite>(path);
        if (Resources.Load<Sprite>(path) is { } sprite) return sprite;
        PlatformLog.Error($"The picture \"{path}\" is missing.");
        return Missing;
    }

    private static readonly Sprite Missing = new() { Name = "Missing", Outline = "M2 2L22 2L22 22L2 22ZM4 4L20 20" };
}
