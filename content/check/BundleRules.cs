using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Each bundle stands in the manifest, holds what its place promises, and somebody asks for it.</summary>
internal static class BundleRules
{
    private static readonly (string Start, Type Kind)[] kinds =
    [
        ("Prefabs/Styling/Vinyl/", typeof(Texture)), ("Prefabs/Styling/Skin/", typeof(Texture)), ("Textures/RoadSigns/", typeof(Sprite)),
        ("Prefabs/", typeof(SceneObject)), ("Scenes/", typeof(SceneObject)), ("Textures/", typeof(Texture)), ("UI/", typeof(Sprite)), ("2D/", typeof(Sprite)),
        ("Cubemap/", typeof(CubeMap)), ("Optimization/OptimalMaterials/", typeof(Material)),
    ];

    /// <summary>Screens with a scene of their own are asked for without the folder.</summary>
    private const string ScreenScenes = "Scenes/UI_";

    /// <param name="rows">Paths that tables name.</param>
    /// <param name="code">Paths that the program names, or the fixed starts of those that it puts together.</param>
    public static IEnumerable<string> Check(BuiltContent content, IReadOnlyCollection<string> rows, IReadOnlyCollection<(string Path, bool IsWhole)> code)
    {
        var manifest = content.Manifest;
        foreach (var missing in content.Bundles.Where(path => !manifest.ContainsKey(BundleNames.Of(path)))) yield return $"{missing}: is not in the manifest";
        foreach (var gone in manifest.Keys.Where(name => !content.Bundles.Contains(Path.ChangeExtension(name, null)))) yield return $"{gone}: stands in the manifest only";

        foreach (var path in content.Bundles.Where(path => !path.StartsWith(BuiltContent.Cells, StringComparison.OrdinalIgnoreCase)))
            if (Array.Find(kinds, kind => path.StartsWith(kind.Start, StringComparison.OrdinalIgnoreCase)).Kind is { } kind && !content.Objects(path).All(kind.IsInstanceOfType))
                yield return $"{path}: is no {kind.Name}";

        // A folder that rows choose from holds what a row has chosen, and what the program puts in the place of a missing choice.
        var used = rows.Concat(code.Where(named => named.IsWhole).Select(named => named.Path)).Select(Bundled).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var folders = rows.Select(FolderOf).ToHashSet(StringComparer.OrdinalIgnoreCase);
        used.UnionWith(manifest.Values.SelectMany(bundle => bundle.Dependencies).Select(name => Path.ChangeExtension(name, null)));
        foreach (var path in content.Bundles.Where(path => !path.StartsWith(BuiltContent.Cells, StringComparison.OrdinalIgnoreCase) && !path.StartsWith(ScreenScenes, StringComparison.OrdinalIgnoreCase) && !used.Contains(path)))
            if (folders.Contains(FolderOf(path)) && !path[(path.LastIndexOf('/') + 1)..].StartsWith("default", StringComparison.OrdinalIgnoreCase) || !code.Any(named => path.StartsWith(Bundled(named.Path), StringComparison.OrdinalIgnoreCase)))
                yield return $"{path}: nobody asks for it";
    }

    private static string Bundled(string path) => path.Replace(' ', '_');

    private static string FolderOf(string path) => Bundled(path[..(path.LastIndexOf('/') + 1)]);
}
