/*
 * Starts the WorldsPreview component with its saves sent to a temporary folder and the log's Info
 * messages echoed to the console.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Playthrough.Stages;

/// <summary>The world selection checks itself, away from anybody's saves.</summary>
public static class WorldsPreviewStage
{
    [Stage("worlds", Ground = false)]
    private static void Worlds()
    {
        // Comes first, so that the steps below already find the temporary folder.
        Folders.Persistent = Folders.Temporary + "/worlds-preview";
        PlatformLog.Written += static (message, _, level) => { if (level == LogLevel.Info) Console.WriteLine(message); };
        Localization.instance.Init(ModelManager.DeployPath);
        new SceneObject("WorldsPreview").Add<WorldsPreview>();
    }
}
