using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Links that a page asks for. Only safe connections leave the game.</summary>
internal static class OutsideLinks
{
    public static void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttps) Platform.OpenLink(uri.AbsoluteUri);
    }
}

/// <summary>Pictures that are packaged as texts.</summary>
internal static class PackagedPicture
{
    private static readonly Dictionary<string, Sprite?> known = [];

    static PackagedPicture() => Services.OnReset(known.Clear);

    public static Sprite? Load(string path)
    {
        if (known.TryGetValue(path, out var sprite)) return sprite;
        var png = Resources.Text(path) is { } text ? Convert.FromBase64String(text.Trim()) : null;
        return known[path] = png == null ? null : new Sprite { Name = path, Texture = Texture.FromPng(path, png), PixelsPerUnit = 1 };
    }
}
