using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The volumes follow the sliders while they are pulled.</summary>
public sealed class UiSettingsSoundController : Component
{
    public UiSlider? _soundSlider, _musicSlider;
    private readonly SerialDisposable _disposables = new();

    public void ShowSettings() => (_soundSlider!.Value, _musicSlider!.Value) = (SettingsData.SoundVolume.Value, SettingsData.MusicVolume.Value);

    protected override void OnEnable()
    {
        ShowSettings();
        _soundSlider!.Changed += SetSound;
        _musicSlider!.Changed += SetMusic;
        // The music player has a slider of its own.
        _disposables.Disposable = SettingsData.MusicVolume.Subscribe(volume => _musicSlider.Value = volume);
    }

    protected override void OnDisable()
    {
        _soundSlider!.Changed -= SetSound;
        _musicSlider!.Changed -= SetMusic;
        _disposables.Disposable = null;
    }

    private static void SetSound(float value) => SettingsData.SoundVolume.Value = value;
    private static void SetMusic(float value) => SettingsData.MusicVolume.Value = value;
}

/// <summary>How the truck is steered: arrows, tilt, wheel, simple wheel.</summary>
public sealed class UiSettingsControlTypeSwitcher : UiSettingsChoice
{
    protected override IDisposable Follow() => SettingsData.InputType.Subscribe(type => Mark((int)type));

    protected override void Choose(int number) => SettingsData.InputType.Value = (MobileInputManager.InputType)number;
}

/// <summary>Kilometres or miles.</summary>
public sealed class UiSettingsScaleNotation : UiSettingsChoice
{
    protected override IDisposable Follow() => SettingsData.Scale.Subscribe(scale => Mark((int)scale));

    protected override void Choose(int number) => SettingsData.Scale.Value = (SettingsData.ScaleOfNotation)number;
}

/// <summary>The arrow that points the way, on or off; not every build has it.</summary>
public sealed class UiSettingsNavigationArrow : UiSettingsChoice
{
    public SceneObject? _panel;

    protected override IDisposable Follow()
    {
        _panel?.SetActive(ConfigClientCommon.Instance.NavigationArrowEnabled);
        return SettingsData.NavigationArrowEnable.Subscribe(on => Mark(on ? 0 : 1));
    }

    protected override void Choose(int number) => SettingsData.NavigationArrowEnable.Value = number == 0;
}

/// <summary>In a window or over the whole display.</summary>
public sealed class UiSettingsDisplayController : UiSettingsChoice
{
    protected override IDisposable Follow() => Observable.EveryValueChanged(this, static _ => Screen.IsFullScreen).Prepend(Screen.IsFullScreen).Subscribe(full => Mark(full ? 1 : 0));

    protected override void Choose(int number) => DesktopDisplaySettings.Select(number == 0);
}
