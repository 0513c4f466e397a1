/*
 * Connects the bank to the rest of the game. On start it initialises the socket controller and the
 * window, hides the window and puts ShowCurrency into UIHooks.OpenBank, through which other code
 * opens the bank by currency. Purchases come back from the window through SendServerMessage and
 * leave by the socket controller.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>A tab of the bank: the id of its category.</summary>
public enum BankTopBarTab { HARD = 1, SOFT = 2, TEST = 4, ITEM = 11 }

/// <summary>Opens the bank. What is bought reaches the balances through the server's own messages.</summary>
public sealed class UIBankController : Component
{
    public UIBankWindow? _uiBankWindow;
    public UIBankSocketController? _uiBankSocketController;

    public UIBankWindow? Window => _uiBankWindow;

    public void Init()
    {
        _uiBankSocketController!.Init();
        _uiBankWindow!.Init();
        _uiBankWindow.Hide();
    }

    public void Show(BankTopBarTab tab) => _uiBankWindow!.ShowBank(tab);

    public void SendServerMessage(CM_Packet message) => _uiBankSocketController!.SendServerMessage(message);

    protected override void OnStart()
    {
        Init();
        UIHooks.OpenBank = ShowCurrency;
    }

    /// <summary>
    /// Delegates are equal when target and method are, so this clears the hook only while it still
    /// points at this instance, not at a successor's.
    /// </summary>
    protected override void OnDestroy() { if (UIHooks.OpenBank == ShowCurrency) UIHooks.OpenBank = null; }

    /// <summary>
    /// Any currency but Soft opens the gold tab.
    /// </summary>
    private void ShowCurrency(CurrencyType currency) => Show(currency == CurrencyType.Soft ? BankTopBarTab.SOFT : BankTopBarTab.HARD);
}

/// <summary>Only sends.</summary>
public sealed class UIBankSocketController : BaseGameSocketController
{
    public override void AddStartListener() { }
    public override void RemoveStartListener() { }
    public override void AddListener() { }
    public override void RemoveListener() { }
}

public sealed class UIBankInstaller : Installer
{
    public UIBankController? _uiBankController;

    public override void InstallBindings() => Container.Bind(_uiBankController);
}
