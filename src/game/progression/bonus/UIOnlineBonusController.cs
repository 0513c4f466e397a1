/*
 * Decides whether the key for the online bonus is seen, which of its two looks it has and where it
 * hangs. Start, server packets, changes of window or language and the return to the garage home
 * lead to SetTime, which reads PlayerOnlineBonus and PlayerOnlineTime afresh. _inPhoto overrules
 * it until ShowButton, HideButton(false) or the road clears that flag. A claim goes the other way,
 * from GetReward through the socket controller to the server.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Progression;

/// <summary>The key beside the road and in the garage that counts down to the next bonus for time at the wheel.</summary>
public sealed class UIOnlineBonusController : Component
{
    public OnlineBonusWindow? _uiWindow;
    public UiButton? _getBonusButton;
    public UiLabel? _minutesText;

    /// <summary>Its two looks: still counting, and ready.</summary>
    public SceneObject? _notAvailableContainer, _availableContainer;
    public OnlineBonusSocketController? _uiSocketController;

    /// <summary>How much lower it hangs on the road, where the keys for tow truck and music have its place.</summary>
    public float _lowerOnRoad;
    /// <summary>
    /// While _inPhoto is set, SetTime keeps the key hidden whatever the rewards say. isLow
    /// remembers which way the key was last shifted and starts false, so the place set in the scene
    /// has to be the higher one.
    /// </summary>
    private bool _inPhoto, isLow;

    /// <summary>
    /// The map counts as off the road: with it open the countdown may be shown, and the key hangs
    /// high.
    /// </summary>
    private static bool IsOnRoad => !GameHooks.IsGarageActive() && ActiveWindowType.Value != WindowType.MAP;

    /// <summary>Minutes as they stand on a key or in a line, the amount in that colour.</summary>
    internal static string TimeText(string key, int minutes, string color)
    {
        // Number and unit stay on one line.
        var amount = Utility.MinutesToFormat(minutes).Replace(' ', '\u00A0');
        return Localization.Join($"{Localization.GetText(key)} <color={color}>{amount}</color>");
    }

    public void SetTime()
    {
        if (_notAvailableContainer == null || _availableContainer == null) return;
        var rewards = PlayerOnlineBonus.Rewards;
        rewards.Sort((a, b) => a.TimeMinutes.CompareTo(b.TimeMinutes));
        if (_inPhoto) { HideButton(true); return; }
        var isReady = rewards.Exists(r => r.RewardStatus == (int)DailyOnlineRewardStatus.Available);
        if (!isReady && IsOnRoad) { HideButton(false); return; }
        // After the sort, rewards[^1] has the most minutes, and the first row beyond it is counted
        // down to, so the templates have to stand in rising order. With rewards at 10 and 30, rows
        // at 10, 30 and 60 and 42 minutes online, next is 60 and the key says 18. Null means that
        // no further row is left.
        var next = rewards.Count == 0 ? DailyOnlineRewardTemplates.Instance.Templates.FirstOrDefault() : Array.Find(DailyOnlineRewardTemplates.Instance.Templates, t => t.time_minutes > rewards[^1].TimeMinutes);
        if (!isReady && next == null) { HideButton(false); return; }
        _notAvailableContainer.SetActive(!isReady);
        _availableContainer.SetActive(isReady);
        if (!isReady) _minutesText!.Text = TimeText("online_bonus.beforebonus", next!.time_minutes - PlayerOnlineTime.DailyOnline, "#EE9000");
        ShowButton();
    }

    /// <param name="inPhoto">Something else has the whole screen: the key stays away until it is shown again.</param>
    public void HideButton(bool inPhoto)
    {
        _inPhoto = inPhoto;
        _getBonusButton?.Object.SetActive(false);
    }

    public void ShowButton()
    {
        _inPhoto = false;
        if (_getBonusButton == null) return;
        _getBonusButton.Object.SetActive(true);
        // The shift is added to the present position, so it may happen only when the place
        // changes; otherwise repeated calls would push the key further. With _lowerOnRoad at 80,
        // the road takes 80 off and the garage gives it back.
        if (isLow == IsOnRoad) return;
        isLow = !isLow;
        _getBonusButton.Get<UiRect>()!.Anchored += new Vector2(0, isLow ? -_lowerOnRoad : _lowerOnRoad);
    }

    public void Show()
    {
        if (_uiWindow!.IsShown) return;
        _uiWindow.Show();
        AudioSoundsController.Instance.PlayClick1("online bonus");
        UIMainTopBarController.Instance?.ShowMainTopBar(false);
    }

    public void UpdateData() => _uiWindow!.UpdateList(PlayerOnlineBonus.Rewards);

    public void GetData() => _uiWindow!.InitList(DailyOnlineRewardTemplates.Instance.Templates);

    public void GetReward(int itemDataTimeMinutes) => _uiSocketController!.SendServerMessage(new CM_GET_DAILY_ONLINE_REWARD(itemDataTimeMinutes));

    public void UpdateLanguage() => SetTime();

    protected override void OnStart()
    {
        GetData();
        _uiSocketController!.Init();
        _uiWindow!.Initialize();
        _uiWindow.Hide();
        UpdateData();
        SetTime();
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        UIHooks.GarageHomeShown += GarageHomeShown;
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
    }

    protected override void OnDestroy()
    {
        Localization.instance.UpdateLanguage.Remove(UpdateLanguage);
        UIHooks.GarageHomeShown -= GarageHomeShown;
    }

    private void GarageHomeShown(bool isShown)
    {
        // Leaving the home sets _inPhoto, so SetTime can't bring the key back; coming home clears
        // it before SetTime decides anew.
        HideButton(!isShown);
        if (isShown) SetTime();
    }

    /// <summary>Dialogs and the journal want the screen for themselves.</summary>
    private void WindowChanged(WindowType type)
    {
        if (type is WindowType.DIALOG or WindowType.MISSION_INFO) { HideButton(true); return; }
        // Other windows leave the flag as it is, so a key hidden by a dialog stays away if the map
        // follows, until the road is back.
        if (type == WindowType.ROAD) _inPhoto = false;
        SetTime();
    }
}

public sealed class OnlineBonusSocketController : BaseGameSocketController
{
    public OnlineBonusWindow? _uiWindow;
    public UIOnlineBonusController? _uiController;

    public override void AddStartListener()
    {
        _controllerGame!.PacketHandler.ONLINE_TIME += PacketRecived;
        _controllerGame.PacketHandler.ONLINE_REWARD += PacketRecived;
    }

    public override void RemoveStartListener()
    {
        _controllerGame!.PacketHandler.ONLINE_TIME -= PacketRecived;
        _controllerGame.PacketHandler.ONLINE_REWARD -= PacketRecived;
    }

    public override void AddListener() { }
    public override void RemoveListener() { }

    /// <summary>
    /// What the packet holds isn't read here: key and list take their figures from the player's
    /// stored state, which has to be up to date before this event is raised.
    /// </summary>
    private void PacketRecived(SM_ONLINE_TIME_DATA data)
    {
        _uiWindow!.SetTime();
        _uiController!.SetTime();
        _uiController.UpdateData();
    }

    private void PacketRecived(SM_DAILY_ONLINE_REWARD_DATA data)
    {
        _uiController!.UpdateData();
        _uiController.SetTime();
    }
}

public sealed class OnlineBonusInstaller : Installer
{
    public UIOnlineBonusController? _uiController;

    public override void InstallBindings() => Container.Bind(_uiController);
}
