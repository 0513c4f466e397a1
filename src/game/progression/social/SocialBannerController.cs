/*
 * Runs a banner that invites the player to the game's social page, and the window behind it. The
 * controller watches the active window and the garage; Changed lets the banner through only on the
 * road, and ShowSocialBanner then checks the garage, the address, the level and a stored mark. The
 * window hides the banner when it opens, and Follow leads to the page. The language picks the
 * network, through IsRussian, for sign, address and link alike.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Progression;

/// <summary>Invites the player, from some level on, to the game's page on a social network. Without a page there is no banner.</summary>
public sealed class SocialBannerController : Component
{
    /// <summary>
    /// A stored 1 under this key keeps the banner from being shown.
    /// </summary>
    private const string _socialBannerPress = "SocialBannerPress";

    public SocialBanner? _banner;
    private readonly SerialDisposable _disposable = new();

    public void ShowBanner() => ShowSocialBanner();

    public void HideBanner() => _banner?.Hide();

    protected override void OnStart()
    {
        _banner!.Set(ConfigGameserver.Instance.SocialReward);
        HideBanner();
        // The pair makes a change of either value call Changed. The first values arrive on
        // subscribing, so the banner is set right from the start.
        Observable.EveryValueChanged(this, static _ => (ActiveWindowType.Value, GameHooks.IsGarageActive())).Subscribe(_ => Changed()).AddTo(this);
    }

    protected override void OnDestroy() => _disposable.Dispose();

    /// <summary>It steps aside for the garage and for every window, like all else that lies over the road.</summary>
    private void Changed()
    {
        if (ActiveWindowType.Value == WindowType.ROAD) ShowBanner(); else HideBanner();
    }

    private void ShowSocialBanner()
    {
        if (_banner == null || GameHooks.IsGarageActive() || SocialBannerWindow.Address.Length == 0) return;
        _disposable.Disposable = null;
        // Skip(1) drops the value delivered on subscribing, and Take(1) ends the wait at the next
        // change, which asks again. With a required level of 5, a player at 3 who reaches 4 only
        // starts a new wait; at 5 the banner shows.
        if (Profile.Level.Value < ConfigGameserver.Instance.SocialLevel)
            _disposable.Disposable = Observable.EveryValueChanged(this, static _ => Profile.Level.Value).Skip(1).Take(1).Subscribe(_ => ShowSocialBanner());
        else if (Preferences.GetInt(_socialBannerPress) != 1) _banner.Show();
    }
}

/// <summary>The banner: the network's sign, and the gold for following.</summary>
public sealed class SocialBanner : Component
{
    public UiLabel? _label, _count;
    public UiImage? _socialIcon;
    public Sprite? _vk, _fb;

    internal static bool IsRussian => SettingsData.Language.Value == SettingsData.Languages.RU;

    public void Set(int count)
    {
        UpdateLanguage();
        _count!.Text = "+" + count.ToString(CultureInfo.InvariantCulture);
    }

    public void Show()
    {
        Object.SetActive(true);
        // While hidden, the banner is not subscribed to language changes, so text and sign are
        // renewed on showing.
        UpdateLanguage();
    }

    public void Hide() => Object.SetActive(false);

    public void UpdateLanguage()
    {
        _label!.Text = Localization.GetText("social.follow.follow");
        _socialIcon!.Sprite = IsRussian ? _vk : _fb;
    }

    protected override void OnEnable() => Localization.instance.UpdateLanguage.Add(UpdateLanguage);

    /// <summary>The player is on the page already.</summary>
    protected override void OnFrame() { if (UISettingsSocialController.IsSocialPressed) Hide(); }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);
}

public sealed class SocialBannerWindow : ManagedShowable
{
    public SocialBannerController? _socialBannerController;
    public UiImage? _socialIcon;
    public Sprite? _vk, _fb;

    /// <summary>
    /// Worked out at each reading, so it follows the language. An empty address keeps the banner
    /// away.
    /// </summary>
    internal static string Address => SocialBanner.IsRussian ? GameURL.UrlVK(false) : GameURL.UrlFB(false);

    /// <summary>Before it is first shown; an object that is still asleep can't do it when it wakes.</summary>
    public void Initialize() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.SOCIAL, true);

    public void Open()
    {
        _socialBannerController!.HideBanner();
        AudioSoundsController.Instance.PlayClick1("social banner");
        _socialIcon!.Sprite = SocialBanner.IsRussian ? _vk : _fb;
        // Type and blackout have to be set before Show.
        Initialize();
        if (!IsShown) Show();
    }

    public void Follow()
    {
        if (SocialBanner.IsRussian) UISettingsSocialController.OpenVK(); else UISettingsSocialController.OpenFB();
        Hide();
    }

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("social banner. close");
        Hide();
    }
}

public sealed class SocialBannerInstaller : Installer
{
    public SocialBannerController? _socialBannerController;

    public override void InstallBindings() => Container.Bind(_socialBannerController);
}
