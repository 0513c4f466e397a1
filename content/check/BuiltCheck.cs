/*
 * Checks a packaged build from the tables down to the roads and returns the problems as sorted
 * lines without repeats. Run first compares paths, store and cargos, then looks through prefabs
 * and scenes, and last takes the worlds one after another. Scenes and World open packages in
 * parallel and collect into bags of their own, which go into the shared findings only after their
 * loops end. For a world, the loop also gathers the ground and the garage signs that the later
 * rules need.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>
/// Goes through everything that was packaged, as the game will find it: paths that tables, scenes and code name, what stands in scenes and
/// models, the ground and the roads of the worlds.
/// </summary>
public sealed class BuiltCheck(BuiltContent content, IReadOnlyDictionary<string, JsonNode> tables)
{
    private readonly List<string> findings = [];

    /// <param name="sources">The folder of the program's own sources.</param>
    public IReadOnlyList<string> Run(string sources)
    {
        GameLayers.Define();
        var rows = new CheckedTables(tables, findings);
        Paths(rows, sources);
        PriceRules.CheckStore(rows, content.Products);
        Cargos(rows);
        Scenes();
        foreach (var world in rows.Rows("patches")) World(rows, world);
        return [.. findings.Distinct().Order(StringComparer.Ordinal)];
    }

    private void Paths(CheckedTables rows, string sources)
    {
        // Both are made into lists because they are walked here and once more for BundleRules.
        var (inTables, inCode) = (PathsInTables.Of(rows).ToList(), PathsInCode.In(sources).ToList());
        foreach (var (row, field, path) in inTables)
            if (!content.Has(path)) row.Report(field, $"there is no \"{path}\"");
        // A whole path may also be a folder that holds something; a path that code completes only
        // needs something that begins with it.
        foreach (var (file, path, isWhole) in inCode)
            if (!(isWhole ? content.Has(path) || content.HasAnyUnder(path + "/") : content.HasAnyUnder(path))) findings.Add($"{file}: there is no \"{path}\"");
        var interfaceSounds = content.SoundsOf("UI");
        // Without a "UI" bank the set is empty, and each name from the code is reported.
        findings.AddRange(SoundsInCode.All().Where(name => !interfaceSounds.Contains(name)).Select(name => $"AudioSoundsController.cs: there is no sound \"UI/{name}\""));
        // The same paths are now used the other way round, to find bundles that nobody asks for.
        findings.AddRange(BundleRules.Check(content, [.. inTables.Select(named => named.Path)], [.. inCode.Select(named => (named.Path, named.IsWhole))]));
    }

    /// <summary>A trailer shows its cargo by switching on the child of that name.</summary>
    private void Cargos(CheckedTables rows)
    {
        foreach (var row in rows.Rows("trailers"))
        {
            // An exterior that cannot be read gives no names, so each cargo with a model is
            // reported for this trailer.
            var names = content.Read($"Prefabs/Trailer/{row.Text("trailer_prefab")}/{row.Text("trailer_prefab")}_Exterior_High")?.Texts ?? [];
            // The text "null" stands for no model; such cargos, and ids that are not among the
            // cargos, are skipped here.
            foreach (var id in row.List("trailer_random_cargos"))
                if (rows.Find("cargos", (int)id!["cargo_id"]!)?.Text("cargo_model") is { } cargo and not "null" && !names.Contains(cargo)) row.Report("trailer_random_cargos", $"the trailer has no \"{cargo}\"");
        }
    }

    private void Scenes()
    {
        // One set of rules serves all threads of the loop below.
        var rules = Rules();
        var found = new ConcurrentBag<string>();
        // Packages leaves out the cells of the worlds, which World looks through itself.
        Parallel.ForEach(content.Packages.Where(path => path.StartsWith("Prefabs/", StringComparison.OrdinalIgnoreCase) || path.StartsWith("Scenes/", StringComparison.OrdinalIgnoreCase)), path =>
        {
            foreach (var root in content.Objects(path).OfType<SceneObject>()) Look(rules, path, root, found);
        });
        findings.AddRange(found);
    }

    /// <summary>The cells of the simplest quality: what vehicles meet is the same in all.</summary>
    private void World(CheckedTables rows, CheckedRow world)
    {
        var name = world.Text("title");
        // Without a collection there are no cells to go by, so none of the rules below run for
        // this world.
        if (content.Objects(name).OfType<MSCollection>().FirstOrDefault() is not { } collection) return;
        var (rules, ground, signs, found) = (Rules(), new BuiltGround(), new ConcurrentBag<GarageSign>(), new ConcurrentBag<string>());
        // Cells of all grids are grouped together, because a cell's path is made of the world and
        // the scene name only: two cells of one name would share one package.
        foreach (var twice in collection.parents.SelectMany(parent => parent.cells).GroupBy(cell => cell.sceneName).Where(cells => cells.Count() > 1)) found.Add($"{name}: the cell {twice.Key} stands in two grids");
        Parallel.ForEach(collection.parents.SelectMany(parent => parent.cells.Select(cell => (parent.Quality, cell.sceneName))), cell =>
        {
            var path = BuiltContent.Cells + name + "/" + cell.sceneName;
            // Cells of every quality must exist, but only those of low quality are opened.
            if (!content.Has(path)) found.Add($"{name}: the cell {cell.sceneName} is missing");
            else if (cell.Quality == SettingsData.Qualities.Low)
                foreach (var root in content.Objects(path).OfType<SceneObject>())
                {
                    Look(rules, cell.sceneName, root, found);
                    // Called from several threads at once, so BuiltGround must keep its cells and
                    // faces in concurrent collections.
                    ground.Add(root);
                    foreach (var sign in root.AllInChildren<GarageSign>(true)) signs.Add(sign);
                }
        });
        // The signs are complete only once the loop over all cells has ended.
        GarageRules.Check(rows, world, signs);
        // All three rules are left out unless both graphs can be read.
        if (Graph("NavigationGrid") is { } traffic && Graph("GpsGrid") is { } gps)
        {
            GroundRules.Check(rows, world, ground, traffic, gps, found.Add);
            RouteRules.Check(rows, world, traffic, gps, found.Add);
            TrafficRules.Check(rows, world, traffic, found.Add);
        }
        // Comes last because the rules above add to the same bag through found.Add.
        findings.AddRange(found);

        // For a world named "North" the traffic graph is the resource
        // "NavigationGridNorthOcclusion".
        GameData? Graph(string kind) => content.Bytes($"{kind}{name}Occlusion") is { } bytes ? NavigationGridBinary.Read(new MemoryStream(bytes)) : null;
    }

    /// <summary>
    /// Labels may write the key of a text in any case, so the set ignores case.
    /// </summary>
    private SceneRules Rules() => new(content, tables[DeployFiles.Texts].AsObject().Select(text => text.Key).ToHashSet(StringComparer.OrdinalIgnoreCase));

    private static void Look(SceneRules rules, string path, SceneObject root, ConcurrentBag<string> found)
    {
        foreach (var (o, problem) in rules.Check(root)) found.Add($"{path}, {o.Name}: {problem}");
    }
}
