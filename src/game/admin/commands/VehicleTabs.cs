/*
 * Gives, upgrades, switches and removes the player's trucks, trailers and improvements by commands
 * to the server. OwnedVehicles holds what trucks and trailers share: the chosen id, the command
 * names made from Kind, and keys that follow whether LevelOf finds a level. The switch list works
 * alone and sends as soon as a truck is picked. For improvements one list picks the truck and
 * fills a second with its upgraded parts, and UIAdminImprovement keeps both ids for the delete
 * commands.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using GameEvent = Haulvane.Game.UI.Admin.GameEvent;

namespace Haulvane.Game.Admin;

/// <summary>A kind of vehicle: what is not owned can be had, what is owned can rise, sink and go.</summary>
public abstract class OwnedVehicles : UIDropdownController
{
    public UIAdminWindow? _uiAdminWindow;
    public UiButton? _btnAddLevel, _btnSubLevel;
    public SceneObject? _btnAdd, _btnDelete;
    public UiLabel? _currentText;
    protected int _selectId;

    /// <summary>
    /// Becomes part of the command names: Truck gives Add_Truck, Add_Truck_Level and
    /// Substract_Truck_Level. These words are sent as they stand, so a changed spelling is a
    /// different command.
    /// </summary>
    protected abstract string Kind { get; }
    protected abstract string BuyFirst { get; }
    protected string Selected => _selectId.ToString(CultureInfo.InvariantCulture);

    public override void Show()
    {
        base.Show();
        OnDropdownChange();
    }

    public void ClickAddLevel() => _uiAdminWindow!.SendPacket($"Add_{Kind}_Level", Selected, "1");
    public void ClickSubstractLevel() => _uiAdminWindow!.SendPacket($"Substract_{Kind}_Level", Selected, "1");
    public abstract void ClickDelete();

    /// <summary>Null when the player has none.</summary>
    protected abstract int? LevelOf(int id);

    protected void AddVehicle() => _uiAdminWindow!.SendPacket($"Add_{Kind}", Selected, "1");

    protected override string GetRealActiveDropdownItem() => GetDropdownItemByRealId(_selectId)?.Title ?? "";

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        _selectId = dropdownItem.RealId;
        // Null counts as not owned and brings the BuyFirst text, while a number, even 0, counts as
        // owned.
        var level = LevelOf(_selectId);
        ShowKeys(level != null);
        _currentText!.Text = level == null ? BuyFirst : $"(текущ. {level})";
    }

    protected virtual void ShowKeys(bool isOwned)
    {
        foreach (var owned in new[] { _btnAddLevel!.Object, _btnSubLevel!.Object, _btnDelete! }) owned.SetActive(isOwned);
        _btnAdd!.SetActive(!isOwned);
    }
}

public sealed class UIAdminTrucks : OwnedVehicles
{
    protected override string Kind => "Truck";
    protected override string BuyFirst => "Для начала надо купить грузовик";

    public void ClickAddTruck() => AddVehicle();

    public override void ClickDelete()
    {
        // A truck that isn't owned and the active one are both refused here, before a sale is
        // logged or a packet sent.
        if (PlayerTrucksList.GetTruck(_selectId) is not { } owned || owned == PlayerTrucksList.GetActiveTruck())
        {
            Log.Temp("Выбранный грузовик нельзя удалить");
            return;
        }
        GameEvent.SellVehicleEvent(owned.Template.GetFullName(), "Admin");
        _uiAdminWindow!.SendPacket("Delete_Truck", Selected);
    }

    protected override int? LevelOf(int id) => PlayerTrucksList.GetTruck(id)?.Level.Value;

    protected override List<string> GetOptions() => [.. TruckTemplates.Instance.Templates.Select(t => Add(t.GetFullName(), t.id))];
}

/// <summary>Changes the player into any truck; he gets it if he has none.</summary>
public sealed class UIAdminTrucksSwitch : UIDropdownController
{
    public UIAdminWindow? _uiAdminWindow;

    protected override List<string> GetOptions() =>
        [.. TruckTemplates.Instance.Templates.Where(t => t.type != TruckType.UNDER_DEVELOPMENT).Select(t => Add(t.GetFullName(), t.id))];

    protected override string GetRealActiveDropdownItem() => PlayerTrucksList.GetActiveTruck()?.Template.GetFullName() ?? "";

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        // Ownership is checked before the packet goes out, so a purchase is logged only for a
        // truck the player lacks. Each call sends a command, so calling this method merely to
        // refresh the list would change the truck.
        if (PlayerTrucksList.GetTruck(dropdownItem.RealId) == null) GameEvent.BuyVehicleEvent(dropdownItem.Title, "Admin");
        _uiAdminWindow!.SendPacket("Change_Truck", dropdownItem.RealId.ToString(CultureInfo.InvariantCulture));
    }
}

public class UIAdminTrailers : OwnedVehicles
{
    protected override string Kind => "Trailer";
    protected override string BuyFirst => "Для начала надо купить прицеп";

    public void ClickAddTrailer() => AddVehicle();

    public override void ClickDelete()
    {
        if (!PlayerTrailerList.HasTrailer(_selectId))
        {
            Log.Temp("Выбранный прицеп нельзя удалить");
            return;
        }
        // A step of its own, so that a subclass can drop the log entry and keep the check and the
        // packet.
        TellSale();
        _uiAdminWindow!.SendPacket("Delete_Trailer", Selected);
    }

    protected virtual void TellSale() => GameEvent.SellVehicleEvent(Localization.GetText(TrailerTemplates.Instance.GetTrailer(_selectId)?.title), "Admin");

    protected override int? LevelOf(int id) => PlayerTrailerList.GetTrailer(id)?.Level.Value;

    /// <summary>
    /// Rows carry the prefab name, not the localized title that the sale entry uses; templates
    /// whose prefab is the text None are left out.
    /// </summary>
    protected override List<string> GetOptions() => [.. TrailerTemplates.Instance.Templates.Where(t => t.trailer_prefab != "None").Select(t => Add(t.trailer_prefab, t.id))];
}

/// <summary>Levels of trailers alone: its keys stay where they are, and the event log hears nothing of it.</summary>
public sealed class UIAdminTrailersUpgrade : UIAdminTrailers
{
    /// <summary>
    /// Both level keys switch together, and the add and delete objects that the base method needs
    /// are not touched.
    /// </summary>
    protected override void ShowKeys(bool isOwned) => _btnAddLevel!.Interactable = _btnSubLevel!.Interactable = isOwned;

    protected override void TellSale() { }
}

/// <summary>Takes upgrades out of the player's trucks.</summary>
public sealed class UIAdminImprovement : Component
{
    public UIAdminWindow? _uiAdminWindow;
    public TruckDetailDropdown? _truckDetailDropdown;

    /// <summary>
    /// Minus one stands for nothing picked; the placeholder row of TruckDetailDropdown puts
    /// DetailID back to it.
    /// </summary>
    [NotScene] public int TruckID = -1, DetailID = -1;

    public void ShowDetail(int id)
    {
        TruckID = id;
        _truckDetailDropdown!.ShowTruck(PlayerTrucksList.GetTruck(id));
    }

    /// <summary>
    /// At most one improvement goes per press, the first found on the chosen part, even if others
    /// share it.
    /// </summary>
    public void DeleteImprovement() => Delete(Improvements().Where(i => i.template.target_detail_id == DetailID).Take(1));

    public void DeleteAllImprovements() => Delete(Improvements());

    /// <summary>
    /// A truck the player lacks gives an empty sequence, so both deletes then send nothing.
    /// </summary>
    private IEnumerable<TruckImprovement> Improvements() => PlayerTrucksList.GetTruck(TruckID)?.Improvements.Values ?? Enumerable.Empty<TruckImprovement>();

    private void Delete(IEnumerable<TruckImprovement> improvements)
    {
        // The array is a snapshot: the lazy query over the truck's improvements is read to its end
        // before the first packet goes out.
        foreach (var improvement in improvements.ToArray()) _uiAdminWindow!.SendPacket("Delete_Improvement", improvement.template.id.ToString(CultureInfo.InvariantCulture));
    }
}

public sealed class TruckDropdownImprovements : UIDropdownController
{
    public UIAdminImprovement? _uiAdminImprovement;

    public override void Show()
    {
        base.Show();
        // The search bar's text is matched by title after base.Show; with no such row the truck
        // chosen before stays in UIAdminImprovement.
        if (GetDropdownItemByTitle(_uiDropdownSearchBar!.Input) is { } item) DropdownChange(item);
    }

    protected override List<string> GetOptions() =>
        [.. TruckTemplates.Instance.Templates.Where(t => PlayerTrucksList.GetTruck(t.id) != null).Select(t => Add(t.GetFullName(), t.id))];

    protected override string GetRealActiveDropdownItem() => PlayerTrucksList.GetActiveTruck()?.Template.GetFullName() ?? "";

    protected override void DropdownChange(DropdownItem dropdownItem) => _uiAdminImprovement!.ShowDetail(dropdownItem.RealId);
}

/// <summary>The parts of a truck that are upgraded.</summary>
public sealed class TruckDetailDropdown : UIDropdownController
{
    public UIAdminImprovement? _uiAdminImprovement;
    [NotScene] private PlayerTruckInfo? _currentTruck;

    public void ShowTruck(PlayerTruckInfo? truck)
    {
        // Kept before Show, because GetOptions reads it to fill the list.
        _currentTruck = truck;
        Show();
    }

    public override void Show()
    {
        base.Show();
        if (GetDropdownItemByTitle(_uiDropdownSearchBar!.Input) is { } item) DropdownChange(item);
    }

    protected override List<string> GetOptions()
    {
        // The set holds each part once: two improvements on part 4 give one row. No truck, or one
        // without improvements, leaves it empty and brings the placeholder row.
        var upgraded = _currentTruck?.Improvements.Values.Select(i => i.template.target_detail_id).ToHashSet() ?? [];
        var found = TruckDetailTypeTemplates.Instance.Templates.Where(d => upgraded.Contains(d.id)).Select(d => Add(d.detail, d.id)).ToList();
        return found.Count > 0 ? found : [Add("Нет улучшений", -1)];
    }

    protected override string GetRealActiveDropdownItem() => "";

    protected override void DropdownChange(DropdownItem dropdownItem) => _uiAdminImprovement!.DetailID = dropdownItem.RealId;
}
