/*
 * Drives the running garage through three of its pages and stands each truck that the shop shows
 * on each page, looking for interface elements that lie over it. The test switches pages and
 * collects findings; Pixels supplies the screen points to probe, by projecting the corners of the
 * truck's active meshes through the lobby camera. Corners are thinned to one for each cell of a
 * 160 by 90 grid, which is 12 by 12 pixels at 1920 x 1080.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Playthrough.Driver;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Playthrough.Garage;

/// <summary>The garage shows each truck whole, however long its bonnet and however high its roof.</summary>
public sealed class StandingRoomTests
{
    [Fact]
    public void No_truck_stands_behind_a_key_or_a_plate()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        GarageSteps.WaitForGarage(driver);
        var lobby = Objects.Find<LobbyController>()!;
        var hidden = new List<string>();
        foreach (var (key, page) in new[] { ("", WindowType.LOBBY_MAIN), ("Menu/Garage", WindowType.STYLING), ("Tabs/shop.upgrades", WindowType.SHOP_UPGRADE) })
        {
            if (key != "") driver.Click(key);
            driver.Run(3);
            foreach (var truck in TruckTemplates.Instance.Templates.Where(t => t.show_in_shop))
            {
                lobby.CreateTruck(truck.id);
                lobby.lobbyView!.SetViewState(page);
                driver.Run(0.1f);
                // The lookup ends at the first covered point, so a truck adds at most one entry
                // for each page.
                if (Pixels(lobby.lobbyView.GetVehicleByWindow(page)!.Object, lobby._lobbyCamera!._camera!).Select(Gestures.ElementUnder).FirstOrDefault(over => over != null) is { } cover)
                    hidden.Add($"{page}: truck {truck.id} behind {cover.Name}");
            }
        }
        // Checked only after all pages, so that one run names each covered truck.
        Assert.Empty(hidden);
    }

    /// <summary>Where its corners are seen, one for each few pixels.</summary>
    private static IEnumerable<Vector2> Pixels(SceneObject truck, Camera eye) =>
        from part in truck.AllInChildren<MeshRenderer>()
        where part.Object.Active && part.Mesh != null
        from corner in part.Mesh!.Vertices
        let seen = eye.WorldToViewport(part.Transform.ToWorldPoint(corner.Position))
        group seen by ((int)(seen.X * 160), (int)(seen.Y * 90)) into few
        select new Vector2(few.First().X * Screen.Width, few.First().Y * Screen.Height);
}
