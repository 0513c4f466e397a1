/*
 * Turns requests for a screen into events raised on Events.instance, so callers need no reference
 * to the window; a change of level raises OpenLevelUp the same way.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>Asks for a screen, whoever shows it.</summary>
public abstract class UIEvents : GameEvent
{
    public static void OpenSettings() => Events.instance.Raise(new OpenSettings());
    public static void OpenEvacuator() => Events.instance.Raise(new OpenEvacuator());
    public static void OpenPause() => Events.instance.Raise(new OpenPause());
    public static void OpenLevelUp() => Events.instance.Raise(new OpenLevelUp());

    [AtStart(StartPhase.First)]
    private static void CelebrateLevels()
    {
        // Removed before it is added, so a repeated start leaves one handler and one event per
        // change.
        Profile.LevelChanged -= OpenLevelUp;
        Profile.LevelChanged += OpenLevelUp;
    }
}

public sealed class OpenSettings : UIEvents;

public sealed class OpenEvacuator : UIEvents;

public sealed class OpenPause : UIEvents;

public sealed class OpenLevelUp : UIEvents;
