using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Core;

/// <summary>Has the picture follow the player's choice of quality.</summary>
internal static class DrawingQuality
{
    private const int Standard = 2;
    private static IDisposable? following;

    static DrawingQuality() => Services.OnReset(static () =>
    {
        following?.Dispose();
        Quality.Level = Standard;
    });

    // The value before the settings are read is nobody's choice.
    [AtStart(StartPhase.BeforeFirstScene)]
    private static void Follow()
    {
        following?.Dispose();
        following = SettingsData.Quality.Skip(1).Subscribe(static quality => Quality.Level = (int)quality);
    }
}
