using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Every change of scene: the loading screen, the scene, the scenes that belong to it, and one notice when all are there.</summary>
public sealed class SceneLoader
{
    public const string StartScreen = "SceneLoader";
    private static SceneLoader? _instance;
    private SceneCollection _sceneCollection = new();
    private CanvasLoading _canvasLoading = null!;
    private bool _isInit;

    static SceneLoader() => Services.OnReset(() => _instance = null);

    public static SceneLoader instance => _instance ??= new();

    /// <summary>For every load, additive screens included: listeners that stay compare the name.</summary>
    public event Action<string, float>? AllSceneLoaded;

    public event Action<string>? StartScreenLoading;

    public void Initialize()
    {
        if (_isInit) return;
        _isInit = true;
        _canvasLoading = CanvasLoading.Init();
        _canvasLoading.FirstStart();
        _sceneCollection = SceneCollection.LoadFromAssets();
    }

    /// <summary>A new load ends one that is still under way.</summary>
    public void LoadScene(string sceneName, LoadMode mode, float delay = 0, bool pause = false)
    {
        _canvasLoading.StopRoutines();
        _canvasLoading.StartRoutine(Load(sceneName, mode, delay, pause));
    }

    /// <summary>Back to the first scene: the whole start runs again.</summary>
    public void LoadStartScreen()
    {
        WorldTravel.BreakOff();
        StartScreenLoading?.Invoke(StartScreen);
        LoadScene(StartScreen, LoadMode.Single, 1, true);
    }

    public void UnLoadScene(string sceneName, Action? callback = null)
    {
        IEnumerator Unload()
        {
            yield return AssetBundleSceneLoader.UnloadSceneAsync("Scenes/" + sceneName);
            callback?.Invoke();
        }
        _canvasLoading.StartRoutine(Unload());
    }

    public List<string> GetAllLoadedScene() => [.. Scenes.Loaded.Select(s => s.Name)];

    public List<string> GetListToLoading(string sceneName) => _sceneCollection.GetDependencies(sceneName);

    private IEnumerator Load(string sceneName, LoadMode mode, float delay, bool pause)
    {
        if (mode == LoadMode.Single || delay != 0 || pause) _canvasLoading.StartLoading(sceneName, delay, pause);
        yield return Wait.RealSeconds(delay);
        var known = mode == LoadMode.Single ? [] : GetAllLoadedScene();
        if (!known.Contains(sceneName))
        {
            known.Add(sceneName);
            while (true)
            {
                var load = new AssetBundleSceneLoader.Load("Scenes/" + sceneName, sceneName, mode);
                yield return load.Run();
                if (load.Succeeded) break;
                Log.Error($"Scene \"{sceneName}\" can't be loaded.");
                _canvasLoading.SetTrouble($"{Localization.GetText("loading.error", "Error")} ({sceneName})");
                // The scene from before is gone: there is nowhere to go back to.
                if (mode != LoadMode.Single) yield break;
                yield return Wait.RealSeconds(ProjectUpdater.DELAY_TO_RECONNECT);
            }
        }
        ReApplyShaders.ApplyMaterial(Surroundings.Sky);
        yield return Wait.RealSeconds(delay);
        foreach (var name in GetListToLoading(sceneName))
        {
            if (known.Contains(name)) continue;
            known.Add(name);
            var load = new AssetBundleSceneLoader.Load("Scenes/" + name, name, LoadMode.Additive);
            yield return load.Run();
            if (!load.Succeeded) Log.Error($"Scene \"{name}\", which belongs to \"{sceneName}\", can't be loaded.");
        }
        yield return Wait.RealSeconds(delay);
        foreach (var listener in Delegate.EnumerateInvocationList(AllSceneLoaded))
        {
            // A world has many of them; one that fails must not leave the others waiting.
            try { listener(sceneName, delay); }
            catch (Exception e) { Log.Exception(e); }
        }
    }
}
