namespace Haulvane.Engine;

/// <summary>The built-in programs and their properties.</summary>
internal static class ShaderLibrary
{
    private static readonly Dictionary<string, Shader> known = [];

    public static Shader? Find(string name)
    {
        lock (known)
        {
            if (!known.TryGetValue(name, out var shader)) known[name] = shader = new Shader { Name = name };
            return shader;
        }
    }

    public static bool HasProperty(Shader? shader, string property) => shader != null;
}
