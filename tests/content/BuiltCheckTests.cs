/*
 * Runs BuiltCheck over the packaged content, the tables and the game's sources. One test expects
 * no findings at all; the other spoils the loaded content and tables in memory and expects each
 * mistake to be named. The content must have been packaged beforehand into the folder beside the
 * content folder.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content.Tests;

/// <summary>Whether all that the game will ask for is there, in the content as it was built.</summary>
public class BuiltCheckTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so these are loaded again and the spoiled entries
    /// do not reach the other test.
    /// </summary>
    private readonly BuiltContent content = BuiltContent.Open(Path.Combine(TableTests.ContentFolder, "..", "packaged"));
    private readonly IReadOnlyDictionary<string, JsonNode> tables = TablePacker.Read(TableTests.ContentFolder);

    /// <summary>
    /// The findings are also the failure message, so a failed run lists them.
    /// </summary>
    [Fact]
    public void Nothing_is_missing() => Assert.True(Findings().Length == 0, Findings());

    /// <summary>One mistake of each kind; each finding must lead a person to it.</summary>
    [Fact]
    public void Whatever_is_wrong_is_named_with_who_asks_for_it()
    {
        // Remove must return true: if an entry is renamed, the test fails here and not later at a
        // finding that never comes.
        Assert.True(content.Bundles.Remove("UI/TrucksIcons/Finch"));
        Assert.True(content.Bundles.Remove("Scenes/MapStreamer/Switzerland/Switzerland_x5_y0_z2_Low"));
        // One stray bundle leads to two findings: nobody asks for it, and the manifest does not
        // list it.
        content.Bundles.Add("UI/License/Forgotten");
        Assert.True(content.Resources.Remove("OrbitalCameraSettings"));
        Assert.True(content.Resources.Remove("Prefabs/UIBlackout"));
        Assert.True(content.Resources.Remove("Sounds/TruckAmerica"));
        Assert.True(content.Resources.Remove("Sounds/UI"));
        TableTests.Row(tables["cargos"], "2")["cargo_model"] = "Coil";
        tables["LocalizationData"].AsObject().Remove("label.resume");
        TableTests.Row(tables["bank"], "1")["bank_items"]![0]!["price"] = new JsonObject { ["price_inapp"] = new JsonObject { ["title"] = "hard_21" } };
        // Expected 14.0 m above the ground, so the ground lies at 26 m here; for waypoint 104
        // below, 32 is 2 m too low, so it lies at 34 m. Reshaping the land there changes these
        // numbers.
        TableTests.Row(tables["patches"], "1")["start_y"] = 40;
        TableTests.Row(tables["waypoints"], "104")["truck_y"] = 32;
        // A place is reported under its first column: z is changed here, but the finding names x.
        // The same goes for start_y, truck_y and camera_direction_y.
        TableTests.Row(tables["waypoints"], "102")["z"] = 1750;
        TableTests.Row(tables["garage_waypoints"], "1")["signID"] = 9;
        TableTests.Row(tables["garage_waypoints"], "2")["camera_direction_y"] = 0;
        // The areas stay in the table and only their rectangles are emptied.
        foreach (var area in tables["traffic_locations"].AsArray().Where(area => area!["patch"]!.ToString() == "Switzerland")) area!["traffic_location_rectangles"] = new JsonArray();

        // Taken once, after all mistakes are in, so the checks must get past each mistake to reach
        // the rest.
        var findings = Findings();

        Assert.All(
        [
            "trucks, row 1, truck_icon: there is no \"UI/TrucksIcons/Finch\"", "Switzerland: the cell Switzerland_x5_y0_z2_Low is missing", "UI/License/Forgotten: nobody asks for it",
            "UI/License/Forgotten: is not in the manifest", "CamRecords.cs: there is no \"OrbitalCameraSettings\"", "UIBlackout.cs: there is no \"Prefabs/UIBlackout\"",
            "there is no sound \"TruckAmerica/Engine\"", "AudioSoundsController.cs: there is no sound \"UI/Click1\"", "the trailer has no \"Coil\"", "there is no text \"label.resume\"", "the store does not sell \"hard_21\"",
            "patches, row 1, start_x: lies 14.0 m above the ground", "waypoints, row 104, truck_x: lies -2.0 m above the ground", "waypoints, row 102, x: lies more than 100 m from any road",
            "Switzerland: a hole under the road", "garage_waypoints, row 1, signID: has no board", "garage_waypoints, row 2, camera_x: does not look at the garage", "Switzerland: no traffic is planned",
        ], finding => Assert.Contains(finding, findings));
    }

    /// <summary>
    /// One text with a line for each finding; the expected pieces are looked for anywhere in it.
    /// </summary>
    private string Findings() => string.Join("\n", new BuiltCheck(content, tables).Run(Path.Combine(TableTests.ContentFolder, "..", "src", "game")));
}
