/*
 * A panel that follows the advert manager's events: a start opens it on its loading half, a
 * failure switches to the other half, and a finish hides it. Create clones it from a resource and
 * Initialize subscribes it and keeps it over scene loads.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Asks for patience while an advert loads.</summary>
public sealed class PanelAdsLoading : Component
{
    public SceneObject? panelLoading, panelFailedToLoad;
    private AdsManager? _adsManager;

    /// <summary>Hidden until an advert starts. Nothing happens where the build has no such panel.</summary>
    public static void Create()
    {
        if (Resources.Load<SceneObject>("PanelAdsLoading") is { } template) Objects.Clone(template).Get<PanelAdsLoading>()?.Initialize(AdsManager.Instance);
    }

    public void Close() => Object.SetActive(false);
    public void CloseOnBtn() => Close();

    internal void Initialize(AdsManager adsManager)
    {
        _adsManager = adsManager;
        adsManager.AdsStart += OnAdsStart;
        adsManager.AdsFailedToLoad += OnAdsFailedToLoad;
        adsManager.AdsFinish += Close;
        Objects.Keep(Object);
        // Hidden only after subscribing. The handlers are plain delegates, so they reach an
        // inactive object and OnAdsStart can show it.
        Close();
    }

    protected override void OnDestroy()
    {
        // Null when Initialize never ran; then there is nothing to unsubscribe.
        if (_adsManager == null) return;
        _adsManager.AdsStart -= OnAdsStart;
        _adsManager.AdsFailedToLoad -= OnAdsFailedToLoad;
        _adsManager.AdsFinish -= Close;
    }

    private void OnAdsStart()
    {
        Object.SetActive(true);
        Show(isLoading: true);
    }

    /// <summary>
    /// Doesn't activate the object: a panel closed while loading stays closed.
    /// </summary>
    private void OnAdsFailedToLoad() => Show(isLoading: false);

    private void Show(bool isLoading)
    {
        panelLoading?.SetActive(isLoading);
        panelFailedToLoad?.SetActive(!isLoading);
    }
}
