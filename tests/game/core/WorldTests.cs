/*
 * Checks where WorldInfo puts the player when worlds change, and how StoredValues writes places
 * and numbers. The constructor resets the services and clears Preferences, where places are kept
 * between runs. A test saves a pose, moves to another world with RestoreWorldPosition or a customs
 * post, and then returns to see whether the first world kept its pose. No frames are stepped, so
 * the calls themselves must have done the work.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.Core;

public class WorldTests
{
    public WorldTests()
    {
        Services.ResetAll();
        RealTables.Use(RealTables.Packed);
        // Stored values are not part of the services; one left by another test would change the
        // world and place expected at the start.
        Preferences.DeleteAll();
    }

    [Fact]
    public void Each_world_keeps_its_pose()
    {
        PatchTemplate first = PatchTemplates.Instance.GetPatch(1)!, other = PatchTemplates.Instance.GetPatch(4)!;
        Assert.Equal(PatcheType.Switzerland, WorldInfo.CurrentPatch);
        Assert.Equal(first.StartPosition, WorldInfo.PlayerPosition);
        WorldInfo.RoadEntered();
        var pose = Turn.FromEuler(0, 90, 0);
        WorldInfo.SavePlayerPosition(new Vector3(700, 5, 900), pose, null);
        // Nothing was saved for this world yet, so its start position is used.
        WorldInfo.RestoreWorldPosition(other);
        Assert.Equal(other.StartPosition, WorldInfo.PlayerPosition);
        WorldInfo.RestoreWorldPosition(first);
        Assert.Equal(new Vector3(700, 5, 900), WorldInfo.PlayerPosition);
        // Compared with a tolerance, since float rotations needn't match exactly.
        Assert.True(Turn.Angle(pose, WorldInfo.PlayerRotation) < 0.1f);
    }

    [Fact]
    public void Whoever_leaves_a_forced_world_is_in_the_next_one()
    {
        (BuildSettings.Get.ForcePatch, BuildSettings.Get.currentPatch) = (true, PatcheType.Switzerland);
        WorldInfo.RoadEntered();
        WorldInfo.SavePlayerPosition(new Vector3(700, 5, 900), Quaternion.Identity, null);
        var other = PatchTemplates.Instance.GetPatch(4)!;
        WorldInfo.RestoreWorldPosition(other);
        // The forced Switzerland must not hold the player back once he has moved on; patch 4 is
        // FTUE.
        Assert.Equal((PatcheType.FTUE, other.StartPosition), (WorldInfo.CurrentPatch, WorldInfo.PlayerPosition));
        WorldInfo.RestoreWorldPosition(PatchTemplates.Instance.GetPatch(1)!);
        Assert.Equal(new Vector3(700, 5, 900), WorldInfo.PlayerPosition);
    }

    [Fact]
    public void Whoever_quits_on_the_way_across_a_border_stands_at_the_post_of_the_new_world_and_finds_the_old_one_as_he_left_it()
    {
        BuildSettings.Get.AssetBundlesMode = AssetBundlesMode.NO_ASSET;
        SceneLoader.instance.Initialize();
        WorldInfo.RoadEntered();
        WorldInfo.SavePlayerPosition(new Vector3(700, 5, 900), Quaternion.Identity, null);
        // Stands in for the truck's place at departure. It replaces 700, 5, 900, so the old world
        // is later found at 300, 5, 100.
        WorldTravel.CachePose = () => WorldInfo.SavePlayerPosition(new Vector3(300, 5, 100), Quaternion.Identity, null);
        var post = Array.Find(CustomsPointsTemplates.Instance.Templates, p => p.patch_id == 4)!;
        Haulvane.Game.Quests.UIWorldPointController.CustomsTeleport(post);
        // Acts as the quit: what is read below can no longer come from the pose held in memory.
        WorldInfo.ForgetPose();
        Assert.Equal((PatcheType.FTUE, post.TruckPosition()), (WorldInfo.CurrentPatch, WorldInfo.PlayerPosition));
        WorldInfo.RestoreWorldPosition(PatchTemplates.Instance.GetPatch(1)!);
        Assert.Equal(new Vector3(300, 5, 100), WorldInfo.PlayerPosition);
    }

    [Theory]
    [InlineData("")]
    [InlineData("not base 64 !")]
    [InlineData("AAAAwH8AAMB/AADAfw==")]
    public void A_stored_place_that_makes_no_sense_counts_as_missing(string text)
    {
        Preferences.SetString("PlayerPosition", text);
        Assert.Null(StoredValues.GetVector("PlayerPosition"));
        StoredValues.SetVector("PlayerPosition", new(1, 2, 3));
        // Pins the exact text, because places stored earlier must stay readable.
        Assert.Equal("AAAAgD8AAABAAABAQA==", Preferences.GetString("PlayerPosition"));
        // Beyond 32 bits and negative, so a cut or a lost sign would show.
        StoredValues.SetLong("t", -5_000_000_000);
        Assert.Equal(-5_000_000_000, StoredValues.GetLong("t"));
    }
}
