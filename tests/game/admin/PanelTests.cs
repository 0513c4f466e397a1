/*
 * Checks three tools of the admin panel: the dropdown with a search bar, the file with the times
 * of a session, and the reset of an account. The dropdown is driven as a player would, by text put
 * into the bar and the end of the edit, and the ids it reports are collected. The other two work
 * on real temporary folders, which each test deletes at its end.
 */
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.UI;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Admin;

public sealed class PanelTests : UITest
{
    /// <summary>
    /// Keeps the id of each reported change in order. The ids 7 to 9 differ from the positions 0 to
    /// 2, so a mix-up of the two would show.
    /// </summary>
    private sealed class Trucks : UIDropdownController
    {
        public readonly List<int> Chosen = [];
        private string current = "Hauler 450";
        protected override List<string> GetOptions() => [Add("Hauler 450", 7), Add("Hauler 500", 8), Add("Tug 500", 9)];
        protected override string GetRealActiveDropdownItem() => current;

        protected override void DropdownChange(DropdownItem item)
        {
            Chosen.Add(item.RealId);
            current = item.Title;
        }
    }

    [Fact]
    public void A_long_list_is_searched_by_name_or_pattern()
    {
        var list = new Trucks();
        var card = AdminPieces.Card("Trucks", p => [p.Searches(list, "Trucks")], AdminPieces.Search("Trucks"));
        Show(new Piece { Place = Place.At(100, 100, 400, 300), Children = [card] });
        Run(0.1f);
        var bar = list._uiDropdownSearchBar!;
        // Showing the list fills the bar with the current title but must not count as a choice.
        Assert.Equal(("Hauler 450", 0), (bar.Input, list.Chosen.Count));

        void Type(string text)
        {
            bar._inputField!.Text = text;
            list.OnEndEdit();
        }
        // Case does not matter, and a single hit is chosen without a click.
        Type("HAULER 500");
        Assert.Equal([8], list.Chosen);

        // Picking the first of what was found counts, and the whole list comes back.
        Type("5.0$");
        // The dot stands for any character, so the pattern fits the two titles ending in 500 but
        // not "Hauler 450", where only one character follows the 5. With two hits nothing is
        // chosen yet, and the bar stays open.
        Assert.True(bar.IsOpen);
        Assert.Equal(["Hauler 500", "Tug 500"], bar.Options);
        bar.Value = 0;
        Run(0.1f);
        Assert.Equal([8, 8], list.Chosen);
        // The value is now 1, the place of "Hauler 500" in the whole list, and no longer its place
        // 0 among the hits.
        Assert.Equal((3, 1, false), (bar.Options.Count, bar.Value, bar.IsOpen));

        // What matches nothing gives way to what is chosen; what is no pattern, or one without end, changes nothing.
        Type("ship");
        Assert.Equal("Hauler 500", bar.Input);
        // The first does not parse. The second nests repetitions, which can take exponential time
        // on a title that does not fit, so the search has to give up by itself or the test would
        // hang.
        foreach (var bad in new[] { "(", "^(([a-z ])+.)+[A-Z]([a-z ])+$" }) Assert.True(list.SortDropdown(bad) is null or { Count: < 3 });
        Assert.Equal([8, 8], list.Chosen);
    }

    [Fact]
    public void The_session_file_has_the_seconds_of_each_finished_delivery()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-session").FullName;
        Folders.Persistent = folder;
        BuildSettings.Get.markets.market = TargetMarket.GOOGLE_TEST;
        QuestInfo first = new() { QuestId = 1001, QuestStatus = QuestStatusEnum.Started }, second = new() { QuestId = 1002, QuestStatus = QuestStatusEnum.Started };
        QuestsData.QuestsStateData.AddRange([first, second]);
        new SceneObject("Timer").Add<UIAdminSessionTimer>();
        Run(0.1f);
        var begun = Time.RealTime;
        // The times are handed in, so nobody has to wait for them. The completion is first seen by
        // the update at 42, which fixes the delivery at 42 seconds; the one at 60 must add
        // nothing, and the unfinished delivery stays out of the file and the sum.
        UIAdminSessionTimer.UpdateCollection(begun + 10);
        first.QuestStatus = QuestStatusEnum.Completed;
        UIAdminSessionTimer.UpdateCollection(begun + 42);
        UIAdminSessionTimer.UpdateCollection(begun + 60);
        var text = File.ReadAllText(Assert.Single(Directory.GetFiles(folder + "/SessionInfo")));
        Assert.Matches(@"  1001 .* - 42 cек: \n", text);
        Assert.DoesNotContain("1002", text);
        Assert.EndsWith("Общее время в заданиях: 42 сек \n", text);
        // Slashes, colons and spaces are replaced, since not every file system takes them in a
        // name.
        Assert.Equal("12-03-2026_9.05.01_PM", UIAdminSessionTimer.FileNameOf("12/03/2026 9:05:01 PM"));
        Folders.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_reset_deletes_the_games_own_folders_and_nothing_else()
    {
        var (folder, other) = (Directory.CreateTempSubdirectory("haulvane-reset").FullName, Directory.CreateTempSubdirectory("haulvane-other").FullName);
        foreach (var name in new[] { "Save", "Logs", "Quests" }) Directory.CreateDirectory($"{folder}/{name}/inside");
        File.WriteAllText(folder + "/file", "");
        File.WriteAllText(other + "/photo", "");
        // A reset that followed the link would delete the photo in the other folder.
        Directory.CreateSymbolicLink(folder + "/link", other);
        foreach (var refused in new[] { "", "/", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) }) Assert.True(AccountReset.IsForeign(refused));
        AccountReset.DeleteFolders(folder);
        // Ordinal order puts capitals before small letters, so "Logs" comes first. Save and Quests
        // are gone with their contents; the logs, the loose file and the link remain.
        Assert.Equal(["Logs", "file", "link"], Directory.GetFileSystemEntries(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal)!);
        Assert.True(File.Exists(other + "/photo"));
        Directory.Delete(folder, recursive: true);
        Directory.Delete(other, recursive: true);
    }
}
