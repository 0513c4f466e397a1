using Haulvane.Engine;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.World;

/// <summary>While it is on, its camera's picture stays as it is drawn.</summary>
public sealed class PostEffectSwitcher : Component
{
    public Camera? ppl;

    protected override void OnEnable() { if (ppl != null) ppl.PostEffects = false; }
    protected override void OnDisable() { if (ppl != null) ppl.PostEffects = true; }
}

/// <summary>How far its camera sees each layer, all round.</summary>
public sealed class CameraClipLayer : Component
{
    public List<ClipLayer> list = [];

    /// <summary>Of the layers that have one, in their order.</summary>
    public static string[] GetLayersName() => [.. Enumerable.Range(0, 32).Select(Layers.NameOf).Where(name => name != "")];

    public static int GetLayersId(string name) => Layers.Of(name);

    public void UpdateCullDistances()
    {
        if (Get<Camera>() is { } camera) foreach (var layer in list) camera.CullDistances[layer.id] = layer.distance;
    }
}

public sealed class ClipLayer
{
    public string name = "";
    public int id;

    /// <summary>Metres.</summary>
    public float distance;
}

/// <summary>Is there only while the road is seen, or one of the named windows; those that dim the road leave it in sight.</summary>
public sealed class SmartCameraEnable : Component
{
    public List<CurrentWindow.WindowType> _windows = [];

    public CurrentWindow.WindowType CurrentWindoww { get; private set; }

    protected override void OnStart() => Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindow.Value).Subscribe(window =>
        UpdateActive(window == null || _windows.Contains(window.Type) || window.IsUseBlackout && !CurrentWindow.IsLobbyOpened)).AddTo(this);

    public void UpdateActive(bool on)
    {
        Object.SetActive(on);
        if (CurrentWindow.ActiveWindow.Value is { } window) CurrentWindoww = window.Type;
    }
}
