/*
 * Keeps one dimming overlay, made on first use of instance from a prefab or as a bare component.
 * CurrentWindow switches it through SetActive and lifts the top window to SortOrder + 2, so 202
 * with the default of 200.
 */
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>The dim behind the top window, and the black curtain over a moved truck. One overlay, kept across scenes.</summary>
public sealed partial class UIBlackout : Component
{
    public UiCanvas? _blackoutCanvas;
    public UiImage? _windowBack;
    public UiImage? _obscure;
    public int _windowSortingOrder = 200;
    public int _obscureSortingOrder = 300;
    public float _obscureSpeed = 1;
    public string _obscureMessage = "";

    private static UIBlackout? _instance;
    private static bool _isInitialize;

    static UIBlackout() => Services.OnReset(() => (_instance, _isInitialize) = (null, false));

    /// <summary>
    /// Tests Exists, not just null, so an overlay that was destroyed is made anew.
    /// </summary>
    public static UIBlackout instance => _instance.Exists() ? _instance! : _instance = Make();

    public int SortOrder => _windowSortingOrder;

    public static void Initialize()
    {
        if (_isInitialize) return;
        _isInitialize = true;
        Objects.Keep(instance.Object);
    }

    public void SetActive(bool value)
    {
        if (value && _blackoutCanvas != null) _blackoutCanvas.SortingOrder = _windowSortingOrder;
        if (_windowBack == null) return;
        // Chosen on each call from the whole stack: a garage window beneath the top one is enough
        // for DimGarage.
        _windowBack.Color = CurrentWindow.IsLobbyOpened ? Palette.DimGarage : Palette.DimRoad;
        _windowBack.Object.SetActive(value);
    }

    private static UIBlackout Make()
    {
        var template = Resources.Load<SceneObject>("Prefabs/UIBlackout");
        // The bare component has no canvas or images, so SetActive then changes nothing.
        return template == null ? new SceneObject("UIBlackout").Add<UIBlackout>() : Objects.Clone(template).Get<UIBlackout>()!;
    }
}
