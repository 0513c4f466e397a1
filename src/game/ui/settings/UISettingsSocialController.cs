/*
 * Opens the social pages and offers gold for following the one that matches the player's language.
 * A successful opening of that page sets IsSocialPressed; when the game regains focus,
 * ReturnFromPage consumes the flag, reports the event to the server and shows the reward. The
 * Granted and Collected player variables decide whether a reward is still open, and CheckVKReward
 * arranges a further check after the next scene load.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;

namespace Haulvane.Game.UI;

/// <summary>The game's pages on social networks. Who follows the one of his language gets some gold for it, once.</summary>
public sealed class UISettingsSocialController : Component
{
    /// <summary>
    /// Numbers of player variables; Granted is also the event number sent to the server.
    /// </summary>
    private const int Granted = 1, Collected = 2;

    public UISettingsController? _uiSettingsController;
    public UiLabel? _rewardText;
    public SceneObject? _rewardGroup;

    /// <summary>In the order of the pages; those without an address are hidden.</summary>
    public UiButton[] _buttons = [];

    static UISettingsSocialController() => Services.OnReset(() => IsSocialPressed = false);

    /// <summary>The player is on a page that is worth a reward.</summary>
    public static bool IsSocialPressed { get; private set; }

    public static bool isVKRewardedOrOpen() => PlayerVars.GetBool(Granted) || PlayerVars.GetBool(Collected);

    public void OpenInst() => Press(GameURL.UrlINST);
    public void OpenFBClick() => Press(OpenFB);
    public void OpenVKClick() => Press(OpenVK);
    public void OpenDiscord() => Press(GameURL.UrlDiscord);
    public void OpenTelegram() => Press(GameURL.UrlTelegram);

    /// <summary>
    /// Open stands first, so the page opens in any language, but it counts only outside Russian;
    /// OpenVK is the mirror image. The |= keeps a flag that is already set when another page is
    /// opened afterwards.
    /// </summary>
    public static void OpenFB() => IsSocialPressed |= Open(GameURL.UrlFB) && SettingsData.Language.Value != SettingsData.Languages.RU;
    public static void OpenVK() => IsSocialPressed |= Open(GameURL.UrlVK) && SettingsData.Language.Value == SettingsData.Languages.RU;

    /// <summary>A reward that was not collected is offered again once the next scene is there.</summary>
    public void CheckVKReward()
    {
        // Removing before adding keeps a repeated call from subscribing twice.
        SceneLoader.instance.AllSceneLoaded -= checkVkReward;
        SceneLoader.instance.AllSceneLoaded += checkVkReward;
    }

    public void checkVkReward(string sceneName, float delay)
    {
        // One check for each CheckVKReward call: the handler takes itself off at the first load.
        SceneLoader.instance.AllSceneLoaded -= checkVkReward;
        if (PlayerVars.GetBool(Granted) && !PlayerVars.GetBool(Collected)) ShowSocialReward();
    }

    /// <summary>The player is back in the game.</summary>
    public void ReturnFromPage()
    {
        if (!IsSocialPressed) return;
        // Cleared before anything else, so later returns of focus do nothing until a page is
        // opened again.
        IsSocialPressed = false;
        if (PlayerVars.GetBool(Granted)) return;
        _uiSettingsController!.SendServerMessage(new Net.CM_EVENT_CALL(Granted));
        ShowSocialReward();
    }

    public static void ShowSocialReward() => QuestEvent.ShowReward(Localization.GetText("settings_window.social.addreward", true),
        [new QuestRewardTemplate { reward = new() { item_hard = new() { amount = ConfigGameserver.Instance.SocialReward } } }]);

    public void ShowRewardText()
    {
        // Depends on which buttons are active, so OnEnable must set them before calling this.
        var isOffered = !PlayerVars.GetBool(Granted) && _buttons.Any(b => b.Object.ActiveSelf);
        _rewardGroup!.SetActive(isOffered);
        if (isOffered) _rewardText!.Text = Localization.Join($"{Localization.GetText("settings_window.social.reward")} {ConfigGameserver.Instance.SocialReward}");
    }

    protected override void OnEnable()
    {
        // Must match the order of _buttons, which may hold at most five. Each address is asked for
        // with false, just as Open does, so a button shows only if its press has an address to
        // open.
        Func<bool, string>[] pages = [GameURL.UrlINST, GameURL.UrlFB, GameURL.UrlVK, GameURL.UrlDiscord, GameURL.UrlTelegram];
        for (var i = 0; i < _buttons.Length; i++) _buttons[i].Object.SetActive(pages[i](false).Length > 0);
        Localization.instance.UpdateLanguage.Add(ShowRewardText);
        ShowRewardText();
    }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(ShowRewardText);

    /// <summary>
    /// The scene check may still be pending here, and the loader would otherwise call a destroyed
    /// component.
    /// </summary>
    protected override void OnDestroy() => SceneLoader.instance.AllSceneLoaded -= checkVkReward;

    private static void Press(Action open)
    {
        AudioSoundsController.Instance.PlayClick1();
        open();
    }

    /// <summary>
    /// The address is looked up at the press, after the click sound.
    /// </summary>
    private static void Press(Func<bool, string> page) => Press(() => Open(page));

    /// <summary>An empty address opens nothing.</summary>
    private static bool Open(Func<bool, string> page) => Platform.OpenLink(page(false));
}
