/*
 * Opens the large map in the running game and uses its signs, keys and panels as a player would,
 * checking the navigation target, the visible labels and the truck's position. The first test is
 * one long session in which each step starts from the map as the step before left it, so its
 * blocks cannot be reordered freely. The others check every kind of sign in every language, and
 * that a chosen way outlasts a restart. Where a click would be ambiguous or too slow, the tests
 * call the map's objects directly.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Tests.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Quests;

using static Steps;

/// <summary>The large map, in the real window.</summary>
public sealed class MapTests
{
    [Fact]
    public void The_map_leads_to_garages_and_other_worlds()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        ServerEmulator.Player!.account.CurrencyHard = 10;
        Balance.SetHard(10);
        driver.Click("Minimap/Map");
        driver.Run(1.5f);
        driver.Picture("map 1 open");
        driver.Click("BonusKey/Bonus");
        driver.Click("Online bonus/Close");

        // Towns are called as the player calls them.
        var town = Objects.All<UINodeMarker>().First(m => m.Text!.Text == "Altmoos");
        // The marker is held on to while the map closes, the language changes and the map opens
        // again. The same marker then has to bear the Russian name.
        UIMapController.instance!.CloseAtGame();
        SettingsData.Language.Value = SettingsData.Languages.RU;
        UIMapController.instance.OpenPanelMap();
        driver.Run(0.5f);
        Assert.Equal("Альтмос", town.Text!.Text);
        SettingsData.Language.Value = SettingsData.Languages.EN;
        Assert.Equal("SWITZERLAND", Objects.Find<UIMapDescription>()!.PatchName!.Text);

        // Pulled away from the truck, a key at the edge leads back to it.
        for (var i = 0; i < 3; i++) driver.Drag("Paper/Touch", new(-420, -240));
        driver.Run(0.5f);
        driver.Picture("map 2 pulled away");
        // Measured twice with a short step in between, so the two keys have to stay apart from one
        // moment to the next.
        for (var i = 0; i < 2; i++, driver.Run(0.01f))
        {
            var apart = Vector2.Abs(driver.Find("To truck")!.Get<UiRect>()!.Anchored - driver.Find("To garage")!.Get<UiRect>()!.Anchored);
            // Enough room along one axis will do: 10 by 60 passes, 50 by 50 does not.
            Assert.True(MathF.Max(apart.X, apart.Y) >= 56, $"The key to the garage lies {apart} beside the key to the truck.");
        }
        driver.Click("To truck/Key");
        driver.Run(1.5f);

        // Whatever lies in the north-east, its key stays clear of the one for the bonus.
        var (key, far) = (driver.Find("To truck")!.Get<UIMapPlayerCenteringButton>()!, new SceneObject("Far away"));
        (far.Transform.Position, var truck, key.ObjectToCenter) = (key.ObjectToCenter!.Transform.Position + new Vector3(5000, 0, 4000), key.ObjectToCenter, far);
        // The assignment above reads its whole right side before it writes, so truck holds the
        // former target although the key now points to far. It is put back further down.
        driver.Run(0.2f);
        driver.Picture("map 2b north-east");
        // Both are turned into screen positions first, since anchored positions compare only under
        // the same parent.
        var beside = Vector2.Abs(driver.Find("BonusKey/Bonus")!.Get<UiRect>()!.ToScreen(default) - key.Get<UiRect>()!.ToScreen(default));
        Assert.True(beside.X > 116 || beside.Y > 60, $"It lies {beside} beside it.");

        // Nor does the journal cover it.
        var eye = Objects.Find<MapCamera>()!;
        (eye.CoveredLeft, far.Transform.Position) = (0.8f, truck.Transform.Position - new Vector3(5000, 0, 0));
        driver.Run(0.1f);
        // The target now lies far to the west, which would pull the key to the left edge. With 0.8
        // of the left covered it has to keep to the right of 512.
        Assert.True(key.Anchored.X > 512, $"It lies at {key.Anchored}.");
        eye.CoveredLeft = 0;
        key.ObjectToCenter = truck;
        driver.Run(0.2f);
        // With the truck in view again the key stays in the scene and only fades out, so its
        // opacity is what tells.
        Assert.Equal(0, driver.Find("To truck")!.Get<UiGroup>()!.Opacity);

        // The way to a delivery is given up where it was chosen.
        var signs = Objects.Find<UIMapMarkersManager>()!;
        signs.QuestMarkers.First(m => m.Object.Active).Click();
        driver.Run(1);
        driver.Click("Sign window/Keys/Route");
        Assert.NotNull(QuestNavigation.WorldPointTarget);
        driver.Run(1);
        // The sign is found by its place, because the target need not be the very object that the
        // marker holds.
        signs.QuestMarkers.First(m => QuestNavigation.WorldPointTarget!.IsSamePlace(m.QuestWorldPoint!.WayPoint)).Click();
        driver.Click("Sign window/Keys/No route");
        Assert.Null(QuestNavigation.WorldPointTarget);

        // The short panel leads the same ways.
        var panel = Objects.Find<UIWorldPointPanel>(true)!;
        panel.SetCurrentMarker(signs.WorldPointMarkers.First(m => m.PointTemplate is LicensePointTemplate));
        panel.Show();
        Assert.Null(driver.Find("Keys/To garage"));
        driver.Click("Place panel/Keys/Route");
        Assert.IsType<LicensePointTemplate>(QuestNavigation.WorldPointTarget);
        // Setting the same marker once more brings the panel up to date: now that a way is set, it
        // offers to drop it.
        panel.SetCurrentMarker(panel.CurrentMarker!);
        panel.Show();
        driver.Click("Place panel/Keys/No route");
        Assert.Null(QuestNavigation.WorldPointTarget);

        // Another world's map shows the garages there; nothing else can be travelled to.
        driver.Click("Ways/Worlds");
        driver.Run(1);
        driver.Picture("map 3 worlds");

        // The wheel over the list is not for the map.
        var map = Objects.Find<MapRule>()!;
        var zoom = map.CurrentZoom;
        var list = driver.PointAt("Worlds panel/List");
        // With no offset the pointer is over the list and the zoom must stay. At 0.65 of the
        // screen's width further right it is over the map and the zoom must change. The zoom was
        // saved only once, so the list has to come first.
        foreach (var aside in new[] { 0f, Screen.Width * 0.65f })
        {
            SyntheticInput.Move(list + new Vector2(aside, 0));
            SyntheticInput.Wheel(1);
            driver.Run(0.5f);
            Assert.Equal(aside > 0, zoom != map.CurrentZoom);
        }
        var france = PatchTemplates.Instance.GetPatch(PatcheType.France)!;
        // Named here so that the driver can click this one entry among the worlds.
        Objects.All<UIPatchUnit>().First(u => u.Template?.id == france.id).Object.Name = "France";
        driver.Click("France");
        driver.Run(2);
        driver.Picture("map 4 France");
        var markers = Objects.Find<UIMapMarkersManager>()!;
        Assert.Contains(markers.WorldPointMarkers, m => m.PointTemplate is GaragePointTemplate { patch_id: 2 });
        markers.WorldPointMarkers.First(m => m.PointTemplate is GaragePointTemplate { patch_id: 2 }).Click();
        driver.Run(2);
        // A place in another world is shown without a distance.
        Assert.DoesNotContain("km", Objects.Find<UIMapMarkerWindow>()!._textHead!.Text);
        // France is locked: nothing can be chosen there.
        driver.Click("Keys/Route");
        driver.Run(0.5f);
        driver.Picture("map 4 no way into France");
        Assert.Null(QuestNavigation.WorldPointTarget);
        Objects.Find<UIMapMarkerWindowManager>()!.Close();
        markers.WorldPointMarkers.First(m => m.PointTemplate is RecoveryPointTemplate).Click();
        driver.WaitFor(() => driver.Find("Keys/Route") != null, "its window", 5);
        // The window's other key was awaited first, so a missing Travel key means that it is not
        // offered, and not that the window is still opening.
        Assert.Null(driver.Find("Keys/Travel"));
        Objects.Find<UIMapMarkerWindowManager>()!.Close();
        driver.Click("Worlds panel/Close");
        driver.Run(1);
        // Closing the list of worlds brings the map back to the world in which the truck stands.
        Assert.Equal((int)WorldInfo.CurrentPatch, Objects.Find<MapRule>()!.PatchID);

        // Who closes the map before the answer has paid all the same, and travels.
        var from = TestRoad.Truck.Transform.Position;
        markers.WorldPointMarkers.First(m => m.PointTemplate is RecoveryPointTemplate { resource_id: 3 }).Click();
        driver.Run(1);
        driver.Picture("map 5 place");
        // Called directly and followed by closing the map with no step in between, so that the map
        // is gone before the answer can arrive.
        Objects.Find<UIMapMarkerWindow>()!.ClickTeleportToPoint();
        UIMapController.instance!.CloseAtGame();
        driver.WaitFor(() => Vector3.Distance(from, TestRoad.Truck.Transform.Position) > 200, "the other place", 15);
        Assert.True(Balance.Hard.Value < 10);
    }

    /// <summary>
    /// Opens one window for each kind of sign in each language and collects what LabelRules finds.
    /// The check comes after the loops, so one run names all the findings with their language.
    /// </summary>
    [Fact]
    public void Every_sign_says_what_it_is_in_every_language()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        UIMapController.instance!.OpenPanelMap();
        driver.Run(1);
        var (signs, windows, findings) = (Objects.Find<UIMapMarkersManager>()!, Objects.Find<UIMapMarkerWindowManager>()!, new List<string>());
        foreach (var language in LanguageCatalog.All)
        {
            SettingsData.Language.Value = language.Language;
            // Signs of the same type and text would open the same kind of window, so one of them
            // stands for all. Only active signs are looked at.
            foreach (var sign in signs.WorldPointMarkers.Where(m => m.Object.Active).DistinctBy(m => (m.PointTemplate.GetType(), m.PointTemplate.marker_text)))
            {
                windows.Open(sign);
                driver.Run(0.6f);
                findings.AddRange(LabelRules.Check(windows._window!.Object).Select(finding => $"{language.Language} {finding}"));
                if (sign.PointTemplate is GaragePointTemplate && language.Language == SettingsData.Languages.JA) driver.Picture("map 6 garage");
            }
        }
        Assert.True(findings.Count == 0, string.Join('\n', findings));
    }

    /// <summary>
    /// Chooses a station, checks the course of the way, leaves through the pause menu and expects
    /// the same target after the next start.
    /// </summary>
    [Fact]
    public void A_chosen_way_is_there_again_tomorrow()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var station = RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 1, resource_id: 3 });
        Objects.Find<QuestNavigation>()!.SetWorldPointTarget(station);
        driver.WaitFor(() => Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 10, "the way", 20);
        // From the truck out to the road, by road to the very end, and only the last steps across the yard.
        var way = Objects.Find<QuestNavigation>()!.PathWaypoints;
        Assert.True(Vector3.Distance(way[0].Position, TestRoad.Truck.Transform.Position) < 5);
        // The path ends exactly at the station. The gap before its last point stays under 40, so
        // the way does not leave the road early and cut across country.
        Assert.Equal(station.PointPosition(), way[^1].Position);
        Assert.True(Vector3.Distance(way[^2].Position, way[^1].Position) < 40);
        driver.Press(Key.Escape);
        driver.Click("Pause/Content/Quit");
        Assert.True(Platform.HasEnded);

        driver.Quit().StartGame();
        WaitForRoad(driver);
        // Compared by place, since the target has been restored by a new start. The path follows
        // later and is awaited on its own.
        Assert.True(station.IsSamePlace(QuestNavigation.WorldPointTarget));
        driver.WaitFor(() => Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 10, "the way again", 20);
    }
}
