/*
 * Builds the row of tabs and marks the chosen one. Initialize sorts and filters the categories
 * into Categories, which the window also uses to step to a neighbour and to find a first tab. A
 * click on a tab goes to the window's SelectBankObject, which calls SetSelect here in return.
 * Initialize has to run before SetSelect and UpdateVisual, since it creates the rows.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Progression;

/// <summary>The tabs of the bank, one for each category that is on sale.</summary>
public sealed class UIBankTopBar : Component
{
    /// <summary>Offers have banners in the garage instead.</summary>
    private const int Offers = 4;

    public UIBankWindow? _uiBankWindow;
    public UIBankTopBarBtn? _slotTemplate;
    [NotScene] private UiRows<UIBankTopBarBtn>? _slots;

    [field: NotScene] public List<BankObject> Categories { get; private set; } = [];

    /// <summary>The array itself is sorted, for every later reader.</summary>
    public void Initialize(BankObject[] categories)
    {
        // Lowest priority number first. Array.Sort is not stable, so categories of equal priority
        // may come out in either order.
        Array.Sort(categories, (a, b) => a.priority.CompareTo(b.priority));
        // The id left out equals BankTopBarTab.TEST. The window searches the full array, so it can
        // still open a category that has no tab here.
        Categories = [.. categories.Where(c => c.is_enabled && c.id != Offers)];
        (_slots ??= new(_slotTemplate!)).Show(Categories, (slot, category) =>
        {
            slot.Object.Name = "Slot_" + category.id;
            slot.SetBankObject(category, _uiBankWindow!);
            slot.UpdateVisual();
        });
    }

    public void Clear()
    {
        Categories = [];
        foreach (var slot in _slots?.Shown ?? []) slot.Clear();
    }

    /// <summary>
    /// Compares ids, so a category without a tab leaves every tab unmarked.
    /// </summary>
    public void SetSelect(BankObject category) { foreach (var slot in _slots!.Shown) slot.SetSelect(slot.BankObject?.id == category.id); }

    public void UpdateVisual() { foreach (var slot in _slots!.Shown) slot.UpdateVisual(); }
}

public sealed class UIBankTopBarBtn : Component
{
    private static readonly Rgba yellowColor = new(0.96f, 0.8f, 0.1f);

    public UiLabel? _textName;
    public SceneObject? _panelSelect;
    [NotScene] private UIBankWindow? _uiBankWindow;

    [field: NotScene] public BankObject? BankObject { get; private set; }

    public void SetBankObject(BankObject category, UIBankWindow window) => (BankObject, _uiBankWindow) = (category, window);

    public void UpdateVisual() => _textName!.Text = Localization.GetText(BankObject?.title);

    public void SetSelect(bool value)
    {
        _panelSelect!.SetActive(value);
        _textName!.Color = value ? yellowColor : Rgba.White;
    }

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        // After Clear a click makes its sound and selects nothing.
        if (BankObject is { } category) _uiBankWindow!.SelectBankObject(category);
    }

    public void Clear() => BankObject = null;
}
