using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Along the lower edge of the home screen: the ways to upgrades and shop, and the start button.</summary>
public sealed class UILobbyBottomBar : UIWindow
{
    [Inject, NotScene] public LobbyController _lobbyController = null!;
    public UILobbyController? _uiLobbyController;
    public UIPanelMove? _uiPanelMove;

    /// <summary>The offers, on a canvas of their own. What holds them there is active exactly while the bar is.</summary>
    public UIPanelMove? _uiOfferPanelMove;
    public SceneObject? _window, _startBtn;

    /// <summary>Back into the furnished garage; only seen in the plain one.</summary>
    public SceneObject? _mainMenuButton;
    public SceneObject[] _btns = [];

    /// <summary>The interfaces of the shop, and of upgrades and styling: objects of these names in the world's scene, inactive until they are opened.</summary>
    [NotScene] public SceneObject? ShopObject, ImprovementsObject;

    public override void Show()
    {
        _window!.SetActive(true);
        _uiPanelMove!.Show();
        _uiOfferPanelMove?.Show();
        _startBtn!.SetActive(true);
        _mainMenuButton!.SetActive(!_lobbyController.IsFullMenu);
    }

    public override void Hide()
    {
        _startBtn!.SetActive(false);
        _mainMenuButton!.SetActive(false);
        _uiPanelMove!.Hide();
        _uiOfferPanelMove?.Hide();
    }

    public void QuickHide()
    {
        _window!.SetActive(false);
        _mainMenuButton!.SetActive(false);
        _uiPanelMove!.SetHide();
        _uiOfferPanelMove?.SetHide();
    }

    public void StartBtn() => _lobbyController.DriveOn();

    public void ReturnToMainMenu() => _lobbyController.ReturnToMainMenu();

    public void ShopBtn() => Open(ShopObject ??= InScene("ShopObject"), "label.shop");

    public void ImprovementsBtn() => Open(ImprovementsObject ??= InScene("ImprovementsObject"), "label.upgrades");

    public void InDevelopmentBtn() => SayInDevelopment("lobby.bottom.company");

    public SceneObject? GetButton(string name) => Array.Find(_btns, b => string.Equals(b.Name, name, StringComparison.CurrentCulture));

    public SceneObject? GetButtonGarage() => GetButton("Garage");

    public SceneObject? GetButtonStart() => GetButton("Start_Button");

    protected override void OnEnable() => SetOffersActive(true);

    protected override void OnDisable() => SetOffersActive(false);

    private void SetOffersActive(bool active) { if (_uiOfferPanelMove.Exists()) _uiOfferPanelMove.Transform.Parent!.Object.SetActive(active); }

    private void Open(SceneObject? screen, string nameKey)
    {
        if (screen == null) { SayInDevelopment(nameKey); return; }
        _uiLobbyController!.SetActive(false);
        screen.SetActive(true);
    }

    private SceneObject? InScene(string name) => Object.Scene.Roots.SelectMany(r => r.SelfAndDescendants()).FirstOrDefault(o => o.Name == name);

    private static void SayInDevelopment(string nameKey)
    {
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText(nameKey));
    }
}
