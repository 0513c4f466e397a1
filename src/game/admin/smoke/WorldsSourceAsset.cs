using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Net;

namespace Haulvane.Game.Admin;

/// <summary>What previews show of a content bundle without the bundle itself.</summary>
public sealed class WorldsSourceAsset
{
    public object?[] Assets = [];

    /// <summary>One for each of them; its own name may be another.</summary>
    public string[] AssetNames = [];

    public static string Key(string bundle) => "WorldsQA/" + Md5.Sum(bundle.ToLower(CultureInfo.InvariantCulture).Replace(' ', '_'));

    /// <summary>By its own name, else by the one that stands beside it.</summary>
    public static T? Load<T>(string bundle, string assetName) where T : class
    {
        if (Resources.Load<WorldsSourceAsset>(Key(bundle)) is not { } source) return null;
        var found = source.Assets.Zip(source.AssetNames).Where(static a => a.First is T and not SceneObject { Transform.Parent: not null }).ToArray();
        bool Is(string? name) => string.Equals(name, assetName, StringComparison.OrdinalIgnoreCase);
        var chosen = Array.Find(found, a => Is(NameOf(a.First)));
        return (T?)(chosen.First ?? Array.Find(found, a => Is(a.Second)).First);
    }

    private static string? NameOf(object? asset) => asset switch { Asset a => a.Name, Entity e => e.Name, _ => null };
}
