using System.Globalization;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Small helpers of the whole game: here time and objects, in the other parts texts of times, loose values and materials.</summary>
public static partial class Utility
{
    private static double deltaTime;

    static Utility() => Services.OnReset(static () => deltaTime = 0);

    /// <summary>Seconds since 1970 UTC by the device's clock, or by the one that <see cref="SetServerTime"/> has named.</summary>
    public static double Time => DeviceTime + deltaTime;
    public static int TimeInt => (int)Time;
    public static long TimeLong => (long)Time;

    private static double DeviceTime => (DeviceClock.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    public static void SetServerTime(double serverTime) => deltaTime = serverTime - DeviceTime;

    /// <summary>The same in every country. Texts of translators go through <see cref="Localization.Format"/>, which bears their mistakes.</summary>
    public static string Format(string format, params object?[] args) => string.Format(CultureInfo.InvariantCulture, format, args);

    public static void CreateDirectoryForFile(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    /// <summary>How opaque all pictures and texts of an object are.</summary>
    public static void SetUIAlpha(SceneObject obj, float alpha)
    {
        foreach (var image in obj.AllInChildren<UiImage>()) image.Color = image.Color with { A = alpha };
        foreach (var label in obj.AllInChildren<UiLabel>()) label.Color = label.Color with { A = alpha };
    }

    /// <summary>A component of the same type with the same public fields, on another object.</summary>
    public static T CopyComponent<T>(T component, SceneObject destination) where T : Component
    {
        var copy = destination.Add((Component)Activator.CreateInstance(component.GetType())!);
        foreach (var field in component.GetType().GetFields()) if (!field.IsStatic) field.SetValue(copy, field.GetValue(component));
        return (T)copy;
    }
}
