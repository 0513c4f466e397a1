using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>Screens that exist once, above every scene.</summary>
internal static class Overlay
{
    /// <summary>From its packaged template, or bare where that is missing.</summary>
    public static T Make<T>(string path) where T : Component, new()
    {
        if (Resources.Load<SceneObject>(path) is { } template) return Objects.Clone(template).Get<T>()!;
        Log.Error($"The overlay \"{path}\" is missing.");
        return new SceneObject(typeof(T).Name).Add<T>();
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    private static void SetUpWithTheProgram()
    {
        ProjectUpdater.Overlays.Add(SetUpMessages);
        ProjectUpdater.Overlays.Add(SetUpConnection);
    }

    private static void SetUpMessages() => UISystemMessage.instance.Initialize();

    private static void SetUpConnection() => UIConnectionError.Instance.Initialize();
}
