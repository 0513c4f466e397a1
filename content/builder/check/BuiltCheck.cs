/*
 * Compares what a packaged build holds with what tables, code, worlds and components name, and
 * returns each mismatch as a line of text. Run works through paths, cells and cargos on one
 * thread, then opens prefabs and scenes in parallel. Missing paths may be excused by entries of
 * notYetMade; entries that excused nothing are themselves reported, so that step must follow both
 * path loops. All steps share the list of findings, which Run sorts at the end.
 */
using System.IO.Enumeration;
using System.Text.Json.Nodes;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>
/// Looks for whatever the game will ask for in vain: paths that tables, scenes and code name, cells of the worlds, sound events, texts on labels.
/// What is still to be made stands in "NotYetMade.txt" and nowhere else.
/// </summary>
public sealed class BuiltCheck(BuiltContent content, IReadOnlyDictionary<string, JsonNode> tables, IReadOnlyList<string> notYetMade)
{
    private readonly List<string> findings = [];
    /// <summary>
    /// Entries of notYetMade that have covered at least one missing path in this run.
    /// </summary>
    private readonly HashSet<string> excused = [];

    /// <summary>
    /// Lines are trimmed first, so an indented "#" still marks a comment.
    /// </summary>
    public static IReadOnlyList<string> NotYetMade(string contentFolder) =>
        [.. File.ReadLines(Path.Combine(contentFolder, "NotYetMade.txt")).Select(line => line.Trim()).Where(line => line.Length > 0 && line[0] != '#')];

