/*
 * Turns a condition that a delivery does not meet into an offer, and the server's answer into a
 * confirmation. PanelMissionBlock.Show picks the part for a licence, trailer or truck; its
 * SetCondition fills the offer, and its Show starts listening for packets. ClickBtnBuy checks the
 * balance and sends the purchase, and the packet that comes back leads to Confirm. Close keeps the
 * quest and calls Closed, so a listener can look for the next lack, while Hide forgets it.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>Says what a delivery still needs, and sells it.</summary>
public sealed class PanelMissionBlock : Component
{
    public PanelMissionBlockLicense? _blockLicense;
    public PanelMissionBlockTrailer? _blockTrailer;
    public PanelMissionBlockTruck? _blockTruck;

    /// <summary>Whose lock is shown, or was until it was closed.</summary>
    [field: NotScene] public QuestState? QuestState { get; private set; }

    /// <summary>The delivery may lack something else.</summary>
    [NotScene] public Action<QuestState>? Closed;

    public void Show(QuestState questState, Conditions? condition)
    {
        // The same quest asked for again must not replace a confirmation or break into a chain of
        // trailer levels; another quest replaces both.
        if (questState == QuestState && Parts.Any(part => part is { IsBusy: true })) return;
        QuestState = questState;
        Object.SetActive(true);
        // Hiding the parts ends their listening, so the chosen one subscribes afresh in Show.
        HideAll();
        (PanelMissionBlockPart? part, QuestConditionParam? param) = condition switch
        {
            QuestConditionLicense license => ((PanelMissionBlockPart?)_blockLicense, _blockLicense!.SetCondition(license)),
            QuestConditionsTruckTrailer trailer => (_blockTrailer, _blockTrailer!.SetCondition(trailer)),
            QuestConditionsTruckLevelAnyTruck any => (_blockTruck, _blockTruck!.SetCondition(any)),
            QuestConditionsTruckLevelActiveTruck active => (_blockTruck, _blockTruck!.SetCondition(active)),
            _ => (null, null),
        };
        // No part means that nothing is sold for this condition; no param means that its template
        // was not found.
        if (part == null || param == null) return;
        part.Show();
        part.SetActive();
        // Comes after SetCondition, since Offer shows the buy button and hides the condition text.
        // Level 10 against 12 is locked; level 12 is not.
        if (Profile.Level.Value < param.playerLevel) part.SetConditionPlayerLevel(param.playerLevel);
    }

    public void Hide()
    {
        QuestState = null;
        HideAll();
        Object.SetActive(false);
    }

    public void ClickClose() { if (!Parts.Any(part => part is { HasJustChanged: true })) Close(); }

    /// <summary>The delivery stays chosen.</summary>
    public void Close()
    {
        HideAll();
        // The panel is closed before Closed runs, because a listener may call Show for the next
        // lock, and hiding later would take that away.
        Object.SetActive(false);
        if (QuestState != null) Closed?.Invoke(QuestState);
    }

    private PanelMissionBlockPart?[] Parts => [_blockLicense, _blockTrailer, _blockTruck];

    private void HideAll() { foreach (var part in Parts) part?.Hide(); }
}

/// <summary>One kind of purchase. The server's answer turns the offer into its confirmation.</summary>
public abstract class PanelMissionBlockPart : Component
{
    public UiImage? _imgIcon;
    public UiLabel? _textHeader, _textDescription, _textCondition;
    public UIButtonCurrency? _btnBuy;
    /// <summary>
    /// Active only while a confirmation is shown, which is how IsBusy knows of it.
    /// </summary>
    public UiButton? _btnClose;

    /// <summary>
    /// Set while the part listens and null otherwise; Show and Hide use it as that sign.
    /// </summary>
    [NotScene] protected SocketControllerGame? _controllerGame;
    /// <summary>
    /// So far back that a part never shown does not count as just changed.
    /// </summary>
    [NotScene] private double changedAt = double.MinValue;

    /// <summary>Its keys stand in one place: the second half of a double click is not meant for the next one.</summary>
    public bool HasJustChanged => Time.UnscaledNow - changedAt < UIButtonCurrency.DoublePressSeconds;

    /// <summary>A purchase is under way, or its confirmation still to be read.</summary>
    public virtual bool IsBusy => _btnClose!.Object.Active;

    protected abstract string LevelKey { get; }
    protected abstract string Origin { get; }

    public void Show()
    {
        changedAt = Time.UnscaledNow;
        Object.SetActive(true);
        // A second Show must not subscribe twice: each packet would be handled twice, and a
        // trailer level could be ordered twice.
        if (_controllerGame != null) return;
        _controllerGame = SocketControllerGame.Get;
        Listen(_controllerGame.PacketHandler);
    }

    public void Hide()
    {
        Object.SetActive(false);
        // On destruction the controller may be gone already; then there is nothing to leave.
        if (_controllerGame.Exists()) StopListening(_controllerGame.PacketHandler);
        _controllerGame = null;
    }

    public void SetActive() => SetLook(true);
    public void SetDisable() => SetLook(false);

    /// <summary>Nothing to buy before that level.</summary>
    public void SetConditionPlayerLevel(int minLevel)
    {
        _btnBuy!.Object.SetActive(false);
        _btnClose!.Object.SetActive(false);
        _textCondition!.Object.SetActive(true);
        _textCondition.Text = Localization.Format(LevelKey, minLevel);
    }

    public abstract void ClickBtnBuy();

    protected abstract void Listen(PacketHandlerGame server);
    protected abstract void StopListening(PacketHandlerGame server);

    /// <summary>
    /// Otherwise the packet handler would go on calling a destroyed part.
    /// </summary>
    protected override void OnDestroy() => Hide();

    protected void Offer(string captionKey, Price? price, Sprite? icon, string description)
    {
        _textHeader!.Text = Localization.GetText("mission.condition.block");
        _textDescription!.Text = description;
        _imgIcon!.Sprite = icon;
        _btnBuy!.SetSound(false);
        // A null price means there is nothing to buy, as with a truck the player owns.
        _btnBuy.Object.SetActive(price != null);
        if (price != null) _btnBuy.Set(price, Localization.GetText(captionKey, true));
        _btnClose!.Object.SetActive(false);
        _textCondition!.Object.SetActive(false);
    }

    protected void Confirm(string headerKey, string description)
    {
        // Starts the double press time again, as the close button now stands in for the buy
        // button.
        changedAt = Time.UnscaledNow;
        _textHeader!.Text = Localization.GetText(headerKey);
        _textDescription!.Text = description;
        _btnBuy!.Object.SetActive(false);
        _btnClose!.Object.SetActive(true);
    }

    /// <summary>Answers whether the server was asked for it.</summary>
    protected bool Buy(Price? price, CM_Packet message)
    {
        // Without a price it ends here, so a message built with id 0 for a missing template is not
        // sent.
        if (price == null || HasJustChanged) return false;
        if (Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayCoins();
            _controllerGame!.Send(message);
            // Sent, not yet bought: the purchase shows only when the packet arrives.
            return true;
        }
        AudioSoundsController.Instance.PlayError();
        UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), Origin);
        return false;
    }

    private void SetLook(bool active)
    {
        _btnBuy!.SetActivate(active);
        _textDescription!.SetFade(active ? 1 : 0.5f);
        _imgIcon!.SetFade(active ? 1 : 0.5f);
    }
}

public sealed class PanelMissionBlockLicense : PanelMissionBlockPart
{
    [NotScene] private LicenseTemplate? _licenseTemplate;

    protected override string LevelKey => "mission.condition.blocklevel.licence";
    protected override string Origin => "mission_block_license";

    public QuestConditionParam? SetCondition(QuestConditionLicense condition)
    {
        if ((_licenseTemplate = LicenseTemplates.Instance.GetLicense(condition.license_id)) is not { } license) return null;
        Offer("purchase", license.price, license.GetIcon(), DeliveryLock.Words(condition));
        return new() { playerLevel = license.player_level_required, price = license.price };
    }

    public override void ClickBtnBuy() => Buy(_licenseTemplate?.price, new CM_LICENSE_BUY(_licenseTemplate?.id ?? 0));

    protected override void Listen(PacketHandlerGame server) => server.LICENSE_ADD += Added;
    protected override void StopListening(PacketHandlerGame server) => server.LICENSE_ADD -= Added;

    private string Title => Localization.GetText(_licenseTemplate?.title);

    private void Added(SM_LICENSE_ADD_DATA data) => Confirm("mission.condition.license_purchase_header", Localization.Format("mission.condition.license_purchase", Title));
}

public sealed class PanelMissionBlockTrailer : PanelMissionBlockPart
{
    [NotScene] private QuestConditionsTruckTrailer? _conditionsTrailer;
    [NotScene] private TrailerTemplate? _trailerTemplate;

    /// <summary>The player has pressed: the levels that are missing follow each other.</summary>
    private bool isBuying;

    /// <summary>
    /// Object.Active keeps a hidden part from counting as busy; &amp;&amp; binds before ||.
    /// </summary>
    public override bool IsBusy => isBuying && Object.Active || base.IsBusy;
    protected override string LevelKey => "mission.condition.blocklevel.trailer";
    protected override string Origin => "mission_block_trailer";

    /// <summary>The price is that of all levels up to the wanted one.</summary>
    public QuestConditionParam? SetCondition(QuestConditionsTruckTrailer condition)
    {
        (_conditionsTrailer, _trailerTemplate) = (condition, TrailerTemplates.Instance.GetTrailer(condition.trailer_id));
        isBuying = false;
        if (_trailerTemplate is not { } trailer) return null;
        var price = PriceOfTheRest();
        Offer(condition.trailer_level == 1 ? "purchase" : "upgrade", price, trailer.GetIcon(), DeliveryLock.Words(condition));
        // The player level asked for is that of the last trailer level, so a chain is not begun
        // that would stop halfway for want of it.
        return new() { playerLevel = trailer.GetUnlockConditionsMinLevel(condition.trailer_level), price = price };
    }

    /// <summary>
    /// The balance must cover all missing levels, but the message orders one. From level 1 to 3 it
    /// checks the prices of 2 and 3 and orders 2; the answer then leads to 3. A refusal sets
    /// isBuying to false and ends the chain.
    /// </summary>
    public override void ClickBtnBuy() => isBuying = Buy(PriceOfTheRest(), new CM_TRAILER_BUY(_trailerTemplate?.id ?? 0, NextLevel()));

    protected override void Listen(PacketHandlerGame server)
    {
        server.TRAILER_ADD += Added;
        server.TRAILER_UPDATE += Updated;
    }

    protected override void StopListening(PacketHandlerGame server)
    {
        server.TRAILER_ADD -= Added;
        server.TRAILER_UPDATE -= Updated;
    }

    private string Title => Localization.GetText(_trailerTemplate?.title);

    /// <summary>
    /// A trailer that is not owned counts as level -1, so the next is 0, raised to the lowest
    /// level. With levels 1 to 3: not owned gives 1, level 2 gives 3, and 3 stays 3.
    /// </summary>
    private int NextLevel() => _trailerTemplate is not { } trailer ? 0 : Math.Clamp((PlayerTrailerList.GetTrailer(trailer.id)?.Level.Value ?? -1) + 1, trailer.GetMinLevel(), trailer.GetMaxLevel());

    /// <summary>Of the levels that the player does not have yet.</summary>
    private Price? PriceOfTheRest()
    {
        Price? price = null;
        // Prices 100, 200 and 300 for levels 1 to 3 add up to 600 when none is owned. Levels
        // without a price add nothing, and the result stays null if none has one.
        for (var level = NextLevel(); level <= _conditionsTrailer?.trailer_level; level++)
            if (_trailerTemplate?.GetLevel(level)?.price is { } one) price = price == null ? one : price + one;
        return price;
    }

    /// <summary>
    /// The data is not read: GoOn looks into PlayerTrailerList, which must hold the new level by
    /// then.
    /// </summary>
    private void Added(SM_TRAILER_ADD_DATA data) => GoOn();
    private void Updated(SM_TRAILER_UPDATE_DATA data) => GoOn();

    /// <summary>Levels are sold one by one: the next is bought as soon as the last has come.</summary>
    private void GoOn()
    {
        if (_conditionsTrailer is not { } wanted || PlayerTrailerList.GetTrailer(wanted.trailer_id) is not { } owned) return;
        if (owned.Level.Value < wanted.trailer_level)
        {
            // A level that came without a press here does not start a chain.
            if (isBuying) ClickBtnBuy();
            return;
        }
        isBuying = false;
        if (wanted.trailer_level == 1) Confirm("mission.condition.trailer_purchase_header", Localization.Format("mission.condition.trailer_purchase", Title));
        else Confirm("mission.condition.trailer_level_purchase_header", Localization.Format("mission.condition.trailer_level_purchase", Title, wanted.trailer_level));
    }
}

public sealed class PanelMissionBlockTruck : PanelMissionBlockPart
{
    public UiLabel? _textBrandName, _textModelName;
    public UiButton? _btnDrive;

    [NotScene] private TruckTemplate? _targetTruckTemplate;

    protected override string LevelKey => "mission.condition.blocklevel.truck";
    protected override string Origin => "mission_block_truck";

    public QuestConditionParam? SetCondition(QuestConditionsTruckLevelAnyTruck condition) => SetCondition(condition.min_level);
    public QuestConditionParam? SetCondition(QuestConditionsTruckLevelActiveTruck condition) => SetCondition(condition.min_level);

    /// <summary>The lowest truck that will do, one of the player's own first; without one nothing is offered.</summary>
    public QuestConditionParam? SetCondition(int minLevel)
    {
        // The lowest that is enough: with levels 2, 4 and 6 and a minimum of 3 it is the one of 4.
        var owned = PlayerTrucksList.PlayerTrucks.Where(t => t.Level.Value >= minLevel).MinBy(t => t.Level.Value)?.Template;
        _btnDrive!.Object.SetActive(owned != null);
        var words = Localization.Format("mission.condition.truck", minLevel);
        // Parts cost a fraction of a truck.
        if (owned == null) words += $"\n{Localization.GetText("mission.condition.truck_upgrades")}";
        _targetTruckTemplate = owned ?? TruckTemplates.Instance.Templates.Where(t => t.start_level >= minLevel).MinBy(t => t.start_level);
        if (_targetTruckTemplate is not { } truck)
        {
            // No maker builds one: only the requirement can be told.
            Offer("purchase", null, null, words);
            // Empties names left by an earlier truck.
            SetName("", "");
            return new();
        }
        // For an owned truck the null price hides the buy button and leaves the drive button.
        Offer("purchase", owned == null ? truck.price : null, truck.GetIcon(), words);
        SetName(Localization.GetText(truck.brand_name), Localization.GetText(truck.title));
        return owned == null ? new() { playerLevel = truck.player_level_required, price = truck.price } : new();
    }

    public override void ClickBtnBuy() => Buy(_targetTruckTemplate?.price, new CM_TRUCK_BUY(_targetTruckTemplate?.id ?? 0));

    /// <summary>
    /// Relies on the drive button, shown only with an owned truck, which then is the target. The
    /// answer arrives in Changed, which closes the panel.
    /// </summary>
    public void ClickDrive() { if (!HasJustChanged) _controllerGame!.Send(new CM_TRUCK_CHANGE(_targetTruckTemplate!.id)); }

    protected override void Listen(PacketHandlerGame server)
    {
        server.TRUCK_ADD += Added;
        server.TRUCK_CHANGE += Changed;
    }

    protected override void StopListening(PacketHandlerGame server)
    {
        server.TRUCK_ADD -= Added;
        server.TRUCK_CHANGE -= Changed;
    }

    private void SetName(string brand, string model)
    {
        if (_textBrandName != null) _textBrandName.Text = brand;
        if (_textModelName != null) _textModelName.Text = model;
    }

    private void Added(SM_TRUCK_ADD_DATA data)
    {
        if (_targetTruckTemplate is not { } truck) return;
        SetName("", "");
        // Must come before the message below: it makes IsBusy true, so the answer to the truck
        // change leaves the confirmation open.
        Confirm("mission.condition.truck_purchase_header", Localization.Format("mission.condition.truck_purchase", truck.GetFullName(), truck.start_level));
        _controllerGame!.Send(new CM_TRUCK_CHANGE(truck.id));
    }

    /// <summary>One that was just bought is confirmed first.</summary>
    private void Changed(SM_TRUCK_CHANGE_DATA data) { if (!IsBusy) Object.GetUpwards<PanelMissionBlock>()!.Close(); }
}
