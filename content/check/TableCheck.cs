using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>
/// Looks for whatever would surprise a player in the packed tables: ids, texts and rows that are named and do not exist,
/// prices of nothing, loads that no truck can take. Every finding names the file, the row and the field.
/// </summary>
public static class TableCheck
{
    public static IReadOnlyList<string> Run(IReadOnlyDictionary<string, JsonNode> files)
    {
        var findings = new List<string>();
        foreach (var name in DeployFiles.Tables)
            if (!files.TryGetValue(name, out var table) || table is not JsonArray)
                findings.Add($"{name}: the file is missing or no list");
        if (findings.Count > 0) return findings;

        var tables = new CheckedTables(files, findings);
        RecordRules.Check(tables);
        IdRules.Check(tables);
        TextRules.Check(tables);
        PriceRules.Check(tables);
        SettingRules.Check(tables);
        SeriesRules.Check(tables);
        LightRules.Check(tables);
        StatRules.Check(tables);
        PointRules.Check(tables);
        QuestRules.Check(tables);
        return findings;
    }
}
