namespace Haulvane.Engine;

/// <summary>Names of the 32 layers. The game names all but "Default" and "UI".</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;
    public const int Everything = -1;

    private static readonly string[] names = new string[32];

    static Layers() => Reset();

    public static void Name(int layer, string name) => names[layer] = name;

    public static string NameOf(int layer) => names[layer] ?? "";

    /// <summary>An unknown name is 0.</summary>
    public static int Of(string name) => Math.Max(0, Array.IndexOf(names, name));

    internal static void Reset()
    {
        Array.Clear(names);
        names[Default] = "Default";
        names[UI] = "UI";
    }
}
