/*
 * Puts dashboard parts into bare scene objects, feeds them a truck, a fuel supply or a balance,
 * and reads labels, colours and sprites after some frames. The truck is only a holder of values:
 * tests write its speed and gear, and the instruments find it through the vehicle changer. Most
 * checks concern time, such as the walk of the lever, the blinking of a gauge or the counting of a
 * balance, so the number and length of the steps matter to the result.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.UI;

/// <summary>What the instruments make of a truck that does as the test says.</summary>
public class InstrumentTests : UITest
{
    private readonly VehicleChanger changer = new SceneObject("Road").Add<VehicleChanger>();
    private readonly VehicleController truck;

    public InstrumentTests()
    {
        var o = new SceneObject("Truck");
        o.Add<Body>();
        // Disabled before it joins the scene, so that its own updates do not overwrite the speed
        // and gear that a test sets.
        truck = new VehicleController { Enabled = false, speedLimiterForward = 900, speedLimiterBack = 900 };
        o.Add(truck);
        changer.CurrentVehicle.Value = truck;
    }

    /// <summary>
    /// Leading zeros are dim and the rest bright, but the last figure is bright even at 0. In the
    /// last row 100 km/h are 62.1 miles, written as 62.
    /// </summary>
    [Theory]
    [InlineData(0, false, "0 0 0", 1)]
    [InlineData(7, false, "0 0 7", 1)]
    [InlineData(85, false, "0 8 5", 2)]
    [InlineData(123, false, "1 2 3", 3)]
    [InlineData(100, true, "0 6 2", 2)]
    public void The_speed_is_written_in_the_players_unit(int kph, bool miles, string figures, int bright)
    {
        UiLabel Label() => new SceneObject("Label").Add<UiLabel>();
        var dashboard = new UIDashboard { _speedText1 = Label(), _speedText2 = Label(), _speedText3 = Label(), _scaleText = Label(), _vehicleChanger = changer };
        SettingsData.Scale.Value = miles ? SettingsData.ScaleOfNotation.MPH : SettingsData.ScaleOfNotation.KMH;
        new SceneObject("Dashboard").Add(dashboard);
        // The truck's speed is in metres per second: 100 km/h are about 27.8.
        truck.forwardVelocity = kph / 3.6f;
        Run(0.2f);
        UiLabel[] labels = [dashboard._speedText1!, dashboard._speedText2!, dashboard._speedText3!];
        Assert.Equal((figures, bright), (string.Join(' ', labels.Select(l => l.Text)), labels.Count(l => l.Color == dashboard._speedActiveColor)));
        Assert.Equal(miles ? "M/H" : "KM/H", dashboard._scaleText!.Text);
        // The setting is static and outlives this test's objects.
        SettingsData.Scale.Value = SettingsData.ScaleOfNotation.KMH;
    }

    /// <summary>
    /// Opening takes a distance above 0, an active status and one that is faded in. The third row
    /// has all of these; the second lacks the opacity and the fourth the active object.
    /// </summary>
    [Theory]
    [InlineData(0, true, 0.99f, false)]
    [InlineData(400, true, 0, false)]
    [InlineData(400, true, 1, true)]
    [InlineData(400, false, 1, false)]
    public void The_small_map_opens_only_towards_a_status_that_is_seen(int distance, bool hasStatus, float opacity, bool isOpen)
    {
        static UiImage Image(string name) => new SceneObject(name).Add<UiRect>().Object.Add<UiImage>();
        var map = new UIPanelMiniMap { Frame = Image("Frame"), Picture = Image("Picture"), Status = Image("Status"), DistMask = new(), NoDistMask = new() };
        // Fade and activity are set first, because SetDistance decides on the spot: no frame runs
        // before the check.
        map.Status.SetFade(opacity);
        map.Status.Object.SetActive(hasStatus);
        map.SetDistance(distance);
        // The frame's sprite and the picture's lower edge must change together.
        Assert.Equal((isOpen, isOpen), (map.Frame.Sprite == map.DistMask, map.Picture.Rect.OffsetMin.Y == 0));
    }

    [Fact]
    public void The_lever_walks_from_place_to_place()
    {
        var items = "PRND".Select(gear => new UITransmissionItem { _backImage = new() { Enabled = false }, _text = new() { Text = gear.ToString() } }).ToArray();
        foreach (var item in items)
        {
            var o = new SceneObject("Place");
            foreach (var part in new Component[] { item._backImage!, item._text!, item }) o.Add(part);
        }
        new SceneObject("Lever").Add(new UITransmission { _uiGameWindow = new UIGameWindow { _vehicleChanger = changer }, _items = items });
        // Joins the texts of the lit places, so two lights at once or none would show up in the
        // comparison.
        string Lit() => string.Concat(items.Where(i => i._backImage!.Enabled).Select(i => i._text!.Text));
        Run(0.5f);
        Assert.Equal("P", Lit());

        truck.transmission.Gear = 1;
        var walk = new List<(double, string)>();
        var start = Time.Now;
        for (var i = 0; i < 60; i++)
        {
            Loop.Step(1f / 60);
            // Notes a place only when the light changes, with the time since the gear was set,
            // rounded to tenths.
            if (walk.Count == 0 || walk[^1].Item2 != Lit()) walk.Add((Math.Round(Time.Now - start, 1), Lit()));
        }
        // The lever does not jump from P to D but lights R and N on the way, and all of it fits
        // into the 60 frames.
        Assert.Equal([(0, "P"), (0.3, "R"), (0.5, "N"), (0.6, "D")], walk);
        truck.transmission.Gear = 2;
        Run(0.4f);
        Assert.Equal("D2", Lit());
        truck.transmission.Gear = 0;
        Run(0.6f);
        // Neutral after driving is N, not the P of the start; the unlit last place still writes
        // the gear, now 0.
        Assert.Equal(("N", "D0"), (Lit(), items[3]._text!.Text));
    }

    /// <summary>
    /// A supply that never drains by itself, so its level changes only when the test writes it.
    /// </summary>
    private sealed class Supply : AbstractResource
    {
        public Supply(float value, float max)
        {
            ResourceParams = new FuelParams(ModelManager.DeployPath);
            SetCurrentAndMaxValues(value, max);
        }

        public override int ID => 1;
        public override void Update(VehicleController vehicleController, float deltaTime) { }
    }

    [Fact]
    public void Gauges_redden_blink_and_recover()
    {
        // Must come first: the fuel levels used below are read from these tables.
        RealTables.Use(RealTables.Packed);
        var bar = new UIDashboardResourceIndicator { Bar = new SceneObject("Bar").Add<UiImage>() };
        var cells = Enumerable.Range(0, 3).Select(i =>
        {
            var o = new SceneObject("Cell");
            o.Add<UiImage>();
            // The last is one picture, as in the cabins.
            return (UIFillableCell)o.Add(new UIFillableCell { Filler = i < 2 ? new SceneObject("Filler").Add<UiImage>() : null });
        }).ToArray();
        var cabin = new UISalonResourceIndicator { Cells = cells, Icon = new SceneObject("Icon").Add<UiImage>(), Percentage = new SceneObject("Percent").Add<UiLabel>() };
        new SceneObject("Bar gauge").Add(bar);
        new SceneObject("Cabin gauge").Add(cabin);
        bar.InitializeListeners();
        cabin.InitializeListeners();
        // Exactly at the dangerous level it still counts as well filled.
        var (dangerous, critical) = (new FuelParams(ModelManager.DeployPath).DangerousEmptyValue, new FuelParams(ModelManager.DeployPath).CriticalEmptyValue);
        var supply = new Supply(dangerous, 50);
        bar.Initialize(supply);
        cabin.Initialize(supply);
        Assert.Equal((bar.normalColor, Rgba.White), (bar.Bar!.Color, cells[0].Color));

        // Sets a level, runs one second and keeps the lowest opacity seen, as a blink may be at
        // any point when the second ends. Below 0.3 counts as blinking. The middle cell shows
        // filling and frame apart; the last has no filler, so its one picture has to blink for the
        // filling.
        void Expect(float value, Rgba color, Rgba square, bool squareBlinks, bool frameBlinks, string percent)
        {
            supply.Value.Value = value;
            bar.UpdateFillAmount();
            var (filler, frame, least, most) = (1f, 1f, 1f, 0f);
            for (var i = 0; i < 60; i++)
            {
                // It runs out a little in every frame.
                if (value > 0 && value < dangerous) supply.Value.Value -= 0.001f;
                Loop.Step(1f / 60);
                (filler, frame) = (MathF.Min(filler, cells[1].Filler!.Color.A), MathF.Min(frame, cells[1].Bar!.Color.A));
                // The first ten frames are left out, as the picture may still carry the blink of
                // the level before.
                if (i >= 10) (least, most) = (MathF.Min(least, cells[2].Bar!.Color.A), MathF.Max(most, cells[2].Bar!.Color.A));
            }
            // The fill still matches the level set at the start although the supply has drained
            // since: it moves only with UpdateFillAmount. Opacity is set to 1 because a blink
            // leaves it anywhere.
            Assert.Equal((value / 50, color, square with { A = 1 }), (bar.Bar!.Fill, bar.Bar.Color, cells[0].Color with { A = 1 }));
            Assert.Equal((squareBlinks, frameBlinks, percent), (filler < 0.3f, frame < 0.3f, cabin.Percentage!.Text));
            Assert.Equal((squareBlinks, true), (least < 0.3f, most > 0.9f));
        }

        var red = new Rgba(1, 0, 0);
        // Twice the level is its percentage of 50; the fraction is dropped and 1 added. The
        // callers pass a little less than they set because of the draining: with a critical level
        // of 10, 11 sinks to 10.94, which gives 22% like 10.99, while 11 itself would give 23%.
        string Percent(float value) => (int)(value * 2 + 1) + "%";
        // Four stages: red and steady above the critical level, blinking filling below it, a
        // blinking frame as well when empty, and full again with no trace of the alarm.
        Expect(critical + 1, bar.criticalColor, red, false, false, Percent(critical + 0.99f));
        Expect(critical - 1, bar.criticalColor, red, true, false, Percent(critical - 1.01f));
        Expect(0, bar.criticalColor, red, true, true, "1%");
        Expect(50, bar.normalColor, Rgba.White, false, false, "100%");
    }

    [Fact]
    public void A_balance_counts_to_its_new_value_while_the_world_stands_still()
    {
        Balance.SetSoft(100);
        var currency = new UICurrency { _softCurrencyText = new SceneObject("Soft").Add<UiLabel>() };
        new SceneObject("Balances").Add(currency);
        Run(1.2f);
        Assert.Equal("100", currency._softCurrencyText!.Text);
        // The count has to run on real time, not on the world's, which is stopped here.
        Time.Scale = 0;
        // Close to the largest int, and no float can hold it exactly: the last digit shows whether
        // the count ends on the true value.
        Balance.SetSoft(2_000_000_001);
        Run(0.5f);
        // Halfway the label must have left 100 without having arrived.
        Assert.InRange(int.Parse(currency._softCurrencyText.Text), 200, 2_000_000_000);
        Run(0.7f);
        Assert.Equal("2000000001", currency._softCurrencyText.Text);
        // Groups of three digits are parted by spaces, counted from the right; three digits or
        // fewer stay as they are.
        Assert.Equal(["123", "1 234 567"], new[] { "123", "1234567" }.Select(UICurrency.ConvertCurrencyString));
    }
}
