using Haulvane.Engine;

namespace Haulvane.Game.Data;

public enum WeatherType { None = 0, Clear = 1, Overcast = 2, Rainy = 3 }

public enum TimeOfDay { MORNING = 0, DAY = 1, SUN_SET = 2, NIGHT = 3 }

public sealed class ConfigEnvironmentTemplates() : TemplateHolder<ConfigEnvironmentTemplate>("config_environment")
{
    private static readonly Table<ConfigEnvironmentTemplates> table = new(() => new());
    public static ConfigEnvironmentTemplates Instance => table.Get();
    public ConfigEnvironmentTemplate? GetTemplate(int patchId) => Array.Find(Templates, t => t.patch_id == patchId);
}

/// <summary>Day, night and weather of one world. Starts are game hours, durations real minutes.</summary>
public sealed class ConfigEnvironmentTemplate
{
    public int patch_id;
    public int start_time_morning, start_time_day, start_time_sunset, start_time_night;
    public int real_duration_morning, real_duration_day, real_duration_sunset, real_duration_night;

    /// <summary>The clock's hour when no time has been saved.</summary>
    public int start_time;

    /// <summary>Game hours that a teleport takes.</summary>
    public int teleport_duration;

    /// <summary>Seconds.</summary>
    public int weather_change_duration, update_weather, update_temperature;
    public PatchWeatherConfig[] patch_weather_config = [];

    public PatchWeatherConfig? GetWeatherConfig(WeatherType weather) => Array.Find(patch_weather_config, w => w.weather_type == weather);

    /// <summary>Draws what comes after a weather, each with exactly its weight's share. Without an entry it stays.</summary>
    public WeatherType GetWeather(WeatherType weather) => GetWeather(weather, Draw);

    internal WeatherType GetWeather(WeatherType weather, Func<int, int> draw)
    {
        if (GetWeatherConfig(weather) is not { } now) return weather;
        var n = draw(now.clear_weather_chance + now.overcast_weather_chance + now.rainy_weather_chance);
        if ((n -= now.clear_weather_chance) < 0) return WeatherType.Clear;
        if ((n -= now.overcast_weather_chance) < 0) return WeatherType.Overcast;
        return n - now.rainy_weather_chance < 0 ? WeatherType.Rainy : WeatherType.Clear;
    }

    private static readonly Dice dice = new(Environment.TickCount);

    private static int Draw(int sum) => dice.Next(0, sum);
}

public sealed class PatchWeatherConfig
{
    private static readonly Dice dice = new(Environment.TickCount + 1);
    public WeatherType weather_type;
    public int day_min_t, day_max_t, night_min_t, night_max_t;
    public int clear_weather_chance, overcast_weather_chance, rainy_weather_chance;

    /// <summary>A temperature for the time of day, both bounds included.</summary>
    public int GetTemperature(TimeOfDay timeOfDay)
    {
        var (low, high) = timeOfDay switch
        {
            TimeOfDay.NIGHT => (night_min_t, night_max_t),
            TimeOfDay.DAY => (day_min_t, day_max_t),
            _ => ((night_min_t + day_min_t) / 2, (day_max_t + night_max_t) / 2),
        };
        return dice.Next(low, high + 1);
    }
}
