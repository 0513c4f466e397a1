using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Game.Quests;

/// <summary>Sells what restores the truck where there is no single station for it: fuel that is brought, or everything at a truck stop.</summary>
public sealed class UIRecoveryWindow : ManagedShowable
{
    public UiLabel? _textRestoreTime, _textDescription;
    public UIResourceOffer[] Offers = [];

    public void Init() => (Type, IsStack, IsUseBlackout) = (CurrentWindow.WindowType.RECOVERY_WINDOW, true, true);

    public void OpenRecoveryGas()
    {
        foreach (var offer in Offers) offer.Open();
        UpdateWindow();
        Show();
    }

    public void UpdateWindow()
    {
        var isFull = Array.TrueForAll(Offers, o => o.IsFull);
        _textDescription!.Object.SetActive(!isFull);
        _textRestoreTime!.Object.SetActive(isFull);
    }

    public void CloseMenu() => Hide();

    public override void BeforeShow()
    {
        base.BeforeShow();
        UIHooks.ShowTopBar?.Invoke(false);
    }

    protected override void OnFrame() => UpdateWindow();
}
