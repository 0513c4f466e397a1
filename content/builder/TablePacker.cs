using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Turns the tables and texts that people edit into the files of the packaged data deploy.</summary>
public static class TablePacker
{
    private static readonly JsonSerializerOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <param name="measureDistances">Puts the lengths of the roads as they were built in place of the planned ones, once all other tables are written.</param>
    public static void Write(string contentFolder, string outputFolder, Action<JsonArray>? measureDistances = null)
    {
        const string distances = "distances_between_zones";
        Directory.CreateDirectory(outputFolder);
        var files = Read(contentFolder);
        foreach (var (name, table) in files)
            if (name != distances) Replace(Path.Combine(outputFolder, name), table);
        measureDistances?.Invoke(files[distances].AsArray());
        Replace(Path.Combine(outputFolder, distances), files[distances]);
    }

    /// <summary>All files of the deploy by name, as the game will read them.</summary>
    public static IReadOnlyDictionary<string, JsonNode> Read(string contentFolder)
    {
        var tableFolder = Path.Combine(contentFolder, "tables");
        var made = MadeTables.Make(contentFolder, name => ReadTable(name, Path.Combine(tableFolder, name + ".json")));
        var files = new Dictionary<string, JsonNode>();
        foreach (var name in DeployFiles.Tables)
        {
            var source = Path.Combine(tableFolder, name + ".json");
            files[name] = made.TryGetValue(name, out var rows) ? JsonSerializer.SerializeToNode(rows, Compact)!
                : File.Exists(source) ? ReadTable(name, source)
                : new JsonArray();
        }
        files[DeployFiles.Texts] = ReadTexts(Path.Combine(contentFolder, "texts"));
        return files;
    }

    internal static JsonNode Parse(string path)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(path), documentOptions: Lenient)!;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)}: {error.Message}", error);
        }
    }

    private static JsonArray ReadTable(string name, string path)
    {
        try
        {
            var source = Parse(path);
            return source is JsonObject settings ? Settings(name, settings) : (JsonArray)Expand("", source)!;
        }
        catch (Exception error) when (error is FormatException or InvalidOperationException)
        {
            throw new InvalidDataException($"{name}: {error.Message}", error);
        }
    }

    /// <summary>Settings are written as one object; the game reads them as rows of texts.</summary>
    private static JsonArray Settings(string name, JsonObject settings)
    {
        var capital = name is "config_fuel" or "config_energy" or "config_durability";
        var rows = new JsonArray();
        foreach (var (key, value) in settings)
            rows.Add(new JsonObject
            {
                [capital ? "Key" : "key"] = key,
                [capital ? "Value" : "value"] = value!.ToString(),
            });
        return rows;
    }

    private static JsonNode? Expand(string field, JsonNode? node)
    {
        switch (Shorthand.Expand(field, node))
        {
            case JsonObject record:
                var fields = new JsonObject();
                foreach (var (name, value) in record) fields[name] = Expand(name, value);
                return fields;
            case JsonArray list:
                var entries = new JsonArray();
                foreach (var entry in list) entries.Add(Expand("", entry));
                return entries;
            case var value:
                return value?.DeepClone();
        }
    }

    /// <summary>English and Russian stand side by side, by subject; each other language has a file of its own.</summary>
    private static JsonObject ReadTexts(string folder)
    {
        var texts = new JsonObject();
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            foreach (var (key, text) in (JsonObject)Parse(path))
                if (!texts.TryAdd(key, text?.DeepClone()))
                    throw new InvalidDataException($"{Path.GetFileName(path)}: the text \"{key}\" stands in another file too");
        var languages = Path.Combine(folder, "languages");
        if (!Directory.Exists(languages)) return texts;
        foreach (var path in Directory.GetFiles(languages, "*.json").Order(StringComparer.Ordinal))
            foreach (var (key, text) in (JsonObject)Parse(path))
                // What is not in English any more is of no use to anybody.
                if (texts[key] is JsonObject row) row[Path.GetFileNameWithoutExtension(path)] = text?.DeepClone();
        return texts;
    }

    /// <summary>An unchanged file keeps its time stamp, so that nothing after it is built again.</summary>
    private static void Replace(string path, JsonNode content)
    {
        var bytes = JsonSerializer.SerializeToUtf8Bytes(content, Compact);
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes)) return;
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
