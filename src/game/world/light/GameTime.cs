using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.World;

/// <summary>Clock and weather of the world. Both belong to the device and survive restarts.</summary>
public static class GameTime
{
    private const string TIME_KEY = "GameTimeSeconds", WEATHER_KEY = "GameTimeWeather";
    private static readonly ConfigEnvironmentTemplate standard = new()
    {
        start_time_morning = 6, start_time_day = 9, start_time_sunset = 18, start_time_night = 21, start_time = 12,
        real_duration_morning = 10, real_duration_day = 10, real_duration_sunset = 10, real_duration_night = 10,
    };

    private static ConfigEnvironmentTemplate _environmentTemplate = standard;
    private static PatchWeatherConfig? _weatherConfig;
    private static CompositeDisposable timers = [];
    private static float _timeScale = 1;
    private static TimeSpan _timeSpan;

    static GameTime() => Services.OnReset(Reset);

    public static bool IsActive { get; set; }
    public static TimeOfDay TimeOfDay { get; private set; }
    public static float TimeOfDayProgress { get; private set; }
    public static WeatherType Weather { get; private set; } = WeatherType.Clear;
    public static int Temperature { get; private set; }
    public static TimeSpan Span => _timeSpan;
    public static int Hour => _timeSpan.Hours;
    public static int Minute => _timeSpan.Minutes;
    public static float HourFloat => (float)(_timeSpan.TotalHours % 24);

    /// <summary>1 means full night light, 0 full daylight.</summary>
    public static float ExteriorLightStrength =>
        LightingMath.HeadlightStrength(HourFloat, _environmentTemplate.start_time_morning, _environmentTemplate.start_time_day, _environmentTemplate.start_time_sunset);

    /// <summary>Starts the clock for the current world; an earlier start's timers end.</summary>
    public static void Initialize()
    {
        timers.Clear();
        _environmentTemplate = ConfigEnvironmentTemplates.Instance.GetTemplate(WorldInfo.GetCurrentPatch()?.id ?? 0) ?? standard;
        _timeSpan = GetSavedTime();
        IsActive = true;
        Every(Time.FixedStep, () => AddSeconds(Time.FixedStep));
        SetWeather(GetSavedWeatherType());
        Every(_environmentTemplate.update_weather, UpdateWeather);
        UpdateTemperature();
        Every(_environmentTemplate.update_temperature, UpdateTemperature);
    }

    /// <summary>Other hours and weather, until the clock starts again.</summary>
    public static void SetConfigEnvironmentTemplate(ConfigEnvironmentTemplate row) => _environmentTemplate = row;

    public static void SetTimeSpan(TimeSpan timeSpan)
    {
        _timeSpan = timeSpan;
        UpdateTime();
        SaveTime();
    }

    /// <summary>Moving the truck takes its hours.</summary>
    public static void Teleport() => SetTimeSpan(_timeSpan + TimeSpan.FromHours(_environmentTemplate.teleport_duration));

    /// <summary>One step of the clock. In the garage it stands still, on the road it runs while driving and under the map.</summary>
    public static void AddSeconds(float seconds)
    {
        if (!IsActive || GameHooks.IsGarageActive()) return;
        if (WorldInfo.Status.Value == PlayerStatus.ROAD && ActiveWindowType.Value is not (WindowType.ROAD or WindowType.MAP)) return;
        UpdateTime();
        _timeSpan += TimeSpan.FromMilliseconds(Math.Round((double)_timeScale * seconds * 1000, MidpointRounding.AwayFromZero));
        SaveTime();
    }

    /// <summary>A phase of some game hours lasts the real minutes that its row gives.</summary>
    public static void UpdateTime()
    {
        var e = _environmentTemplate;
        var h = HourFloat;
        var (phase, start, end, minutes) =
            e.start_time_morning <= h && h < e.start_time_day ? (TimeOfDay.MORNING, e.start_time_morning, e.start_time_day, e.real_duration_morning) :
            e.start_time_day <= h && h < e.start_time_sunset ? (TimeOfDay.DAY, e.start_time_day, e.start_time_sunset, e.real_duration_day) :
            e.start_time_sunset <= h && h < e.start_time_night ? (TimeOfDay.SUN_SET, e.start_time_sunset, e.start_time_night, e.real_duration_sunset) :
            (TimeOfDay.NIGHT, e.start_time_night, e.start_time_morning, e.real_duration_night);
        TimeOfDay = phase;
        TimeOfDayProgress = GetTimeOfDayProgress(h, start, end);
        _timeScale = Wrap(end - start) / ((minutes > 0 ? minutes : 10) / 60f);
    }

    /// <summary>How much of a phase has passed, also over midnight; 0 in one without length.</summary>
    public static float GetTimeOfDayProgress(float current, float start, float end) => start == end ? 0 : Wrap(current - start) / Wrap(end - start);

    /// <summary>The garage's noon is shown, never kept.</summary>
    public static void SaveTime()
    {
        if (!GameHooks.IsGarageActive()) StoredValues.SetLong(TIME_KEY, (long)_timeSpan.TotalSeconds);
    }

    public static TimeSpan GetSavedTime() =>
        TimeSpan.FromSeconds(Preferences.Has(TIME_KEY + "_lowBits") ? StoredValues.GetLong(TIME_KEY) : _environmentTemplate.start_time * 3600L);

    public static void SetWeather(WeatherType weather)
    {
        Weather = weather;
        _weatherConfig = _environmentTemplate.GetWeatherConfig(weather);
        SaveWeatherType();
    }

    public static void SaveWeatherType() => Preferences.SetInt(WEATHER_KEY, (int)Weather);

    public static WeatherType GetSavedWeatherType() => (WeatherType)Preferences.GetInt(WEATHER_KEY, (int)WeatherType.Clear);

    public static void UpdateWeather() => SetWeather(_environmentTemplate.GetWeather(Weather));

    public static void UpdateTemperature() => Temperature = _weatherConfig?.GetTemperature(TimeOfDay) ?? Temperature;

    /// <summary>Seconds that a change of weather takes on screen.</summary>
    public static float GetChangeDuration() => _environmentTemplate.weather_change_duration;

    private static float Wrap(float hours) => hours < 0 ? hours + 24 : hours;

    /// <summary>On real time, and once for each period that has passed. No period, no timer.</summary>
    private static void Every(float seconds, Action action)
    {
        if (seconds > 0) timers.Add(Observable.Interval(TimeSpan.FromSeconds(seconds), Clocks.Steps).Subscribe(_ => action()));
    }

    private static void Reset()
    {
        timers.Dispose();
        timers = [];
        (_environmentTemplate, _weatherConfig, _timeSpan, _timeScale, IsActive, Weather) = (standard, null, default, 1, false, WeatherType.Clear);
    }
}
