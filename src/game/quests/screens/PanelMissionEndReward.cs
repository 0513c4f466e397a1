/*
 * Shows the rewards of a completed quest, or those that a ShowReward event carries, and passes on
 * the answer when the player takes them. Init subscribes to both events. Show and ShowReward fill
 * the same labels and PanelReward, and isQuestReward remembers which of them did so, because
 * ClickTakeBtn answers differently for each. A rewarded video that was watched runs Show again
 * with withAds true, and _withAds carries that on to QuestEvent.Finish.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>What a delivery has brought. Some of it comes only to those who watch an advert.</summary>
public sealed class PanelMissionEndReward : ManagedShowable
{
    private const int SocialRewardEvent = 2;

    public UIMissionController? _uiMissionController;
    public UiLabel? _header, _label;
    public PanelReward? _panelReward;
    public SceneObject? _btnTakeLeft, _btnTakeCenter, _btnAds;

    [NotScene] private QuestState? _currentQuestState;
    private bool _withAds, isQuestReward = true;

    public void Init()
    {
        Type = CurrentWindow.WindowType.REWARD;
        Events.instance.AddListener<MissionDialogClosed>(DialogClosed);
        Events.instance.AddListener<ShowReward>(ShowReward);
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        AudioSoundsController.Instance.PlayVictory();
        UIHooks.ShowTopBar?.Invoke(false);
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        UIGameController.instance?.ShowGameWindow();
    }

    public void Show(QuestState questState, bool withAds)
    {
        _header!.Text = Localization.GetText("mission.reward.head", true);
        _label!.Text = Localization.GetText("reward.title");
        isQuestReward = true;
        // The premium edition counts as having watched: no video is offered, and no interstitial
        // comes when the reward is taken.
        _withAds = withAds || BuildSettings.Get.IsPremiumEdition;
        if (questState.Status != QuestStatusEnum.Completed) return;
        _currentQuestState = questState;
        var rewards = questState.GetQuestRewards();
        // Without a window or rewards there is nothing to press, so the quest is finished at once
        // instead of in ClickTakeBtn.
        if (questState.Template.reward_window == QuestRewardWindow.NONE || rewards.Length == 0)
        {
            QuestEvent.Finish(questState, _withAds);
            return;
        }
        // After a video the window may still be open; then it is just filled again.
        if (!IsShown) Show();
        _panelReward!.Set(rewards, questState.GetQuestAdditionalRewards(), questState.AdditionalRewardsIsAvilible(), _withAds);
        // One reward with is_ads_reward is enough for the offer while _withAds is false. After the
        // video _withAds is true, and the centre button replaces the other two.
        OfferAdvert(!_withAds && rewards.Any(r => r.is_ads_reward));
    }

    public void ClickTakeBtn()
    {
        if (isQuestReward)
        {
            if (!_withAds) AdsManager.Instance.ShowInterstitial(AdsPlacement.INTERSTITIONAL);
            QuestEvent.Finish(_currentQuestState!, _withAds);
        }
        else
        {
            // The event reward is claimed from the server by this call; no quest is finished here.
            _uiMissionController!.SendServerMessage(new CM_EVENT_CALL(SocialRewardEvent));
            UIHooks.ShowTopBar?.Invoke(true);
        }
        Hide();
    }

    public void ClickShowAds() => AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, watched => { if (watched && _currentQuestState != null) Show(_currentQuestState, true); });

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Events.instance.RemoveListener<MissionDialogClosed>(DialogClosed);
        Events.instance.RemoveListener<ShowReward>(ShowReward);
    }

    /// <summary>
    /// While the window is up, a closed dialog doesn't replace what it shows.
    /// </summary>
    private void DialogClosed(MissionDialogClosed e) { if (!IsShown) Show(e.QuestState, false); }

    private void ShowReward(ShowReward e)
    {
        isQuestReward = false;
        _header!.Text = e.Label;
        _label!.Text = Localization.GetText("reward.title", true);
        Show();
        _panelReward!.Set(e.Rewards, null, false, false);
        OfferAdvert(false);
    }

    private void OfferAdvert(bool offers)
    {
        _btnTakeLeft?.SetActive(offers);
        _btnAds?.SetActive(offers);
        _btnTakeCenter?.SetActive(!offers);
    }
}
