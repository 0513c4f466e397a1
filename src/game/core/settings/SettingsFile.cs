using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Core;

/// <summary>The settings in their file, and distances in the chosen units.</summary>
public static partial class SettingsData
{
    private static string _filePath => Folders.Persistent + "/settings/settings.bin";

    public static ReactiveProperty<MobileInputManager.InputType> InputType { get; } = new(MobileInputManager.InputType.ArrowsControl);

    /// <summary>Writes the current values; settings screens call it when they close. Where nothing can be written, the values hold for this run.</summary>
    public static void BinSerialize()
    {
        var save = new SettingsDataSave
        {
            InputType = InputType.Value, SoundVolume = SoundVolume.Value, MusicVolume = MusicVolume.Value, Language = Language.Value,
            Scale = Scale.Value, Quality = Quality.Value, NavigationArrowEnable = NavigationArrowEnable.Value,
        };
        if (!FileIOManager.BytesConvertToFile(Records.Write(save), _filePath)) Log.Error($"The settings can't be written to {_filePath}.");
    }

    public static void Delete() { if (File.Exists(_filePath)) File.Delete(_filePath); }

    /// <summary>Once the tables are there.</summary>
    public static void Deserialize()
    {
        var stored = Read();
        // When the first text was shown, the data folder may have been shut.
        if (stored != null) Language.Value = LanguageCatalog.Get(stored.Language).Language;
        var save = stored ?? new SettingsDataSave
        {
            SoundVolume = 0.8f, MusicVolume = 0.7f,
            Quality = Platform.MemoryMegabytes <= 2048 ? Qualities.Low : ConfigClientCommon.Instance.QualityDefault,
        };
        Set(InputType, save.InputType);
        Set(SoundVolume, Math.Clamp(save.SoundVolume, 0, 1));
        Set(MusicVolume, Math.Clamp(save.MusicVolume, 0, 1));
        Set(Scale, save.Scale);
        Set(Quality, save.Quality);
        Set(NavigationArrowEnable, save.NavigationArrowEnable);
    }

    /// <summary>Before the first text is shown.</summary>
    public static void DeserializeLanguage() =>
        Set(Language, Read() is { } save ? LanguageCatalog.Get(save.Language).Language : LanguageCatalog.FromSystemLanguage(Platform.SystemLanguage));

    /// <summary>A length of the road graph: 100 units are a kilometre in the long form and in the short one.</summary>
    public static string GetDistanceString(float distance)
    {
        var metric = Scale.Value == ScaleOfNotation.KMH;
        var large = distance * 0.01f * (metric ? 1 : 0.62f);
        // From here on two decimals would read "100.00".
        if (large >= 99.995f) return Whole(large, metric ? "km" : "mi");
        if (large > 1) return Localization.Join($"{large:F2} {Localization.GetText(metric ? "km" : "mi")}", Platform.Numbers);
        return metric ? Whole(distance * 10, "m") : Whole(distance * 10.94f, "yard");
    }

    /// <summary>Whole kilometres, or miles.</summary>
    public static string GetDistanceRoundToInt(float km) =>
        Scale.Value == ScaleOfNotation.KMH ? Whole(km, "km") : Whole(km * 0.62f, "mi");

    /// <summary>Of a vehicle, in metres.</summary>
    public static string GetLengthString(float length)
    {
        var metric = Scale.Value == ScaleOfNotation.KMH;
        return Localization.Join($"{length * (metric ? 1 : 3.281f):F1} {Localization.GetText(metric ? "m" : "ft")}", Platform.Numbers);
    }

    private static string Whole(float number, string unit) => Localization.Join($"{number:F0} {Localization.GetText(unit)}", Platform.Numbers);

    private static void Set<T>(ReactiveProperty<T> property, T value)
    {
        if (EqualityComparer<T>.Default.Equals(property.Value, value)) property.ForceNotify();
        else property.Value = value;
    }

    private static SettingsDataSave? Read()
    {
        if (!File.Exists(_filePath)) return null;
        try
        {
            var save = Records.Read<SettingsDataSave>(Files.ReadWhole(_filePath));
            if (Enum.IsDefined(save.InputType) && Enum.IsDefined(save.Scale) && Enum.IsDefined(save.Quality) && float.IsFinite(save.SoundVolume) && float.IsFinite(save.MusicVolume)) return save;
            throw new InvalidDataException("a value is out of range");
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            Log.Error($"The settings can't be read ({e.Message}); they start afresh, and the old file is kept as {Files.KeepAside(_filePath)}.");
            return null;
        }
    }

    [Serializable]
    [RecordName("Game.Settings.SettingsData+SettingsDataSave")]
    internal sealed class SettingsDataSave
    {
        public MobileInputManager.InputType InputType;
        public float SoundVolume;
        public float MusicVolume;
        public Languages Language;
        public ScaleOfNotation Scale;
        public Qualities Quality;
        public bool NavigationArrowEnable = true;
    }
}
