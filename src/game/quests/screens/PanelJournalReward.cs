/*
 * Shows the rewards of a quest as a row of slots cloned from one hidden template. Set drops the
 * old slots, takes the order and the bonus mark from RewardOrder, and fills one slot for each
 * reward. In a slot, the overrides let the base class take the item first and then add the words
 * and, for amounts, the colour; SetActive and SetDisable later fade the finished slots.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>What a quest pays, in one line. Adverts are not spoken of here.</summary>
public sealed class PanelJournalReward : Component
{
    public SceneObject? _template;
    private readonly List<UIJournalRewardSlot> list = [];

    public void Set(IEnumerable<QuestRewardTemplate> rewards, IEnumerable<QuestRewardTemplate>? additionalRewards, bool isAvilible)
    {
        _template!.SetActive(false);
        Hide();
        // Advert rewards are left out of the plain rewards only; the additional ones go on as they
        // are, and may be null.
        foreach (var (reward, isBonus) in RewardOrder.Of(rewards.Where(r => !r.is_ads_reward), additionalRewards))
        {
            var slot = Objects.Clone(_template, _template.Transform.Parent).Get<UIJournalRewardSlot>()!;
            list.Add(slot);
            if (isBonus) slot.CreateBonusSlot(reward.reward, isAvilible); else slot.CreateRewardSlot(reward.reward);
        }
    }

    public void Hide()
    {
        foreach (var slot in list) if (slot.Exists()) Objects.DestroyNow(slot.Object);
        list.Clear();
    }

    public void SetActive() { foreach (var slot in list) slot.SetActive(); }
    public void SetDisable() { foreach (var slot in list) slot.SetDisable(); }
}

/// <summary>A sign and a number.</summary>
public sealed class UIJournalRewardSlot : UIRewardSlot
{
    private const float Dimmed = 0.5f;

    public UiLabel? _textDescription;
    public Rgba HardRewardColor = Palette.Gold, SoftRewardColor = Palette.Money, _receivedColor = Palette.Chalk, _disableColor = Palette.Chalk.Fade(Dimmed);

    /// <summary>
    /// Here and below, &amp;&amp; writes the text only if the base took the item, and item! relies
    /// on that answer.
    /// </summary>
    public override bool CreateItemHard(ItemHard? item) => base.CreateItemHard(item) && Say(item!.amount, HardRewardColor);
    public override bool CreateItemSoft(ItemSoft? item) => base.CreateItemSoft(item) && Say(item!.amount, SoftRewardColor);
    public override bool CreatePlayerExperience(PlayerExperience? item) => base.CreatePlayerExperience(item) && Say(item!.experience_amount, _receivedColor);
    public override bool CreateItemTruck(ItemTruck? item) => base.CreateItemTruck(item) && Say(TruckTemplates.Instance.GetTruck(item!.truck_id)?.GetFullName());

    public override bool CreateItemTruckImprovements(ItemTruckImprovements? item) =>
        base.CreateItemTruckImprovements(item) && Say(Localization.GetText(TruckImprovementTemplates.Instance.GetImprovement(item!.improvement_id)?.title));

    /// <summary>
    /// A count of 3 reads +3, in the same form in every culture.
    /// </summary>
    public override bool CreateItemInventory(ItemInventory? item) => base.CreateItemInventory(item) && Say("+" + item!.count.ToString(CultureInfo.InvariantCulture));
    public override bool CreateItemFuel(ItemFuel? item) => base.CreateItemFuel(item) && SayFull();
    public override bool CreateItemResourceEnergy(ItemResource? item) => base.CreateItemResourceEnergy(item) && SayFull();
    public override bool CreateItemResourceDurability(ItemResource? item) => base.CreateItemResourceDurability(item) && SayFull();
    public override bool CreateItemAllResources(ItemAllResources? item) => base.CreateItemAllResources(item) && Say("ВСЕ РЕСУРСЫ");

    /// <summary>Money is green and gold is gold.</summary>
    public void CreateRewardSlot(ItemRewards? reward)
    {
        // The neutral colour goes first, because gold and money overwrite it while slots with
        // plain words keep it.
        if (_textDescription != null) _textDescription.Color = _receivedColor;
        CreateSlot(reward);
    }

    public void CreateBonusSlot(ItemRewards? reward, bool isAvilible)
    {
        CreateSlot(reward);
        // Painting comes after filling, so a bonus in gold loses its gold: it is neutral, or half
        // faded when isAvilible is false.
        foreach (var graphic in Graphics()) graphic.Color = isAvilible ? _receivedColor : _disableColor;
    }

    public void SetActive() { foreach (var graphic in Graphics()) graphic.SetFade(1); }
    public void SetDisable() { foreach (var graphic in Graphics()) graphic.SetFade(Dimmed); }

    /// <summary>
    /// Parts that are not set in a slot are skipped.
    /// </summary>
    private IEnumerable<UiGraphic> Graphics() => new UiGraphic?[] { _imgIcon, _imgBigIcon, _textDescription }.OfType<UiGraphic>();

    private bool SayFull() => Say(Localization.GetText("maximally", true));

    private bool Say(int amount, Rgba color)
    {
        if (_imgIcon != null) _imgIcon.Color = color;
        if (_textDescription != null) _textDescription.Color = color;
        return Say(amount.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// True in every case, so the overrides answer what the base answered. A null text, as for a
    /// truck that is not found, empties the label.
    /// </summary>
    private bool Say(string? text)
    {
        if (_textDescription != null) _textDescription.Text = text ?? "";
        return true;
    }
}
