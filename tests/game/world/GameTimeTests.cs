/*
 * Tests the game clock and what depends on it: parts of the day, lamps, weather, wipers and rain
 * at tunnel mouths. GameTime holds static state, so the constructor resets services, tables and
 * preferences first. Tests that need a fixed hour set IsActive to false and then step the loop, at
 * 30 steps to the second, until blends have run their course.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.World;

namespace Haulvane.Game.Tests.World;

public class GameTimeTests
{
    public GameTimeTests()
    {
        Services.ResetAll();
        RealTables.Use(RealTables.Packed);
        Preferences.DeleteAll();
    }

    /// <summary>
    /// Between 6 and 9 the strength falls from 1 to 0, so 7.5 gives a half. In the evening it is
    /// back at a half by 17.25, before the sunset hour of 18, and full at night.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(7.5, 0.5)]
    [InlineData(12, 0)]
    [InlineData(17.25, 0.5)]
    [InlineData(20, 1)]
    public void Lamps_burn_by_night(float hour, float strength) => Assert.Equal(strength, LightingMath.HeadlightStrength(hour, 6, 9, 18), 4);

    [Fact]
    public void The_clock_runs_as_its_row_says_whatever_the_time_scale_and_only_once()
    {
        GameTime.Initialize();
        // A second start must not make the clock run twice: 300 steps would then yield 360 game
        // seconds in place of 180.
        GameTime.Initialize();
        GameTime.SetTimeSpan(TimeSpan.FromHours(7.5));
        Assert.Equal((TimeOfDay.MORNING, 0.5f), (GameTime.TimeOfDay, GameTime.TimeOfDayProgress));
        Time.Scale = 0;
        for (var i = 0; i < 300; i++) Loop.Step();

        // Ten real seconds at 18 game seconds each.
        Assert.InRange((GameTime.Span - TimeSpan.FromHours(7.5)).TotalSeconds, 178, 182);
        // 46 hours wrap to 22 on the next day. Night runs from 21 to 6, nine hours, of which one
        // has passed: 1 / 9.
        GameTime.SetTimeSpan(TimeSpan.FromHours(46));
        Assert.Equal((22, TimeOfDay.NIGHT), (GameTime.Hour, GameTime.TimeOfDay));
        Assert.Equal(1 / 9f, GameTime.TimeOfDayProgress, 4);
        Assert.Equal(GameTime.Span, GameTime.GetSavedTime());
        GameTime.SetConfigEnvironmentTemplate(new() { start_time_morning = 6, start_time_day = 9, start_time_sunset = 18, start_time_night = 23 });
        // Applies the new row to the unchanged hour. Sunset now lasts from 18 to 23, so 22 lies at
        // 4 / 5 = 0.8.
        GameTime.UpdateTime();
        Assert.Equal((TimeOfDay.SUN_SET, 0.8f), (GameTime.TimeOfDay, GameTime.TimeOfDayProgress));
    }

    [Fact]
    public void Weather_blends_in_and_rain_needs_lamps()
    {
        GameTime.Initialize();
        GameTime.SetTimeSpan(TimeSpan.FromHours(12));
        // Stops the clock at noon, so the lamps can react to the weather alone and the sun stands
        // at 90 degrees.
        GameTime.IsActive = false;
        Haulvane.Game.Core.SettingsData.Quality.Value = Haulvane.Game.Core.SettingsData.Qualities.Medium;
        GameTime.SetWeather(WeatherType.Clear);
        var tool = new SceneObject("Sun").Add<DayNightTool>();
        tool.DirectionOfLight = new(1, 0, 0);
        tool.Clear = new();
        for (var i = 0; i < 5; i++) Loop.Step();
        Assert.Equal(0, DayNightTool.HeadlightStrength);
        Assert.Equal(90, tool.Transform.LocalEuler.X, 2);
        GameTime.SetWeather(WeatherType.Rainy);
        // Eleven seconds leave the rain partly blended in; the next eleven complete it, and the
        // lamps reach 0.65 in broad daylight.
        for (var i = 0; i < 330; i++) Loop.Step();
        Assert.InRange(tool.WeatherWeights.Z, 0.4f, 0.75f);
        for (var i = 0; i < 330; i++) Loop.Step();
        Assert.Equal(0.65f, DayNightTool.HeadlightStrength, 2);
    }

    [Fact]
    public void Wipers_lie_down_again_after_the_rain()
    {
        var arm = new SceneObject("Arm");
        var wipers = new WeatherWipers { _wipers = [arm] };
        new SceneObject("Windscreen").Add(wipers);
        wipers.StartWipers();
        for (var i = 0; i < 35; i++) Loop.Step();
        Assert.InRange(arm.Transform.LocalEuler.Z, 45, 90);
        // Stopping in the middle of a sweep must not freeze the arm there; it has two seconds to
        // get back to zero.
        wipers.StopWipers();
        for (var i = 0; i < 60; i++) Loop.Step();
        Assert.Equal(0, arm.Transform.LocalEuler.Z, 0.01f);
    }

    [Fact]
    public void Rain_at_a_tunnels_mouth_is_seen_from_inside_only()
    {
        GameTime.Initialize();
        GameTime.IsActive = false;
        Haulvane.Game.Core.SettingsData.Quality.Value = Haulvane.Game.Core.SettingsData.Qualities.Medium;
        GameTime.SetWeather(WeatherType.Rainy);
        new SceneObject("Sun").Add<DayNightTool>().Clear = new();
        var mouth = new SceneObject("Mouth");
        mouth.Transform.Position = new(40, 9, 70);
        var model = new SceneObject("Model");
        // The model is an inactive template. The particles found under the mouth are the instance
        // that the component places at the listed position.
        model.SetActive(false);
        model.Add(new Particles { Greatest = 50 });
        mouth.Add(new WeatherTunnelRain { _rainModel = model, _rainModelPosition = [mouth] });
        var rain = mouth.GetInChildren<Particles>()!;
        Assert.Equal(mouth.Transform.Position, rain.Transform.Position);
        // Starting with false shows that rain is off outside. The rate inside equals the model's
        // Greatest of 50, and 40 steps leave time for the change in either direction.
        foreach (var (inside, rate) in new[] { (false, 0f), (true, 50f), (false, 0f) })
        {
            Haulvane.Game.Core.WorldEvents.TunnelTrigger(inside);
            for (var i = 0; i < 40; i++) Loop.Step();
            Assert.Equal(rate, rain.Rate);
        }
    }
}
