using System.Text.Json.Nodes;

namespace Haulvane.Content.Tests;

/// <summary>Whether all that the game will ask for is there, in the content as it was built.</summary>
public class BuiltCheckTests
{
    private readonly BuiltContent content = BuiltContent.Open(Path.Combine(TableTests.ContentFolder, "..", "packaged"));
    private readonly IReadOnlyDictionary<string, JsonNode> tables = TablePacker.Read(TableTests.ContentFolder);
    private readonly List<string> notYetMade = [.. BuiltCheck.NotYetMade(TableTests.ContentFolder)];

    [Fact]
    public void Nothing_is_missing() => Assert.True(Findings().Length == 0, Findings());

    [Fact]
    public void Whatever_is_missing_is_named_with_who_asks_for_it()
    {
        Assert.True(content.Bundles.Remove("UI/TrucksIcons/Finch"));
        Assert.True(content.Bundles.Remove("Scenes/MapStreamer/Switzerland/Switzerland_x3_y0_z5_Low"));
        Assert.True(content.Resources.Remove("GpsGridSwitzerlandOcclusion"));
        Assert.True(content.Resources.Remove("OrbitalCameraSettings"));
        Assert.True(content.Resources.Remove("Prefabs/UIBlackout"));
        Assert.True(content.Resources.Remove("Sounds/TruckAmerica"));
        tables["cargos"][1]!["cargo_model"] = "Coil";
        tables["LocalizationData"].AsObject().Remove("label.resume");
        notYetMade.Add("UI/Reward/HARD");

        var findings = Findings();

        Assert.All(
        [
            "trucks, row 1, truck_icon: there is no \"UI/TrucksIcons/Finch\"", "Switzerland: the cell Switzerland_x3_y0_z5_Low is missing", "there is no \"GpsGridSwitzerlandOcclusion\"",
            "CamRecords.cs: there is no \"OrbitalCameraSettings\"", "UIBlackout.cs: there is no \"Prefabs/UIBlackout\"", "there is no sound \"TruckAmerica/Engine\"",
            "the trailer has no \"Coil\"", "there is no text \"label.resume\"", "\"UI/Reward/HARD\" is there",
        ], finding => Assert.Contains(finding, findings));
    }

    private string Findings() => string.Join("\n", new BuiltCheck(content, tables, notYetMade).Run(Path.Combine(TableTests.ContentFolder, "..", "src", "game")));
}
