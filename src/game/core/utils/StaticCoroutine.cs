using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Host of routines that belong to no object. It dies with its scene, and all that runs on it without completion.</summary>
public sealed class StaticCoroutine : Component
{
    private static StaticCoroutine? _instance;

    static StaticCoroutine() => Services.OnReset(static () => _instance = null);

    public static Routine Do(IEnumerator routine)
    {
        if (!Objects.Exists(_instance)) _instance = new SceneObject("StaticCoroutine").Add<StaticCoroutine>();
        return _instance!.StartRoutine(routine);
    }
}
