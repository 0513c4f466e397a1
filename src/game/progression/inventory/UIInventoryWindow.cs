/*
 * Runs the supplies window, which shows one resource at a time with its gauge, its items, a line
 * of text and the ways out. Init must run first, and again for each new set of resources, because
 * the window keeps direct references to them. Tabs, controller and LowestChanged all go through
 * SetCurrentResource, which redraws the window for the chosen resource. While it is open, polled
 * values refresh text and buttons, and inventory events refresh the tiles; BeforeShow starts both
 * and BeforeHide ends them. ButtonToSTO picks a point, which the controller then reads to move the
 * truck.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Progression;

/// <summary>What the driver carries along against an empty tank, a tired head and a broken truck. It stays open as long as something is used up.</summary>
public sealed class UIInventoryWindow : ManagedShowable
{
    private const int EnoughKinds = 2;

    /// <summary>Rows of the goods that fill a resource up: fuel, energy, durability.</summary>
    private static readonly (int Good, string Title)[] fullOffers = [(15, "inventory.fullfuel"), (14, "inventory.fullfood"), (13, "inventory.fullengine")];

    public UIInventoryController? UIInventoryController;

    /// <summary>One for each resource, in the order of their ids.</summary>
    public Choice? ResourceTabs;
    public UIInventoryResourceIndicatorOld? ResourceIndicator;
    public UIInventoryItemList? ItemList;
    public SceneObject? CloseButton, ToSTOButton;
    public UiLabel? NarrativeText;
    public UIRecoveryPointItemCrutch? _recoveryCrutch;

    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;
    [Inject, NotScene] public QuestManager? QuestManager;
    [Inject, NotScene] public QuestNavigation? QuestNavigation;

    private readonly CompositeDisposable TextAndButtonsDisposable = [];
    [NotScene] private ResourceID[] ResourcesIDs = [];
    [NotScene] private ResourceWindowTemplate? CurrentResourceWindow;

    public sealed record ResourceID(int ID, AbstractResource AbstractResource);

    [field: NotScene] public ResourceID? CurrentResourceID { get; private set; }
    [field: NotScene] public WorldPointTemplate? CurrentTeleportPoint { get; private set; }

    public bool IsReady => ResourcesIDs.Length > 0;

    /// <summary>For the resources of a new truck.</summary>
    public void Init()
    {
        (Type, IsStack, IsUseBlackout) = (WindowType.INVENTORY, true, true);
        ResourcesIDs =
        [
            new(PlayerResourceData.FuelID, PlayerResourceData.FuelResource!), new(PlayerResourceData.EnergyID, PlayerResourceData.EnergyResource!),
            new(PlayerResourceData.DurabilityID, PlayerResourceData.DurabilityResource!),
        ];
        ResourceTabs!.Changed = TabChanged;
        if (ResourceIndicator!.AbstractResource == null) ResourceIndicator.InitializeListeners();
        // An open window moves to the new truck's resource of the same id. A closed one only gets
        // the first resource, so that Situation has something to read when BeforeShow subscribes,
        // ahead of any SetCurrentResource.
        if (IsShown) SetCurrentResource(CurrentResourceID?.ID ?? PlayerResourceData.FuelID); else CurrentResourceID = ResourcesIDs[0];
    }

    public void SetCurrentResource(int id) => SetCurrentResource(Array.Find(ResourcesIDs, r => r.ID == id));

    public void SetCurrentResource(ResourceID? resource)
    {
        if (resource == null) return;
        // Set before the tab is chosen: if that choice comes back through Changed, TabChanged sees
        // the same id and stops.
        CurrentResourceID = resource;
        // Ids count from 1, tabs and fullOffers from 0: id 2 takes tab 1 and the row with good 14.
        ResourceTabs!.Chosen = resource.ID - 1;
        ItemList!.CreateSlots(resource);
        ResourceIndicator!.Initialize(resource.AbstractResource);
        CurrentResourceWindow = Array.Find(ResourceWindowTemplates.Instance.Templates, t => t.resource_id == resource.ID);
        UpdateNarrativeText();
        var (good, title) = fullOffers[resource.ID - 1];
        if (RecoveryPointsGoodTemplates.Instance.GetTemplate(good) is { } row) _recoveryCrutch!.Initialize(row, Localization.GetText(title));
    }

    public void ShowWithLowestResource(int lowestID)
    {
        // A refusal is not the last word: the controller asks again each frame while the truck
        // stands helpless on the road.
        if (ActiveWindowType.Value == WindowType.LOBBY_MAIN || GameHooks.IsGarageActive() || !IsReady) return;
        if (!IsShown) Show();
        SetCurrentResource(lowestID);
    }

    public void UpdateNarrativeText()
    {
        if (QuestManager == null || CurrentResourceWindow is not { } texts || CurrentResourceID?.AbstractResource is not { } resource) return;
        var value = resource.Value.Value;
        NarrativeText!.Color = value > 0 ? new Rgba(0.5f, 0.5f, 0.5f) : Rgba.White;
        // With a maximum of 100, a value of 100 gives the full text and 40 the usual one, while 0
        // goes on to the two texts for an empty resource.
        if (value > 0) NarrativeText.Text = Localization.GetText(value >= resource.MaxValue ? texts.resource_full_text : texts.narrative_text);
        else if (QuestManager.GetCurrentStartedQuests().Count == 0) NarrativeText.Text = Localization.GetText(texts.resource_empty_no_quest_text);
        else
        {
            var distance = SettingsData.GetDistanceString(QuestNavigation?.DistanceToTarget ?? 0);
            NarrativeText.Text = Localization.GetText(texts.resource_empty_quest_active_text).Replace("%distance%", $"<color=#09D426>{distance}</color>", StringComparison.Ordinal);
        }
    }

    /// <summary>With something used up there is no way out but help; with too few supplies the ride to a truck stop is offered.</summary>
    public void UpdateNarrativeTextAndButtons(bool isOver)
    {
        UpdateNarrativeText();
        CloseButton!.SetActive(!isOver);
        // Counts supplies for the lowest resource, which need not be the one on show. One kind
        // brings the truck stop button up, two keep it away. With nothing used up the count is
        // simply EnoughKinds, so the button hides.
        var kinds = isOver ? PlayerInventory.GetItemsByResourceID(PlayerResourceData.LowestResourceID).Length : EnoughKinds;
        if (isOver) Log.Temp($"LowestResource = {kinds}");
        ToSTOButton!.SetActive(kinds < EnoughKinds);
    }

    public void ButtonClose()
    {
        AudioSoundsController.Instance.PlayClick1("inventory. close");
        Hide();
        TruckAnalytics.Instance.LogEvent("INVENTORY_PAGE_CLOSED");
    }

    /// <summary>Costs nothing but the deliveries under way, and fills only what has run out.</summary>
    public void ButtonToSTO()
    {
        var from = VehicleChanger.CurrentVehicle.Value!.Transform.Position;
        // Squared distance gives the same nearest point as the true one. With no point on this
        // patch the method ends here, before anything is restored or broken off.
        if (MultiResourceRestoreTemplates.Instance.GetPointsByPatchId((int)WorldInfo.CurrentPatch).MinBy(p => Vector3.DistanceSquared(p.TruckPosition(), from)) is not { } point) return;
        AudioSoundsController.Instance.PlayAcceptPositive();
        if (PlayerResourceData.EnergyResource!.Value.Value <= 0) PlayerResourceData.RestoreEnergy();
        if (PlayerResourceData.DurabilityResource!.Value.Value <= 0) PlayerResourceData.RestoreDurability();
        if (PlayerResourceData.FuelResource!.Value.Value <= 0) PlayerResourceData.RestoreFuel();
        foreach (var quest in QuestsData.CurrentQuestsState.ToArray())
            if (quest.Status is QuestStatusEnum.Routing or QuestStatusEnum.Started) QuestEvent.Break(quest);
        // Must be set before the call below, which takes the place name and later the position
        // from it.
        CurrentTeleportPoint = point;
        UIInventoryController!.StartTeleportToSTO();
        // Whoever quits meanwhile arrives all the same.
        WorldInfo.SavePlayerPosition(point.TruckPosition(), point.TruckRotation(), point.TruckRotation());
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        UIInventoryController!.SocketController!.AddListener();
        UIHooks.ShowTopBar?.Invoke(false);
        TruckAnalytics.Instance.LogEvent("INVENTORY_PAGE_VIEWED");
        // Fires once on subscribing, which sets text and buttons for the opening, and then
        // whenever a part of the tuple differs.
        Observable.EveryValueChanged(this, static w => w.Situation).Subscribe(s => UpdateNarrativeTextAndButtons(s.IsOver)).AddTo(TextAndButtonsDisposable);
        // The first value only repeats the state at opening, when the caller of Show chooses the
        // resource; LowestChanged is for what changes later.
        Observable.EveryValueChanged(this, static _ => PlayerResourceData.LowestResourceID).Skip(1).Subscribe(LowestChanged).AddTo(TextAndButtonsDisposable);
        Listen(true);
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        UIInventoryController?.SocketController?.RemoveListener();
        // Clear ends the subscriptions but keeps the container usable for the next showing;
        // Dispose would not.
        TextAndButtonsDisposable.Clear();
        Listen(false);
    }

    /// <summary>Whoever has helped one thing sees what else is used up.</summary>
    private void LowestChanged(int lowest)
    {
        // Moves on only when the shown resource has something again while another is empty: fuel
        // goes from 0 to 40, energy stands at 0, and the window turns to energy. While the shown
        // one is empty, it stays.
        if (PlayerResourceData.PlayerResources?.AreResourcesOver.Value == true && CurrentResourceID!.AbstractResource.Value.Value > 0) SetCurrentResource(lowest);
    }

    /// <summary>What the words and the way out depend on. Each resource has supplies of its own.</summary>
    private (bool IsOver, int Lowest, int Kinds, bool HasSome, bool IsFull) Situation
    {
        get
        {
            // The subscriber reads only IsOver; the other parts are there so that their change
            // runs it too. The shown resource counts only as yes or no, so a drop from 60 to 59 of
            // 100 refreshes nothing, while going from two kinds of supply to one does.
            var (lowest, shown) = (PlayerResourceData.LowestResourceID, CurrentResourceID!.AbstractResource);
            return (PlayerResourceData.PlayerResources?.AreResourcesOver.Value == true, lowest, PlayerInventory.GetItemsByResourceID(lowest).Length, shown.Value.Value > 0, shown.Value.Value >= shown.MaxValue);
        }
    }

    private void Listen(bool on)
    {
        var events = Events.instance;
        if (on)
        {
            events.AddListener<InventoryItemAdded>(ItemAdded);
            events.AddListener<InventoryItemUpdated>(ItemUpdated);
            events.AddListener<InventoryItemDeleted>(ItemDeleted);
        }
        else
        {
            events.RemoveListener<InventoryItemAdded>(ItemAdded);
            events.RemoveListener<InventoryItemUpdated>(ItemUpdated);
            events.RemoveListener<InventoryItemDeleted>(ItemDeleted);
        }
    }

    /// <summary>
    /// Items for other resources are passed over; CreateSlots reads them afresh when their tab is
    /// chosen.
    /// </summary>
    private void ItemAdded(InventoryItemAdded e) { if (Shown(e.ItemInfo.ItemId) is { } item) ItemList!.AddItem(item, CurrentResourceID!.AbstractResource); }
    private void ItemUpdated(InventoryItemUpdated e) { if (Shown(e.ItemInfo.ItemId) is { } item) ItemList!.UpdateCount(item); }
    private void ItemDeleted(InventoryItemDeleted e) { if (Shown(e.ID) is { } item) ItemList!.DeleteItem(item); }

    /// <summary>The item, if it is one for the present resource.</summary>
    private ItemCount? Shown(int itemId) => Array.Find(PlayerInventory.Items, i => i.Item.id == itemId && i.Item.action?.action_restore_dynamic_stat?.stat_id == CurrentResourceID?.ID);

    private void TabChanged(int tab)
    {
        if (CurrentResourceID?.ID == tab + 1) return;
        AudioSoundsController.Instance.PlayClick1("inventory. tab");
        SetCurrentResource(tab + 1);
    }
}
