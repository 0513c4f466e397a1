using R3;

namespace Haulvane.Game.Core;

/// <summary>The player's settings, observed by everything that they rule.</summary>
public static partial class SettingsData
{
    static SettingsData() => Haulvane.Engine.Services.OnReset(static () =>
    {
        InputType.Value = default;
        SoundVolume.Value = MusicVolume.Value = 0;
        Language.Value = default;
        Scale.Value = default;
        Quality.Value = default;
        NavigationArrowEnable.Value = false;
    });

    [Haulvane.Engine.RecordName("Game.Settings.SettingsData+Languages")]
    public enum Languages { RU = 0, EN = 1, DE = 2, FR = 3, ES = 4, PT = 5, IT = 6, TR = 7, PL = 8, UK = 9, ZH = 10, JA = 11, KO = 12, AR = 13, HI = 14, ID = 15, VI = 16, TH = 17, NL = 18, SV = 19 }

    [Haulvane.Engine.RecordName("Game.Settings.SettingsData+ScaleOfNotation")]
    public enum ScaleOfNotation { KMH = 0, MPH = 1 }

    [Haulvane.Engine.RecordName("Game.Settings.SettingsData+Qualities")]
    public enum Qualities { Low = 0, Medium = 1, High = 2, Very_High = 3, Ultra = 4 }

    public static ReactiveProperty<float> SoundVolume { get; } = new(0);
    public static ReactiveProperty<float> MusicVolume { get; } = new(0);
    public static ReactiveProperty<Languages> Language { get; } = new(Languages.RU);
    public static ReactiveProperty<ScaleOfNotation> Scale { get; } = new(ScaleOfNotation.KMH);
    public static ReactiveProperty<Qualities> Quality { get; } = new(Qualities.Low);
    public static ReactiveProperty<bool> NavigationArrowEnable { get; } = new(false);
}
