/*
 * Adds type, description, heading and colours to the tile of UIRewardSlot. Rewards go through
 * CreateSlot, where the base class finds the kind and calls the overrides here; the public methods
 * that take a flag then choose the look with one of the SetAs methods. Things that a new level
 * opens are no rewards and go through Unlock instead. A tile can be filled more than once, so Open
 * and Unlock put back parts that an earlier look switched.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>A large tile: what was received, what a bonus adds, what an advert would add, and what a new level opens.</summary>
public sealed class UILevelUpRewardSlot : UIRewardSlot
{
    public UiLabel? _headText, _typeText, _textDescription;
    public UiImage? _slot, LockImage, ShineImage;
    public SceneObject? _slotBlackAds, _slotRank;
    public UiLabel? _textRank;
    /// <summary>
    /// The received colour is also the plain tint for an available bonus and for unlocked things;
    /// the others mark headings, or fade what can't be had.
    /// </summary>
    public Rgba _receivedColor = Rgba.White, _aviableColor = new(0.93f, 0.82f, 0.12f), _bonusColor = Palette.Signal, _disableColor = Rgba.White.Fade(0.5f), _redColor = Palette.Red;

    public override void CreateSlot(ItemRewards? reward)
    {
        // The rank goes first, because CreateItemTruck runs inside the base call and may show it
        // again.
        _slotRank?.SetActive(false);
        base.CreateSlot(reward);
    }

    /// <summary>
    /// withAds matters only for an advert reward: (false, any) looks received, (true, true) looks
    /// like an available bonus, and (true, false) shows the black advert panel.
    /// </summary>
    public void CreateRewardSlot(ItemRewards? reward, bool isAdsReward, bool withAds)
    {
        CreateSlot(reward);
        if (!isAdsReward) SetAsRewardSlot();
        else if (withAds) SetAsBonusSlot(true);
        else SetAsBlockAdsSlot();
    }

    public void CreateBonusSlot(ItemRewards? reward, bool isAvilible)
    {
        CreateSlot(reward);
        SetAsBonusSlot(isAvilible);
    }

    public void CreateTruckUnlockedSlot(TruckTemplate truck)
    {
        Unlock(NameOf(truck), truck.GetIcon());
        // Has to follow Unlock, which hides the rank.
        ShowRank(truck.start_level);
    }

    public void CreateTrailerUnlockedSlot(TrailerTemplate trailer) => Unlock(Localization.GetText(trailer.title, true), trailer.GetIcon());
    public void CreateLicenseUnlockedSlot(LicenseTemplate license) => Unlock(Localization.GetText("levelup.license", true), license.GetIcon());
    public void CreatePatchUnlockedSlot(PatchTemplate patch) => Unlock(Localization.InCapitals(patch.PatchName), patch.GetIcon());

    public void CreateStylingUnlockedSlot(StylingTemplate styling)
    {
        var icon = styling.GetIconSetting();
        Unlock(Localization.GetText(styling.title, true), icon.Sprite);
        // Unlock takes only the sprite, so the colour of the setting is put on the picture here.
        if (_imgBigIcon != null) _imgBigIcon.Color = icon.Color;
    }

    /// <summary>
    /// The base call rejects null and zero and sets its own small picture, which ShowIcon then
    /// replaces. An amount of 50 reads "+50".
    /// </summary>
    public override bool CreateItemHard(ItemHard? item) => base.CreateItemHard(item) && ShowIcon("UI/Bank/ProductIcon/gold_naggets_01") && Say("currency.hard", Plus(item!.amount));
    public override bool CreateItemSoft(ItemSoft? item) => base.CreateItemSoft(item) && ShowIcon("UI/Bank/ProductIcon/soft-2") && Say("currency.soft", Plus(item!.amount));
    public override bool CreatePlayerExperience(PlayerExperience? item) => base.CreatePlayerExperience(item) && Say("levelup.experience", Plus(item!.experience_amount));

    public override bool CreateItemTruck(ItemTruck? item)
    {
        if (!base.CreateItemTruck(item)) return false;
        ShineImage?.Object.SetActive(true);
        // A truck without a template still counts as found. Returning false would send CreateSlot
        // on to the other kinds and might put the tile away.
        if (TruckTemplates.Instance.GetTruck(item!.truck_id) is not { } truck) return true;
        Set(_typeText, NameOf(truck));
        ShowRank(truck.start_level);
        return true;
    }

    public override bool CreateItemTruckImprovements(ItemTruckImprovements? item)
    {
        if (!base.CreateItemTruckImprovements(item)) return false;
        Set(_textDescription, Localization.GetText(TruckImprovementTemplates.Instance.GetImprovement(item!.improvement_id)?.title));
        return true;
    }

    public override bool CreateItemInventory(ItemInventory? item) =>
        base.CreateItemInventory(item) && Say(ItemTemplates.Instance.GetTemplate(item!.item_id)?.title ?? "", Plus(item.count));

    /// <summary>
    /// In these three the number is part of a text key: 1 leads to
    /// "resources_windows.1.resource_name". The amount itself is not shown; it only has to differ
    /// from zero for the base method.
    /// </summary>
    public override bool CreateItemFuel(ItemFuel? item) => base.CreateItemFuel(item) && SayFull(1);
    public override bool CreateItemResourceEnergy(ItemResource? item) => base.CreateItemResourceEnergy(item) && SayFull(2);
    public override bool CreateItemResourceDurability(ItemResource? item) => base.CreateItemResourceDurability(item) && SayFull(3);

    public override bool CreateItemAllResources(ItemAllResources? item)
    {
        if (!base.CreateItemAllResources(item)) return false;
        Set(_textDescription, "ВСЕ РЕСУРСЫ");
        return true;
    }

    public void SetAsRewardSlot()
    {
        Open();
        SetHead("levelup.received", _receivedColor);
        foreach (var graphic in new UiGraphic?[] { _slot, _textDescription }) Tint(graphic, _receivedColor);
    }

    /// <summary>
    /// Hides frame and heading under the black panel; Open undoes all three.
    /// </summary>
    public void SetAsBlockAdsSlot()
    {
        _slotBlackAds?.SetActive(true);
        _slot?.Object.SetActive(false);
        _headText?.Object.SetActive(false);
    }

    /// <summary>
    /// Unlike the received look this tints the pictures too, so an unavailable bonus fades as a
    /// whole to half opacity under a red heading.
    /// </summary>
    public void SetAsBonusSlot(bool isAvilible)
    {
        Open();
        SetHead(isAvilible ? "mission.bonus" : "mission.no_bonus", isAvilible ? _bonusColor : _redColor);
        foreach (var graphic in new UiGraphic?[] { _imgIcon, _imgBigIcon, _slot, _textDescription }) Tint(graphic, isAvilible ? _receivedColor : _disableColor);
    }

    public void SetAsUnlockSlot()
    {
        LockImage?.Object.SetActive(true);
        foreach (var graphic in new UiGraphic?[] { _slot, _textDescription }) Tint(graphic, _receivedColor);
        SetHead("levelup.avalaible", _aviableColor);
    }

    private static string NameOf(TruckTemplate truck) => Localization.Join($"{Localization.GetText(truck.brand_name, true)} {Localization.GetText(truck.title, true)}");
    private static string Plus(int amount) => "+" + amount.ToString(CultureInfo.InvariantCulture);
    private static void Set(UiLabel? label, string text) { if (label != null) label.Text = text; }
    private static void Tint(UiGraphic? graphic, Rgba color) { if (graphic != null) graphic.Color = color; }

    /// <summary>
    /// Returns true so that it can end the &amp;&amp; chains of the overrides, where the result
    /// means that the kind was found.
    /// </summary>
    private bool Say(string type, string description)
    {
        Set(_typeText, Localization.GetText(type, true));
        Set(_textDescription, description);
        return true;
    }

    private bool SayFull(int resource) => Say($"resources_windows.{resource}.resource_name", Localization.GetText("maximally", true));

    private void SetHead(string key, Rgba color)
    {
        Set(_headText, Localization.GetText(key));
        Tint(_headText, color);
    }

    /// <summary>
    /// Takes away what SetAsUnlockSlot and SetAsBlockAdsSlot leave behind, so it runs before a
    /// heading is set.
    /// </summary>
    private void Open()
    {
        LockImage?.Object.SetActive(false);
        _slotBlackAds?.SetActive(false);
        _slot?.Object.SetActive(true);
        _headText?.Object.SetActive(true);
    }

    private void ShowRank(int rank)
    {
        _slotRank?.SetActive(true);
        Set(_textRank, rank.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Does by itself what CreateSlot does for rewards: it wakes a tile that was put away, hides
    /// the rank and empties the description, so nothing from an earlier reward stays beside the new
    /// name. The black panel goes off and the frame on, as SetAsUnlockSlot touches neither.
    /// </summary>
    private void Unlock(string type, Sprite? icon)
    {
        SetAsUnlockSlot();
        Object.SetActive(true);
        _slotRank?.SetActive(false);
        Set(_typeText, type);
        Set(_textDescription, "");
        ShowBigIcon(icon);
        _slotBlackAds?.SetActive(false);
        _slot?.Object.SetActive(true);
    }
}
