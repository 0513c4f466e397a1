using Haulvane.Content;
using Haulvane.Game.Core;

// "--all" makes everything anew; a folder stands for "packaged" in the repository.
var repository = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../.."));
var output = args.FirstOrDefault(a => !a.StartsWith("--", StringComparison.Ordinal)) ?? Path.Combine(repository, "packaged");
GameLayers.Define();
var content = Path.Combine(repository, "content");
try
{
    return new Packaging(content, output)
    {
        Items = ContentPlan.Items(content),
        PlainFiles = ContentPlan.PlainFiles,
        TableSources = ContentPlan.TableSources,
        MeasureDistances = rows => ZoneDistances.Measure(rows, output),
    }.Run(everything: args.Contains("--all")) ? 0 : 1;
}
catch (InvalidDataException error)
{
    // The build shows only lines of this form.
    Console.Error.WriteLine($"content: error: {error.Message}");
    return 1;
}
