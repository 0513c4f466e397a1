/*
 * Walks the clock through a day of clear weather, then through overcast and rain, and checks
 * ambient light, headlights and the wetness of the road. The local Show sets hour and weather,
 * lets the game run briefly and takes a picture. Checks that follow a Show read the state it left,
 * so their order matters.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>A day on the road in twelve pictures, then clouds and rain.</summary>
public sealed class DayTests
{
    [Fact]
    public void Light_follows_clock_and_weather()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 90);
        driver.Run(2);
        // The clock stands still, so that the hour stays as Show sets it while frames run.
        GameTime.IsActive = false;
        var light = new Dictionary<float, float>();
        foreach (var hour in new[] { 0, 5, 6.3f, 7.3f, 9, 12, 15, 17, 17.7f, 18.5f, 20, 22 })
        {
            Show(hour, WeatherType.Clear);
            light[hour] = LightingMath.Luminance(Surroundings.Ambient);
        }
        // Nine o'clock may be up to 5 percent brighter than noon.
        Assert.True(light[0] < light[6.3f] && light[6.3f] < light[9] && light[9] <= light[12] * 1.05f);
        Assert.True(light[12] > light[18.5f] && light[18.5f] > light[22]);
        // Still the last hour of the loop, 22.
        Assert.Equal(1, DayNightTool.HeadlightStrength);

        Show(11, WeatherType.Overcast);
        Assert.Equal(0, DayNightTool.HeadlightStrength);
        var road = Resources.Load<Material>("Materials/WorldRoad")!;
        Assert.Equal(0, road.Number("_WaterLevel"));
        Show(11, WeatherType.Rainy);
        Assert.InRange(DayNightTool.HeadlightStrength, 0.6f, 0.7f);
        Assert.Equal(1, road.Number("_WaterLevel"), 2);
        Show(21, WeatherType.Rainy);

        void Show(float hour, WeatherType weather)
        {
            GameTime.SetTimeSpan(TimeSpan.FromHours(hour));
            GameTime.SetWeather(weather);

            // As on leaving a garage, where no change blends in.
            var sun = DayNightTool.Instance!.Object;
            sun.SetActive(false);
            sun.SetActive(true);
            // Rain gets longer, as the water level is expected to have reached 1 by the end of it.
            driver.Run(weather == WeatherType.Rainy ? 1.5f : 0.2f);
            driver.Picture(FormattableString.Invariant($"day {hour:00.0} {weather}"));
        }
    }
}