    /// <param name="sources">The folder of the program's own sources.</param>
    public IReadOnlyList<string> Run(string sources)
    {
        var rows = new CheckedTables(tables, findings);
        foreach (var (row, field, path) in PathsInTables.Of(rows))
            if (IsMissing(path)) row.Report(field, $"there is no \"{path}\"");
        // A whole path may name a package or a folder with something in it, hence the added "/".
        // Any other path is only a start: "Textures/Ro" is content if "Textures/RoadSigns/a"
        // exists.
        foreach (var (file, path, isWhole) in PathsInCode.In(sources))
            if (!(isWhole ? content.Has(path) || content.HasAnyUnder(path + "/") : content.HasAnyUnder(path)) && !IsExcused(path)) findings.Add($"{file}: there is no \"{path}\"");
        Cells();
        Cargos(rows);
        Parallel.ForEach(content.Packages.Where(path => path.StartsWith("Prefabs/", StringComparison.OrdinalIgnoreCase) || path.StartsWith("Scenes/", StringComparison.OrdinalIgnoreCase)), Inside);
        findings.AddRange(notYetMade.Where(entry => !excused.Contains(entry)).Select(entry => $"NotYetMade.txt: \"{entry}\" is there, or nobody asks for it any more"));
        // One problem can be met several times, and the parallel step adds in changing order;
        // Distinct and the sort give the same list for the same build.
        return [.. findings.Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// The order matters: IsExcused marks an entry as used, so it may be asked only about paths
    /// that are really missing.
    /// </summary>
    private bool IsMissing(string path) => !content.Has(path) && !IsExcused(path);

    private bool IsExcused(string path)
    {
        // Entries may hold * and ?, and case is ignored: "textures/new_*" covers
        // "Textures/New_Door". Only the first entry that matches is marked as used.
        if (notYetMade.FirstOrDefault(entry => FileSystemName.MatchesSimpleExpression(entry, path)) is not { } entry) return false;
        excused.Add(entry);
        return true;
    }

    private void Cells()
    {
        // Only a world whose package reads as one entry with a single MSCollection root has its
        // cells checked; others are passed over.
        foreach (var world in tables["patches"].AsArray().Select(row => row!["title"]!.ToString()))
            if (content.Read(world)?.Read() is [{ Roots: [MSCollection collection] }])
                foreach (var cell in collection.parents.SelectMany(parent => parent.cells))
                    if (!content.Has($"Scenes/MapStreamer/{world}/{cell.sceneName}")) findings.Add($"{world}: the cell {cell.sceneName} is missing");
    }

    /// <summary>A trailer shows its cargo by switching on the child of that name.</summary>
    private void Cargos(CheckedTables rows)
    {
        foreach (var row in rows.Rows("trailers"))
        {
            // If the exterior cannot be read, the list of names is empty and every cargo with a
            // model is reported for this trailer.
            var names = content.Read($"Prefabs/Trailer/{row.Text("trailer_prefab")}/{row.Text("trailer_prefab")}_Exterior_High")?.Texts ?? [];
            // A cargo that is not found, or whose model is the text "null", has nothing to show
            // and is skipped.
            foreach (var id in row.List("trailer_random_cargos"))
                if (rows.Find("cargos", (int)id!["cargo_id"]!)?.Text("cargo_model") is { } cargo and not "null" && !names.Contains(cargo)) row.Report("trailer_random_cargos", $"the trailer has no \"{cargo}\"");
        }
    }

    /// <summary>Components that name something by a text.</summary>
    private void Inside(string path)
    {
        foreach (var root in (content.Read(path)?.Read() ?? []).SelectMany(entry => entry.Roots).OfType<SceneObject>())
        {
            // A label without a key of its own is looked up by the text that it shows.
            foreach (var label in root.AllInChildren<LocalizationStaticText>(true)) Text(label.Object, label.key.Length > 0 ? label.key : label.Get<UiLabel>()?.Text ?? "");
            foreach (var label in root.AllInChildren<LocalizationStatic3DText>(true)) Text(label.Object, label.Get<TextRenderer>()?.Text ?? "");
            foreach (var truck in root.AllInChildren<AudioTruckSound>(true))
                foreach (var name in new[] { truck._TruckEvent, truck._HornEvent, truck._ReverseBeepEvent, truck._AirEvent, truck._BrokeEvent, truck._CrashEvent, truck._SquekOnEvent, truck._SquekOffEvent, truck._TireScreamEvent })
                    Sound(truck.Object, truck._bank + "/" + name);
            foreach (var car in root.AllInChildren<AudioAutobotSound>(true))
                foreach (var name in new[] { car._AutobotEngine, car._AutobotHorn }) Sound(car.Object, name);
        }

        void Text(SceneObject o, string key)
        {
            if (!Texts.Contains(key)) Report(o, $"there is no text \"{key}\"");
        }

        void Sound(SceneObject o, string name)
        {
            // Only a name of exactly two parts carries its bank: "City/Horn" is sought as Horn in
            // City, while plain "Horn" is sought in Traffic.
            var (bank, sound) = name.Split('/') is [var b, var s] ? (b, s) : ("Traffic", name);
            // The bank is looked for among the resources first, so EventsOf is not called for one
            // that does not exist.
            if (!content.Resources.Contains("Sounds/" + bank) || !EventsOf(bank).Contains(sound)) Report(o, $"there is no sound \"{name}\"");
        }

        // Inside runs on several threads at once and the list is a plain one, so adding needs the
        // lock.
        void Report(SceneObject o, string problem) { lock (findings) findings.Add($"{path}, {o.Name}: {problem}"); }
    }

    private HashSet<string> Texts => texts ??= tables[DeployFiles.Texts].AsObject().Select(text => text.Key).ToHashSet(StringComparer.OrdinalIgnoreCase);
    private HashSet<string>? texts;

    /// <summary>
    /// Threads may race to add a bank, but they all get the one Lazy that was stored, so each bank
    /// is read once.
    /// </summary>
    private readonly System.Collections.Concurrent.ConcurrentDictionary<string, Lazy<HashSet<string>>> events = [];

    /// <summary>
    /// A package that is not a single SoundBank counts as a bank without events, so every sound
    /// sought in it is reported.
    /// </summary>
    private HashSet<string> EventsOf(string bank) => events.GetOrAdd(bank, name => new(() =>
        content.Read("Sounds/" + name)?.Read() is [{ Roots: [SoundBank sounds] }] ? [.. sounds.Events.Select(e => e.Name)] : [])).Value;
}
