/*
 * Shows the supplies for the chosen resource as a row of tiles and lets the driver use them. The
 * window fills the row with CreateSlots and passes inventory events on to AddItem, UpdateCount and
 * DeleteItem, the last two of which find their tile by item id. A tile fades when its resource has
 * no room; on use it sends a packet and raises the resource at once, while its number waits for
 * UpdateCount. CustomButton turns pointer events into the pressed state that UIInventoryBtn draws
 * around the tile.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>A tile for each kind of supply that helps one resource.</summary>
public sealed class UIInventoryItemList : Component
{
    /// <summary>
    /// Two tiles leave the row fixed; a third makes it scroll.
    /// </summary>
    private const int Seen = 2;

    public UiScroll? _scrollRect;
    public UiRect? _content;
    public SceneObject? UIItemObject;

    /// <summary>Seen while there is no tile.</summary>
    public SceneObject? _empty;

    /// <summary>Beside a single one.</summary>
    public SceneObject? _free;
    private readonly SerialDisposable _disposable = new();

    [field: NotScene] public List<UIInventoryItem> ItemSlots { get; } = [];

    public void CreateSlots(UIInventoryWindow.ResourceID resource)
    {
        ClearSlots();
        foreach (var item in PlayerInventory.GetItemsByResourceID(resource.ID)) CreateSlot(item, resource.AbstractResource);
        SortItemsByPriority();
    }

    public void ClearSlots()
    {
        foreach (var slot in ItemSlots) if (slot.Exists()) Objects.DestroyNow(slot.Object);
        ItemSlots.Clear();
    }

    public void AddItem(ItemCount item, AbstractResource resource)
    {
        CreateSlot(item, resource);
        SortItemsByPriority();
    }

    /// <summary>The whole list may have come anew, with another entry for the same item.</summary>
    public void UpdateCount(ItemCount item)
    {
        if (Find(item) is not { } slot) return;
        slot.ItemCount = item;
        slot.UpdateCount();
    }

    public void DeleteItem(ItemCount item)
    {
        if (Find(item) is not { } slot) return;
        // Out of the list first: the sort below touches the transform of each slot that is still
        // in it.
        ItemSlots.Remove(slot);
        Objects.DestroyNow(slot.Object);
        SortItemsByPriority();
    }

    protected override void OnDestroy() => _disposable.Dispose();

    private UIInventoryItem? Find(ItemCount item) => ItemSlots.Find(s => s.ItemCount?.Item.id == item.Item.id);

    private void CreateSlot(ItemCount item, AbstractResource resource)
    {
        // The pattern is switched off before it is cloned, so the copy stays asleep until
        // Initialize has given it a resource. OnEnable subscribes to that resource and would find
        // null if the tile woke sooner.
        UIItemObject!.SetActive(false);
        var slot = Objects.Clone(UIItemObject, _content!.Transform).Get<UIInventoryItem>()!;
        slot.Object.Name = "Item_" + item.Item.id;
        slot.Initialize(item, resource);
        ItemSlots.Add(slot);
        slot.Object.SetActive(true);
    }

    /// <summary>Ascending from the start of the row, which comes into view.</summary>
    private void SortItemsByPriority()
    {
        // Lower inventory_priority comes first. Moving each tile to the end in list order then
        // gives the siblings the same order: priorities 5, 1, 3 end up as 1, 3, 5.
        ItemSlots.Sort((a, b) => a.ItemCount!.Item.inventory_priority.CompareTo(b.ItemCount!.Item.inventory_priority));
        foreach (var slot in ItemSlots) slot.Transform.SetLast();
        _empty?.SetActive(ItemSlots.Count == 0);
        _free?.SetActive(ItemSlots.Count == 1);
        _scrollRect!.Horizontal = ItemSlots.Count > Seen;
        // Waits one frame so that the row can be laid out with its new tiles before it is
        // scrolled. A further sort within that frame replaces the waiting timer.
        _disposable.Disposable = Observable.TimerFrame(1).Subscribe(_ => _scrollRect.Position = new(0, 1));
    }
}

/// <summary>One kind of supply: what it adds, how many are left, and the key that uses one.</summary>
public sealed class UIInventoryItem : Component
{
    internal const float Faded = 0.3f;

    public CustomButton? _customButton;
    public UIInventoryBtn? _uiInventoryBtn;
    public UiGroup? _group;
    public UiLabel? NameText, Count, Effect;
    public UiImage? IconImage;
    private readonly SerialDisposable _disposables = new();
    private bool _isInteractable = true;

    [field: NotScene] public ItemCount? ItemCount { get; internal set; }
    [field: NotScene] public AbstractResource? Resource { get; private set; }

    /// <summary>
    /// Needs an item whose action restores a stat; any other fails here with a null reference.
    /// </summary>
    private ActionRestoreDynamicStat Restores => ItemCount!.Item.action!.action_restore_dynamic_stat!;

    /// <summary>A resource that is all but full takes nothing.</summary>
    internal static bool HasRoom(AbstractResource resource) => resource.Value.Value < resource.MaxValue - 1;

    internal static void PlayUse(AbstractResource resource)
    {
        var sounds = AudioSoundsController.Instance;
        // A resource that is neither fuel nor energy gets the durability sound.
        if (resource is FuelResource) sounds.PlayFuel(); else if (resource is EnergyResource) sounds.PlayEnergy(); else sounds.PlayDurability();
    }

    public void Initialize(ItemCount item, AbstractResource resource)
    {
        (ItemCount, Resource) = (item, resource);
        NameText!.Text = Localization.GetText(item.Item.title, true);
        Effect!.Text = "+" + Restores.stat_bonus.ToString(CultureInfo.InvariantCulture);
        if (Icons.Load("UI/InventoryIcons/" + item.Item.shop_icon) is { } icon) IconImage!.Sprite = icon;
        UpdateCount();
        SetInteractable(HasRoom(resource));
    }

    public void UpdateCount() =>
        Count!.Text = Localization.Join($"{Localization.GetText("inventory.use", true)} ({ItemCount!.Count} {Localization.GetText("inventory.piece")})");

    public void SetInteractable(bool value)
    {
        _isInteractable = value;
        _group!.Opacity = value ? 1 : Faded;
    }

    /// <summary>The truck has it at once; the count waits for the server.</summary>
    public void BuyBtnClick()
    {
        if (!_isInteractable) return;
        PlayUse(Resource!);
        SocketControllerGame.Get.Send(new CM_ITEM_USE(ItemCount!.Item.id));
        Resource!.Add(Restores.stat_bonus, true, true);
        // Checked after the bonus is in: with a maximum of 100, a use that lifts the value from 70
        // to 99 fades the tile, since HasRoom asks for less than 99.
        SetInteractable(HasRoom(Resource));
        TruckAnalytics.Instance.LogEvent("INVENTORY_CONSUME_USED", ("consume_id", ItemCount.Item.id));
    }

    protected override void OnWake()
    {
        // Only the press asks whether the tile can be used. The release doesn't, so the frame goes
        // away even if the resource filled up under the finger.
        _customButton!.onPointerDown += () => { if (_isInteractable) _uiInventoryBtn!.SetActive(true); };
        _customButton.onPointerUp += () => _uiInventoryBtn!.SetActive(false);
    }

    /// <summary>
    /// Follows the resource only while the tile is active, so a change that comes from elsewhere
    /// fades or lights it too.
    /// </summary>
    protected override void OnEnable() => _disposables.Disposable = Resource?.Value.Subscribe(_ => SetInteractable(HasRoom(Resource)));
    protected override void OnDisable() => _disposables.Disposable = null;
}

/// <summary>Tells when its button goes down and up.</summary>
public sealed class CustomButton : Component
{
    public event Action? onPointerDown, onPointerUp;

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => onPointerDown?.Invoke();
        pointer.Up += _ => onPointerUp?.Invoke();
    }
}

/// <summary>The frame around a tile that is being pressed; it breathes when the finger stays.</summary>
public sealed class UIInventoryBtn : Component
{
    private const float Calm = 1;

    public UiImage? _frame;
    private readonly SerialDisposable _disposable = new();
    private Tween? _tweener;

    public void SetActive(bool value)
    {
        _frame!.Object.SetActive(value);
        // Cancels a pending timer, so a tap shorter than Calm doesn't start the breathing.
        _disposable.Disposable = null;
        if (value) _disposable.Disposable = Observable.Timer(TimeSpan.FromSeconds(Calm), Clocks.Unscaled).Subscribe(_ => StartAnimation());
        else StopAnimation();
    }

    public void StartAnimation()
    {
        StopAnimation();
        _tweener = Tweens.Fade(_frame!, 0, 1).Loops(-1, LoopKind.BackAndForth);
    }

    protected override void OnDestroy()
    {
        _disposable.Dispose();
        _tweener?.Kill();
    }

    private void StopAnimation()
    {
        _tweener?.Kill();
        // A killed fade leaves the frame at whatever opacity it had reached, so it is set back to
        // full.
        _frame!.Color = _frame.Color with { A = 1 };
    }
}
