/*
 * Fills a row with the goods of a category and turns an overlong pull into a change of category.
 * SetBankGoods draws the slots and, a frame later, notes where the content rests. While a drag
 * lasts, Pulled compares each new position with that rest and calls the window's NextSelect or
 * PreviousSelect, which leads back to SetBankGoods.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>The goods of one category. Whoever pulls the row well past its end turns to the next one.</summary>
public sealed class UIBankSlotScroll : Component
{
    private const float _deltaScroll = 100;

    public UIBankWindow? _uiBankWindow;
    public UIBankSlot? _slotTemplate;
    public UiScroll? _scroll;
    private readonly SerialDisposable _disposable = new(), moved = new();
    private float _startScrollX;
    [NotScene] private UiRows<UIBankSlot>? _slots;

    public void SetBankGoods(BankObject category)
    {
        (_slots ??= new(_slotTemplate!)).Show(category.GetGoods(), (slot, good) =>
        {
            slot.Object.Name = "Slot_" + good.id;
            slot.SetBankGood(good, _uiBankWindow!);
            slot.UpdateVisual();
        });
        // Assigning to the SerialDisposable drops a timer still pending from the previous
        // category, so the rest position is taken for the latest one.
        moved.Disposable = Observable.TimerFrame(1).Subscribe(_ =>
        {
            _scroll!.Position = new(0, 1);
            _startScrollX = _scroll.Content!.Anchored.X;
        });
    }

    /// <summary>Texts follow the language, and the store may know its prices by now.</summary>
    public void UpdateVisual() { foreach (var slot in _slots?.Shown ?? []) slot.UpdateVisual(); }

    public void Clear() { foreach (var slot in _slots?.Shown ?? []) slot.Clear(); }

    public void StartObserveDrag() => _disposable.Disposable = Observable.EveryValueChanged(_scroll!, static s => s.Content!.Anchored.X).Subscribe(Pulled);

    public void StopObserveDrag() => _disposable.Disposable = null;

    protected override void OnWake()
    {
        _scroll!.DragStarted += StartObserveDrag;
        _scroll.DragEnded += StopObserveDrag;
    }

    protected override void OnDisable() => StopObserveDrag();

    private void Pulled(float x)
    {
        // With content 900 wide in a view of 600, hidden is 300: the next category needs a pull of
        // more than 400 to the left, the previous one more than 100 to the right. Content that
        // fits gives 0, hence 100 either way.
        var hidden = MathF.Max(0, _scroll!.Content!.Size.X - _scroll.View!.Size.X);
        if (MathF.Abs(_startScrollX - x) <= hidden + _deltaScroll && x - _startScrollX <= _deltaScroll) return;
        // Stops watching before the switch, so that one pull turns one category.
        StopObserveDrag();
        _scroll.StopDrag();
        if (_startScrollX > x) _uiBankWindow!.NextSelect(); else _uiBankWindow!.PreviousSelect();
    }
}
