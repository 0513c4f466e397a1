using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Admin;

/// <summary>The staff's panel in the real game: what is pressed there changes what the player has and where he is.</summary>
public sealed class StaffTests : IDisposable
{
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    private static VehicleController Truck => Objects.Find<TruckSpawner>()!._vehicleChanger!.CurrentVehicle.Value!;

    private void Start(TargetMarket market)
    {
        BuildSettings.Get.markets.market = market;
        driver.StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && WorldInfo.Status.Value == PlayerStatus.ROAD, "the road", 90);
        driver.Run(1);
    }

    private void Press(string card, string key)
    {
        // Columns scroll by themselves.
        var target = Objects.All<UiRect>().Select(r => r.Object).First(o => o.Name == key && Above(o).Any(a => a.Name == card));
        var scroll = target.GetUpwards<UiScroll>()!;
        for (var at = 1f; at >= 0 && !IsSeen(target, scroll); at -= 0.25f)
        {
            scroll.Position = new(0, at);
            driver.Run(0.1f);
        }
        driver.Click(string.Join('/', Above(target).TakeWhile(o => o.Name != card).Select(o => o.Name).Reverse().Prepend(card).Append(key)));
        driver.Run(0.1f);
    }

    private static IEnumerable<SceneObject> Above(SceneObject o)
    {
        for (var t = o.Transform.Parent; t != null; t = t.Parent) yield return t.Object;
    }

    private static bool IsSeen(SceneObject o, UiScroll scroll)
    {
        var (middle, view) = (o.Get<UiRect>()!.ToScreen(o.Get<UiRect>()!.Rect.Center), scroll.View!);
        return view.Rect.Contains(view.FromScreen(middle));
    }

    /// <summary>Writes over what stands in a field.</summary>
    private void Write(string card, string field, string text)
    {
        Press(card, field);
        driver.Hold(0.04f, Key.LeftControl, Key.A);
        driver.Type(text);
        driver.Press(Key.Enter);
        driver.Run(0.1f);
    }

    [Fact]
    public void Commands_change_the_player_and_switches_the_world()
    {
        Start(TargetMarket.GOOGLE_TEST);
        Assert.NotNull(driver.Find("TunefoldButton"));
        driver.Click("AdminButton");
        driver.Run(0.2f);
        Assert.Null(driver.Find("TunefoldButton"));

        var money = Balance.Soft.Value;
        Press("Money", "+");
        Press("Gold", "+");
        Press("Gold", "-");
        Assert.Equal((money + 100, 0), (Balance.Soft.Value, Balance.Hard.Value));
        Press("Experience", "+");
        Assert.Equal(100, Profile.Experience.Value);
        var level = Profile.Level.Value;
        Press("Level", "+");
        Assert.Equal(level + 1, Profile.Level.Value);
        money = Balance.Soft.Value;
        Write("Any command", "Command", "Add_Currency_Soft");
        Write("Any command", "Parameters", "250");
        Press("Any command", "Send");
        Assert.Equal(money + 250, Balance.Soft.Value);
        Press("Gifts", "No licences");
        Assert.False(PlayerLicense.HasLicenses(ConfigGameserver.Instance.DefaultLicenseId));
        driver.Picture("staff 1 player");

        driver.Click("SHOP tab");
        driver.Run(0.15f);
        // A part of the name leaves one in the list, and the whole name takes it.
        var wanted = TruckTemplates.Instance.Templates.First(t => t.type != TruckType.UNDER_DEVELOPMENT && PlayerTrucksList.GetTruck(t.id) == null);
        Write("Trucks", "Trucks field", wanted.GetFullName().ToLowerInvariant());
        Press("Trucks", "Add");
        Press("Trucks", "Level +");
        Assert.Equal(wanted.start_level + 1, PlayerTrucksList.GetTruck(wanted.id)!.Level.Value);
        driver.Picture("staff 3 shop");
        Press("Trucks", "Delete");
        Assert.Null(PlayerTrucksList.GetTruck(wanted.id));
        Write("Active truck", "Active field", wanted.GetFullName());
        driver.Run(1);
        Assert.Equal((wanted.id, wanted.id), (PlayerTrucksList.ActiveTruckId, Truck.Template!.id));
        Write("Trailers", "Trailers field", "Flatbed");
        Press("Trailers", "Add");
        Press("Trailers", "Level +");
        Assert.Equal(2, PlayerTrailerList.GetTrailer(2)!.Level.Value);
        Write("Trailer levels", "Levels field", "Flatbed");
        Press("Trailer levels", "-");
        Assert.Equal(1, PlayerTrailerList.GetTrailer(2)!.Level.Value);
        Press("Supplies", "+");
        Assert.Equal(3, PlayerInventory.Items[0].Count);

        driver.Click("WORLD tab");
        driver.Run(0.15f);
        Press("Clock and weather", "Rain");
        Assert.Equal(WeatherType.Rainy, GameTime.Weather);
        Press("Fuel, rest and repair", "Repair -");
        Assert.Equal(0.75f, PlayerResourceData.DurabilityResource!.Value.Value / PlayerResourceData.DurabilityResource.MaxValue, 0.02f);
        Press("Fuel, rest and repair", "Fill everything");
        for (var i = 0; i < 2; i++) Press("Fuel, rest and repair", "Damage cubes");
        Assert.Single(Objects.All<Body>(), b => b.Object.Tag == "HeavyObject");
        var (cars, rays) = (Objects.Find<CarAmountSlider>(), Objects.Find<RaySlider>());
        (cars!.Get<UiSlider>()!.Value, rays!.Get<UiSlider>()!.Value) = (12.7f, 7.2f);
        Assert.Equal((12, "/ 12.7", 7), (SimpleSpawner.CarCapacity, cars.CarCapacityText!.Text, SimpleCarPhysics.RayCount));
        Press("Switches", "Invulnerable");
        Assert.True(TruckHooks.IsGOD());
        Press("Switches", "Traffic");
        Assert.Null(Objects.Find<SimpleSpawner>());
        Press("Switches", "Flying truck");
        Assert.False(Truck.Enabled);
        Press("Switches", "Flying truck");
        Write("Tuning of this truck", "Most power", "12,5");
        Press("Tuning of this truck", "Apply");
        Assert.Equal(12.5f, Truck.engine.maxPower);
        Press("Tuning of this truck", "As built");
        Assert.NotEqual(12.5f, Truck.engine.maxPower);
        Press("Trailer, here alone", "Trailer list");
        driver.Run(0.15f);
        driver.Picture("staff 2 world");
        driver.Press(Key.Escape);
        Write("Trailer, here alone", "Trailer field", "Flatbed");
        Assert.True(Truck.trailer.attached);

        var places = QuestPointTemplates.Instance.GetWayPointsTemplateInPatch(1).Where(p => p.waypoint_type == WayPointType.MAIN).ToArray();
        var (first, place) = (places[0], places[^1]);
        Write("Teleport", "Place field", place.name.Replace("Switzerland: ", ""));
        Press("Teleport", "Go");
        driver.WaitFor(() => Truck.Active && Vector3.Distance(Truck.Transform.Position, place.TruckPosition()) < 5, "the truck at " + place.name);

        Press("Teleport", "On the map");
        driver.Click("Panel/Close");
        UIHooks.OpenMap!();
        driver.Run(1);
        driver.Picture("staff 4 map");
        Objects.All<UIAdminMapPoint>(true).First(p => p.Compare(first)).Teleport();
        driver.WaitFor(() => Truck.Active && Vector3.Distance(Truck.Transform.Position, first.TruckPosition()) < 5, "the truck at " + first.name);
        Objects.Find<Haulvane.Game.Map.UIMapController>()!.CloseAtGame();
        driver.Run(0.2f);
        driver.Click("AdminButton");

        driver.Click("LOG tab");
        driver.Run(0.15f);
        driver.Click("Collect");
        PlatformLog.Info("a line for the staff");
        PlatformLog.Error("an error for the staff");
        driver.Run(0.2f);
        driver.Picture("staff 5 log");
        driver.Click("Panel/Close");
        driver.Run(0.2f);
        driver.Picture("staff 5 small log");
        driver.Click("Entry(Clone)");
        Assert.Contains("\n", Objects.Find<UIAdminWindow>()!.Object.SelfAndDescendants().First(o => o.Name == "Info" && o.Active).Get<UiLabel>()!.Text);
        driver.Click("Messages");
        driver.Run(0.15f);
        Assert.DoesNotContain(Objects.All<AdminLogLine>(), l => l._text!.Text.Contains("a line for the staff"));
        Assert.Contains(Objects.All<AdminLogLine>(), l => l._text!.Text.Contains("an error for the staff"));
    }

    [Fact]
    public void A_delivery_is_taken_done_and_forgotten_and_the_reset_makes_a_new_player()
    {
        Start(TargetMarket.GOOGLE_TEST);
        // Two quick presses at the upper edge, beside the button.
        SyntheticInput.Move(new(900, Screen.Height - 6));
        for (var i = 0; i < 2; i++)
        {
            SyntheticInput.ButtonDown();
            driver.Run(0.03f);
            SyntheticInput.ButtonUp();
            driver.Run(0.03f);
        }
        driver.Run(0.2f);
        // The second one asks for the first.
        Write("Deliveries", "Delivery field", "1002. " + Localization.GetText(QuestTemplates.Instance.GetQuestTemplate(1002)!.title));
        Press("Deliveries", "Unlock");
        driver.Run(1);
        driver.Picture("staff 6 deliveries");
        Assert.Equal(QuestStatusEnum.Completed, QuestsData.GetStatus(1001));
        Press("Deliveries", "Delete all");
        Assert.Equal(QuestStatusEnum.Available, QuestsData.GetStatus(1001));

        Press("Money", "+");
        Press("Any command", "Reset account");
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start");
        driver.WaitFor(() => !CanvasLoading.IsVisible && WorldInfo.Status.Value == PlayerStatus.ROAD, "the road again", 90);
        Assert.Equal(ConfigGameserver.Instance.DefaultSoft, Balance.Soft.Value);
        Assert.True(File.Exists(Folders.Persistent + "/Logs/log.txt"));
    }

    [Fact]
    public void Players_neither_see_it_nor_may_they_use_it()
    {
        Start(TargetMarket.GOOGLE);
        Assert.Null(driver.Find("AdminButton"));
        var money = Balance.Soft.Value;
        Objects.Find<UIAdminWindow>(true)!.SendPacket("Add_Currency_Soft", "100");
        driver.Run(0.2f);
        Assert.Equal(money, Balance.Soft.Value);
    }
}
