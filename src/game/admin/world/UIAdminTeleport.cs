/*
 * Staff controls that choose which map points are shown and put the truck at a waypoint or at
 * typed coordinates. The toggles write two static reactive flags, which outlive the component and
 * are copied back into the toggles on enable. GetOptions reads the second flag, so a change of it
 * has to be followed by Show. Picking a point moves nothing: it fills the three text fields and
 * stores a rotation, and Teleport reads the fields back.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>Which places the staff sees on the map and in the list.</summary>
public sealed class UIAdminTeleport : Component
{
    public UIAdminTeleportDropdown? _uiAdminTeleportDropdown;
    public UiToggle? _mapPoint, _mapPointAll;

    /// <summary>Covers the page where there is no road.</summary>
    public SceneObject? _block;

    /// <summary>
    /// Static flags would carry the last choice over a reset. Only the values change, so whoever
    /// subscribed to the properties stays subscribed.
    /// </summary>
    static UIAdminTeleport() => Services.OnReset(static () => IsMapPoint.Value = IsMapPointAll.Value = false);

    public static ReactiveProperty<bool> IsMapPoint { get; } = new(false);

    /// <summary>Not only those of main deliveries.</summary>
    public static ReactiveProperty<bool> IsMapPointAll { get; } = new(false);

    public void SetActiveMapPoint() => IsMapPoint.Value = _mapPoint!.IsOn;

    public void SetActiveMapPointAll()
    {
        IsMapPointAll.Value = _mapPointAll!.IsOn;
        // The flag is set before this, since GetOptions reads it. Show also drops the picked point
        // and puts the truck's own position back in the fields.
        _uiAdminTeleportDropdown!.Show();
    }

    protected override void OnEnable()
    {
        (_mapPoint!.IsOn, _mapPointAll!.IsOn) = (IsMapPoint.Value, IsMapPointAll.Value);
        // Covered without a current world, and also when there is one but its scene isn't found.
        _block!.SetActive(WorldInfo.GetCurrentPatch() is not { } world || Scenes.Get(world.PatchScene) == null);
    }
}

/// <summary>Puts the truck to a place of the world, or to any coordinates.</summary>
public sealed class UIAdminTeleportDropdown : UIDropdownController
{
    /// <summary>
    /// Real id of the empty first option. DropdownChange ignores it, so choosing that option leaves
    /// fields and rotation as they were.
    /// </summary>
    private const int Placeholder = -1;

    public UiTextField? _positionX, _positionY, _positionZ;
    [Inject, NotScene] public VehicleChanger? _vehicleChanger;
    /// <summary>
    /// Set by the last pick and kept when coordinates are edited by hand; only Show turns it back
    /// to identity.
    /// </summary>
    [NotScene] private Quaternion _rotation = Quaternion.Identity;
    [NotScene] private string CurrentPoint = "";

    /// <summary>Before the text fields, which take every key.</summary>
    protected override int Order => -600;

    public override void Show()
    {
        CurrentPoint = "";
        base.Show();
        _rotation = Quaternion.Identity;
        ShowPosition(_vehicleChanger?.CurrentPosition() ?? default);
    }

    public void Teleport()
    {
        // Reads "12.5" alike in every locale. "12,5", empty text, NaN and infinity give 0, for
        // that axis alone.
        static float Read(UiTextField? field) => float.TryParse(field!.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;
        WorldInfo.IsFirstTrailerLoad = false;
        WorldEvents.Teleport(new Vector3(Read(_positionX), Read(_positionY), Read(_positionZ)), _rotation, true);
        ShowPosition(_vehicleChanger?.CurrentPosition() ?? default);
    }

    protected override List<string> GetOptions() =>
    [
        Add("", Placeholder),
        .. QuestPointTemplates.Instance.GetWayPointsTemplateInPatch((int)WorldInfo.CurrentPatch).Where(p => UIAdminTeleport.IsMapPointAll.Value || p.waypoint_type == WayPointType.MAIN)
            .Select(p => Add(p.name.Replace("Switzerland: ", "", StringComparison.Ordinal), p.id)),
    ];

    protected override string GetRealActiveDropdownItem() => CurrentPoint;

    protected override void DropdownChange(DropdownItem dropdownItem)
    {
        if (dropdownItem.RealId == Placeholder || QuestPointTemplates.Instance.GetWaypointTemplate(dropdownItem.RealId) is not { } point) return;
        CurrentPoint = dropdownItem.Title;
        _rotation = point.TruckRotation();
        ShowPosition(point.TruckPosition());
    }

    protected override void OnFrame()
    {
        // From one coordinate to the next.
        if (!Input.Pressed(Key.Tab)) return;
        var fields = new[] { _positionX!, _positionY!, _positionZ! };
        // Without a focused field the index is -1 and nothing moves. From Z, (2 + 1) % 3 = 0 leads
        // back to X.
        if (Array.FindIndex(fields, f => f.IsFocused) is >= 0 and var at) fields[(at + 1) % fields.Length].Focus();
    }

    private void ShowPosition(Vector3 place)
    {
        // Must use the culture that Read uses. Teleport gets the rounded text: 12.3456 is shown,
        // and used, as 12.35.
        foreach (var (field, value) in new[] { (_positionX!, place.X), (_positionY!, place.Y), (_positionZ!, place.Z) }) field.Text = value.ToString("0.##", CultureInfo.InvariantCulture);
    }
}
