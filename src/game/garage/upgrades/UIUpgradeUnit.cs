using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Garage;

/// <summary>One for each part that the player's truck can improve, in the order of the table.</summary>
public sealed class UIUpgradeUnitController : Component
{
    /// <summary>Hidden.</summary>
    public UIUpgradeUnit? _prototype;
    [NotScene] private UiRows<UIUpgradeUnit>? _upgradeUnits;

    public void CreateUpgradeUnit() => (_upgradeUnits ??= new(_prototype!)).Show(
        TruckDetailTypeTemplates.Instance.Templates.Where(detail => TruckImprovementTemplates.Instance.hasImprovementsForDetail(PlayerTrucksList.ActiveTruckId, detail.id)),
        (unit, detail) => (unit.DetailType, unit.Object.Name) = (detail, "Slot_" + detail.id));

    /// <summary>While a level is in the workshop, the one below it is still held: the highest counts.</summary>
    public void SetTruck(PlayerTruckInfo truck)
    {
        foreach (var unit in _upgradeUnits?.Shown ?? [])
        {
            var templates = TruckImprovementTemplates.Instance.GetImprovementsForTruckAndDetail(truck.Template.id, unit.DetailType!.id);
            var held = truck.Improvements.Values.Where(i => i.template.target_detail_id == unit.DetailType.id).MaxBy(i => i.template.level);
            unit.SetImprovement(templates, held?.template.level ?? 0, held?.installTime ?? 0);
        }
    }
}

/// <summary>A part with its levels.</summary>
public sealed class UIUpgradeUnit : Component
{
    public UIUpgradeWindow? _uiUpgradeWindow;
    public UIUpgradeLevelController? _upgradeLevelController;

    /// <summary>The frame of the chosen one.</summary>
    public SceneObject? _panelSelect;
    public UiImage? _unitImage;
    public UiLabel? _textUnitName;

    [field: NotScene] public TruckDetailType? DetailType { get; internal set; }

    /// <summary>By level.</summary>
    [field: NotScene] public Dictionary<int, TruckImprovementTemplate> ImprovementTemplates { get; private set; } = [];

    /// <summary>0: none yet.</summary>
    [field: NotScene] public int CurrentImprovementLevel { get; private set; }

    /// <summary>When the present level leaves the workshop; 0: long ago.</summary>
    [field: NotScene] public long LastInstallTime { get; private set; }

    public bool IsInWorkshop => LastInstallTime != 0 && ServerTime.GetTimeToInstall(LastInstallTime) >= 0;

    public void SetImprovement(List<TruckImprovementTemplate> improvementTemplates, int level, long installTime)
    {
        ImprovementTemplates = improvementTemplates.ToDictionary(t => t.level);
        (CurrentImprovementLevel, LastInstallTime) = (level, installTime);
        SelectDetailType(false);
        _textUnitName!.Text = Localization.GetText(DetailType!.detail_name);
        _unitImage!.Sprite = Icons.Load("UI/ImprovementIcons/" + DetailType.icon_file_name);
        _unitImage.Object.SetActive(_unitImage.Sprite != null);
        _upgradeLevelController!.SetImprovement(improvementTemplates.Count, level, installTime);
    }

    /// <summary>The top level stays what it is.</summary>
    public TruckImprovementTemplate? GetNextImprovement() => ImprovementTemplates.GetValueOrDefault(CurrentImprovementLevel + 1) ?? GetCurrentImprovement();

    public TruckImprovementTemplate? GetCurrentImprovement() => ImprovementTemplates.GetValueOrDefault(CurrentImprovementLevel);

    public void SelectDetailType(bool value) => _panelSelect!.SetActive(value);

    public void OnClick()
    {
        AudioSoundsController.Instance.PlayClick2();
        _uiUpgradeWindow!.SetUnit(this);
    }

    /// <summary>The workshop is done.</summary>
    internal void Installed() => _uiUpgradeWindow!.UpdateImprovements();
}
