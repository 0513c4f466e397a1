/*
 * Sends admin commands for items, fuel, the daily gift, licenses and notifications, all through
 * the admin window's SendPacket. The item tab keeps the id chosen in its dropdown and uses it both
 * for the count in the label and for the command. The other components keep no state: each click
 * sends one command, with fixed arguments or with those read from the text fields.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Admin;

/// <summary>The player's supplies.</summary>
public sealed class UIAdminResourcesItem : UIDropdownController
{
    public UIAdminWindow? _uiAdminWindow;
    public UiLabel? _currentText;
    public UiTextField? _ItemsCount;
    /// <summary>
    /// Template id of the chosen item, not its place in the list; 0 until DropdownChange first
    /// runs.
    /// </summary>
    private int _selectId;

    public override void Show()
    {
        base.Show();
        OnDropdownChange();
    }

    public void ClickAdd() => Send("Add_Item");
    public void ClickSubstract() => Send("Delete_Item");

    protected override List<string> GetOptions() => [.. ItemTemplates.Instance.Templates.Select(item => Add(Localization.GetText(item.title), item.id))];

    protected override string GetRealActiveDropdownItem() => ItemTemplates.Instance.GetTemplate(_selectId) is { } item ? Localization.GetText(item.title) : "";

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        _selectId = dropdownItem.RealId;
        // An item that the player does not own is not found in the inventory and shows as 0. The
        // count is read once per call, so it does not follow later changes by itself.
        _currentText!.Text = $"(текущ. {Array.Find(PlayerInventory.Items, i => i.Item.id == _selectId)?.Count ?? 0})";
    }

    private void Send(string command)
    {
        // Blanks are not accepted here: "5" gives 5, but "5 " counts as unreadable and gives 1, as
        // do an empty field and a number beyond int.
        var count = int.TryParse(_ItemsCount!.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var typed) ? typed : 1;
        _uiAdminWindow!.SendPacket(command, _selectId.ToString(CultureInfo.InvariantCulture), count.ToString(CultureInfo.InvariantCulture));
    }
}

public sealed class UIAdminFuel : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public void Add() => _uiAdminWindow!.SendPacket("Restore_Fuel", "empty");
}

public sealed class UIAdminDailyGift : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public void ClickIncreaseDailyGift() => _uiAdminWindow!.SendPacket("Increase_Daily_Gift", "");
}

public sealed class UIAdminLicense : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public void ClickDeleteLicense() => _uiAdminWindow!.SendPacket("Delete_All_Licenses", "");
}

/// <summary>A message to the devices of players. Only a real server knows them.</summary>
public sealed class UIAdminSendNotification : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public UiTextField? _delayField, _titleField, _textField, _profileField;

    public void Click()
    {
        // The other side parts them at blanks.
        static string Whole(UiTextField? field) => field!.Text.Replace(' ', '_');
        // An empty or unreadable delay becomes 0, so the message is still sent.
        var delay = int.TryParse(_delayField!.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var typed) ? typed : 0;
        _uiAdminWindow!.SendPacket("Send_Push", delay.ToString(CultureInfo.InvariantCulture), Whole(_titleField), Whole(_textField), _profileField!.Text);
    }
}
