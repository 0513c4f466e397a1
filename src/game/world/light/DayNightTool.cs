/*
 * Drives the look of the outdoors from a repeating unscaled timer. Each tick reads GameTime, sets
 * the lamp strength, passes it to the registered night objects, turns the sun and writes blended
 * colours to the sky material and the ambient light. A new weather starts a tween that moves three
 * weights from the present mix to the new one, and the ticks use whatever the weights are at that
 * moment. Enabling starts the timer and follows the quality setting, which loads the sky;
 * disabling stops both and forgets the weather.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.World;

/// <summary>Colours over a day: 0 is midnight, 0.5 noon.</summary>
public sealed class WeatherGradient
{
    public ColorGradient AmbientGradient = new();
    public ColorGradient HorizonGradient = new();
    public ColorGradient HorizonBotomGradient = new();
}

/// <summary>Sits on the sun and turns the game's clock and weather into light, sky, lamps and rain.</summary>
public sealed class DayNightTool : Component
{
    internal const string HeadlightStrengthId = "_TruckHeadlightStrength";
    /// <summary>
    /// TimeOfLight's default of 0.015 s is raised to 0.033, about 30 ticks a second. Full rain
    /// keeps lamps at 0.65 or more even at noon.
    /// </summary>
    private const float ShortestPeriod = 0.033f, RainNeedsLamps = 0.65f, NightFrom = 0.01f;

    /// <summary>
    /// Without Clear no colours are written; a missing Overcast or Rain borrows Clear.
    /// </summary>
    public WeatherGradient? Clear, Overcast, Rain;

    /// <summary>How much of the sun's angle goes into each axis.</summary>
    public Vector3 DirectionOfLight = new(-1, 0, 0);
    public float TimeOfLight = 0.015f;
    public float lightKoeff = 0.1f;
    public float ambientLightKoeff = 1.45f;
    public float CloudCutOffClear = 1, CloudCutOffOvercast = -0.6f, CloudCutOffRainy = -0.6f;

    /// <summary>Rain around the camera.</summary>
    public SceneObject? RainModel;

    private readonly List<DayNightToolTimeDisable> _listObjs = [];
    private readonly List<WeathebleObjects> _weathebleObjects = [];
    private readonly AssetBundleCache _assetBundleCache = new();
    private SceneObject? _rainParticles;
    private Material? _skyMat;
    private Sun? _directionalLight;
    /// <summary>
    /// None means that nothing has been shown since enabling, so the next weather skips its blend.
    /// </summary>
    private WeatherType _currentWeatherType;
    private Tween? _weatherTweener;
    private Vector3 _weatherWeights = Vector3.UnitX;
    private float _weatherProgress = 1;
    private bool _inTunnel, _showNightObject;
    private IDisposable? _disposableInterval, _disposableQuality;

    static DayNightTool() => Services.OnReset(() => (Instance, HeadlightStrength) = (null, 1));

    public static DayNightTool? Instance { get; private set; }

    /// <summary>0..1: how bright lamps burn at this hour and weather.</summary>
    public static float HeadlightStrength { get; private set; } = 1;

    /// <summary>Clear, overcast and rain; together 1.</summary>
    public Vector3 WeatherWeights => _weatherWeights;

    /// <summary>Wakes before trucks and their lamps, which register with it.</summary>
    protected override int Order => -100;

    protected override void OnWake()
    {
        Instance = this;
        _directionalLight = Get<Sun>();
        // Also behind the garage: the truck may stand in a tunnel, or be taken out of it.
        Events.instance.AddListener<TunnelTrigger>(TunnelTriggerListener);
    }

    protected override void OnEnable()
    {
        StartInterval();
        // A reactive property hands over its present value on subscribing, so this also loads the
        // first sky.
        _disposableQuality = SettingsData.Quality.Subscribe(SetSkyQuality);
    }

    protected override void OnDisable()
    {
        StopInterval();
        _weatherTweener?.Kill();
        DropRain();
        // A killed tween can leave the weights between two weathers; None makes the next
        // BeginWeather set them outright.
        _currentWeatherType = WeatherType.None;
        _disposableQuality?.Dispose();
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<TunnelTrigger>(TunnelTriggerListener);
        _assetBundleCache.Clear();
        // A newer instance may have taken the place already, and must keep it.
        if (Instance == this) Instance = null;
    }

    public void StartInterval()
    {
        // SetSkyQuality calls this while a timer runs; without the stop two would tick side by
        // side.
        StopInterval();
        _disposableInterval = Observable.Interval(TimeSpan.FromSeconds(MathF.Max(TimeOfLight, ShortestPeriod)), Clocks.Unscaled).Subscribe(_ => CustomUpdateInterval());
    }

    public void StopInterval() => _disposableInterval?.Dispose();

    /// <summary>One update of all light.</summary>
    public void CustomUpdateInterval()
    {
        // The stronger cause wins: at noon, halfway into rain, 0 against 0.5 * 0.65 gives 0.325.
        // It's set before UpdateNightObject because the renderers read it there.
        HeadlightStrength = MathF.Max(GameTime.ExteriorLightStrength, _weatherWeights.Z * RainNeedsLamps);
        GlobalShader.Set(HeadlightStrengthId, HeadlightStrength);
        UpdateNightObject(HeadlightStrength > NightFrom);
        ChangeSunRotation(GameTime.HourFloat);
        ChangeColors(GameTime.HourFloat / 24);
    }

    /// <summary>
    /// The material is kept while the sky is hidden, so ticks go on colouring it and it returns up
    /// to date.
    /// </summary>
    public void SetSkyActive(bool isActive) => Surroundings.Sky = isActive ? _skyMat : null;

    public void SetSkyQuality(SettingsData.Qualities quality)
    {
        _assetBundleCache.Clear();
        var folder = quality switch { SettingsData.Qualities.Low => "Low", SettingsData.Qualities.Medium => "Middle", _ => "High" };
        var request = AssetBundleObjectLoader.LoadAsset<Material>($"Optimization/OptimalMaterials/SkyBox/{WorldInfo.CurrentPatch}/{folder}/SkyMat_New");
        _assetBundleCache.Add(request);
        if (request?.GetObject<Material>() is { } sky) Surroundings.Sky = _skyMat = sky;
        else
        {
            Log.Warning($"Sky material is unavailable for {WorldInfo.CurrentPatch} at quality {quality}");
            // Ticks then colour the sky that is already in place.
            _skyMat = Surroundings.Sky;
        }
        StartInterval();
    }

    /// <summary>06:00 is 0, noon 90, 18:00 180 degrees.</summary>
    public static float ConvertHoursToAngle(float hour) => hour <= 6 ? hour * 15 + 270 : (hour - 6) * 15;

    public void ChangeSunRotation(float hour)
    {
        // 03:00 gives 315, and 06:00 gives 360, which the remainder brings to 0. The remainder
        // keeps its sign: with the default direction noon turns X to -90.
        var angle = ConvertHoursToAngle(hour);
        Transform.LocalEuler = new(angle * DirectionOfLight.X % 360, angle * DirectionOfLight.Y % 360, angle * DirectionOfLight.Z % 360);
    }

    public void ChangeColors(float timeOfDayProgress)
    {
        _skyMat ??= Surroundings.Sky;
        if (_skyMat == null) return;
        // Low quality shows clear weather whatever the clock says, so neither rain particles nor
        // rain's lamp strength come up; GameTime.Weather itself is untouched.
        var weather = SettingsData.Quality.Value == SettingsData.Qualities.Low ? WeatherType.Clear : GameTime.Weather;
        // Beginning makes garbage even when it finds nothing to do.
        if (weather != _currentWeatherType) BeginWeather(weather, GameTime.GetChangeDuration());
        if (Clear is not { } clear) return;
        var (overcast, rain) = (Overcast ?? clear, Rain ?? clear);
        Rgba Blend(Func<WeatherGradient, ColorGradient> of) => BlendGradient(of(clear), of(overcast), of(rain), timeOfDayProgress);
        var ambient = Blend(g => g.AmbientGradient) * ambientLightKoeff;
        _skyMat.Set("_SkyColor2", Blend(g => g.HorizonGradient));
        _skyMat.Set("_SkyColor3", Blend(g => g.HorizonBotomGradient));
        // Taken from the ambient colour before TextureAmbient caps it: a luminance of 0.5 gives
        // 0.6 with the default lightKoeff.
        _skyMat.Set("_SkyIntensity", MathF.Max(0.1f, LightingMath.Luminance(ambient) + lightKoeff));
        _skyMat.Set("_SunCloudIntensity", _weatherWeights.X);
        // Halfway from clear to overcast the defaults give 0.5 * 1 + 0.5 * -0.6 = 0.2.
        _skyMat.Set("_CloudCutoff", Vector3.Dot(_weatherWeights, new(CloudCutOffClear, CloudCutOffOvercast, CloudCutOffRainy)));
        Surroundings.Ambient = LightingMath.TextureAmbient(ambient);
        // Full strength in clear weather, 0.2 in full overcast or rain, 0.6 halfway.
        if (_directionalLight != null) _directionalLight.ShadowStrength = 0.2f + 0.8f * Math.Clamp(_weatherWeights.X, 0, 1);
        // Backwards, so that an object which removes itself during Take makes no other one be
        // skipped.
        for (var i = _weathebleObjects.Count - 1; i >= 0; i--) _weathebleObjects[i].Take(_currentWeatherType, _weatherProgress, _inTunnel);
        UpdateRainParticlesPosition();
    }

    public Rgba BlendGradient(ColorGradient clear, ColorGradient cloudy, ColorGradient rainy, float time)
    {
        // The weights add up to 1, so the sum keeps its brightness: red 0.8 at 0.25 and 0.4 at
        // 0.75 give 0.5.
        Rgba a = clear.At(time) * _weatherWeights.X, b = cloudy.At(time) * _weatherWeights.Y, c = rainy.At(time) * _weatherWeights.Z;
        return new(a.R + b.R + c.R, a.G + b.G + c.G, a.B + b.B + c.B, a.A + b.A + c.A);
    }

    /// <summary>The first weather after enabling is there at once; later ones blend in.</summary>
    public void BeginWeather(WeatherType weather, float duration)
    {
        if (weather == _currentWeatherType) return;
        // The old tween would go on writing the same weights.
        _weatherTweener?.Kill();
        var old = _currentWeatherType;
        _currentWeatherType = weather;
        // May be a mix from an unfinished change; starting from it avoids a jump.
        var start = _weatherWeights;
        var target = weather switch { WeatherType.Overcast => Vector3.UnitY, WeatherType.Rainy => Vector3.UnitZ, _ => Vector3.UnitX };
        if (weather == WeatherType.Rainy) MakeRain();
        if (old == WeatherType.None)
        {
            (_weatherProgress, _weatherWeights) = (1, target);
            return;
        }
        _weatherProgress = 0;
        // From clear to rain, progress 0.25 gives weights (0.75, 0, 0.25). Rain particles stay
        // until the blend away from rain ends, and MakeRain keeps them if rain returns before
        // that.
        _weatherTweener = Tweens.To(() => _weatherProgress, progress =>
        {
            _weatherProgress = progress;
            _weatherWeights = Num.Lerp(start, target, progress);
        }, 1, MathF.Max(duration, 0.1f)).Ease(Ease.SineInOut).Unscaled().BindTo(this).OnComplete(() => { if (weather != WeatherType.Rainy) DropRain(); });
    }

    public void UpdateNightObject(bool show)
    {
        _showNightObject = show;
        foreach (var o in _listObjs) o.UpdateRenderer(show);
    }

    public void AddObject(DayNightToolTimeDisable obj)
    {
        // Sets the present state at once instead of leaving it to the next tick.
        obj.UpdateRenderer(_showNightObject);
        if (!_listObjs.Contains(obj)) _listObjs.Add(obj);
    }

    public void Remove(DayNightToolTimeDisable obj) => _listObjs.Remove(obj);

    public void AddWeathebleObjects(WeathebleObjects obj) { if (!_weathebleObjects.Contains(obj)) _weathebleObjects.Add(obj); }

    public void RemoveWeathebleObjects(WeathebleObjects obj) => _weathebleObjects.Remove(obj);

    /// <summary>
    /// Only remembered here; weather objects get it with the next ChangeColors.
    /// </summary>
    private void TunnelTriggerListener(TunnelTrigger e) => _inTunnel = e.IsEnter;

    private void MakeRain()
    {
        if (RainModel == null || _rainParticles.Exists()) return;
        _rainParticles = Objects.Clone(RainModel);
        _rainParticles.SetActive(true);
        _rainParticles.Add<ParticlesIntencity>().Initialize();
        _rainParticles.Add<RainSound>();
    }

    private void DropRain()
    {
        Objects.Destroy(_rainParticles);
        _rainParticles = null;
    }

    private void UpdateRainParticlesPosition()
    {
        if (!_rainParticles.Exists() || Camera.Main is not { } camera) return;
        // The offset is in the camera's own space, so the point 30 units below tilts with the
        // camera.
        _rainParticles!.Transform.Pose = new(camera.Transform.ToWorldPoint(new(0, -30, 0)), camera.Transform.Rotation);
    }
}
