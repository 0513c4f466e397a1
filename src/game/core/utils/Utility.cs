using System.Globalization;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

public static class Utility
{
    /// <summary>The two largest units of a duration, in the player's language.</summary>
    public static string TimeToFormat(TimeSpan span)
    {
        static string Part(int number, string unit) => number.ToString(CultureInfo.InvariantCulture) + Localization.GetText("timers." + unit);
        return span switch
        {
            { Days: > 0 } => $"{Part(span.Days, "days")} {Part(span.Hours, "hours")}",
            { Hours: > 0 } => $"{Part(span.Hours, "hours")} {Part(span.Minutes, "minutes")}",
            { Minutes: > 0 } => $"{Part(span.Minutes, "minutes")} {Part(span.Seconds, "seconds")}",
            _ => Part(span.Seconds, "seconds"),
        };
    }

    /// <summary>How opaque all pictures and texts of an object are.</summary>
    public static void SetUIAlpha(SceneObject obj, float alpha)
    {
        foreach (var image in obj.AllInChildren<UiImage>()) image.Color = image.Color with { A = alpha };
        foreach (var label in obj.AllInChildren<UiLabel>()) label.Color = label.Color with { A = alpha };
    }
}

public static class CameraHelper
{
    /// <summary>In degrees; cameras know only their vertical one.</summary>
    public static float horizontalFieldOfView(Camera camera) =>
        2 * MathF.Atan(MathF.Tan(camera.FieldOfView * 0.017453292f * 0.5f) * camera.Aspect) * 57.29578f;
}
