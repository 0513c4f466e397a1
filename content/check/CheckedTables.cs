using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>The packed tables as the rules read them, and the place where they write down what is wrong.</summary>
internal sealed class CheckedTables(IReadOnlyDictionary<string, JsonNode> files, List<string> findings)
{
    private readonly Dictionary<string, Dictionary<int, CheckedRow>> known = [];

    public JsonObject Texts => (JsonObject)files[DeployFiles.Texts];

    public IEnumerable<CheckedRow> Rows(string file) =>
        files[file].AsArray().Select(row => new CheckedRow(file, row!.AsObject(), findings));

    public IEnumerable<CheckedRow> AllRows() => DeployFiles.Tables.SelectMany(Rows);

    public bool Has(string file, int id) => Find(file, id) != null;

    /// <summary>The first row of that number.</summary>
    public CheckedRow? Find(string file, int id)
    {
        if (!known.TryGetValue(file, out var rows))
        {
            known[file] = rows = [];
            foreach (var row in Rows(file)) rows.TryAdd(row.Whole("id"), row);
        }
        return rows.GetValueOrDefault(id);
    }

    public void Report(string file, string problem) => findings.Add($"{file}: {problem}");
}

/// <summary>One row of a table.</summary>
internal sealed class CheckedRow(string file, JsonObject fields, List<string> findings)
{
    private static readonly string[] Keys = ["id", "level", "type", "day_number", "time_minutes", "pointer_id", "patch_id", "title", "Name", "key", "Key", "resource_id"];

    public string File => file;
    public JsonObject Fields => fields;
    public string Key => (Keys.Select(key => fields[key]).FirstOrDefault(value => value != null) ?? "?").ToString();

    public int Whole(string field) => fields[field] is JsonValue value && value.TryGetValue<int>(out var whole) ? whole : 0;

    public float Number(string field) => float.TryParse(Text(field), CultureInfo.InvariantCulture, out var number) ? number : 0;

    public string Text(string field) => fields[field]?.ToString() ?? "";

    public JsonArray List(string field) => fields[field] as JsonArray ?? [];

    public Vector3 Vector(string prefix = "") => new(Number(prefix + "x"), Number(prefix + "y"), Number(prefix + "z"));

    public void Report(string field, string problem) => findings.Add($"{file}, row {Key}, {field}: {problem}");

    /// <summary>Every value of the row with the name of its field; the entries of a list carry the name of the list.</summary>
    public IEnumerable<(string Field, JsonNode Value)> Everything() => Walk("", fields);

    private static IEnumerable<(string, JsonNode)> Walk(string field, JsonNode node)
    {
        if (field != "") yield return (field, node);
        var inner = node switch
        {
            JsonObject record => record.Where(member => member.Value != null).SelectMany(member => Walk(NameOf(field, member.Key), member.Value!)),
            JsonArray list => list.Where(entry => entry != null).SelectMany(entry => Walk(field, entry!)),
            _ => [],
        };
        foreach (var found in inner) yield return found;
    }

    /// <summary>The one title that is no text: the name of a product in the store.</summary>
    private static string NameOf(string record, string field) => record == "price_inapp" ? "product" : field;
}
