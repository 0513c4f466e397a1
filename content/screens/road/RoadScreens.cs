/*
 * Maps the name of each road screen to its maker, so that one can be built by name; Make builds a
 * new set at each call.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Screens;

/// <summary>The screens that belong to every world.</summary>
internal static class RoadScreens
{
    public static readonly Dictionary<string, Func<SceneObject>> Makers = new()
    {
        ["DrivingScreen"] = DrivingScreen.Make, ["PauseScreen"] = PauseScreen.Make, ["MessageLine"] = MessageLine.Make,
    };

    public static SceneObject[] Make() => [.. Makers.Values.Select(make => make())];
}
