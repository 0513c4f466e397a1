using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

/// <summary>Sets the scene for a dialog: at the start the truck stands at the yard before a trailer to look at, at the end its own one is let go.</summary>
internal sealed class UIDialogsTrailersConnect
{
    private VehicleController? _vehicleController, _trailerController;

    public void StartAnimation(VehicleController? truck, QuestState quest)
    {
        if (truck == null) return;
        if (quest.Status is QuestStatusEnum.Available or QuestStatusEnum.Routing) Begin(truck, quest);
        else if (quest.Status is QuestStatusEnum.Started or QuestStatusEnum.Completed && quest.HasTrailer() && truck.TrailerVC is { } towed)
        {
            (_vehicleController, _trailerController) = (truck, towed);
            truck.trailer.DetachTrailer();
            MakeHollow(towed);
        }
    }

    /// <summary>The truck sinks onto its springs: what only stands there has to follow.</summary>
    public void Align()
    {
        if (!_vehicleController.Exists() || !_trailerController.Exists()) return;
        if (_vehicleController.trailer.attachmentPoint is not { } plate || _trailerController.trailer.attachmentPoint is not { } pin) return;
        _trailerController.Transform.Rotation = _vehicleController.Transform.Rotation;
        _trailerController.Transform.Position += plate.Transform.Position - pin.Transform.Position;
    }

    public void StopAnimation()
    {
        if (_trailerController.Exists()) Objects.Destroy(_trailerController.Object);
        _vehicleController = _trailerController = null;
    }

    /// <summary>It stands closer to the truck than two solids could, and follows it wherever it is put.</summary>
    private static void MakeHollow(VehicleController? trailer)
    {
        foreach (var collider in trailer?.Object.AllInChildren<Collider>(true) ?? []) collider.Enabled = false;
    }

    private void Begin(VehicleController truck, QuestState quest)
    {
        if (quest.GetStartPoint() is not { } start) return;
        WorldInfo.IsFirstTrailerLoad = false;
        var zone = ConfigClientCommon.Instance.MissionStartTriggerType == MissionTriggerType.MARKER ? null : ZoneTemplates.Instance.GetZone(start.zone_id);
        WorldEvents.Teleport(zone?.TruckPosition() ?? start.TruckPosition(), zone?.TruckRotation() ?? start.TruckRotation(), false);
        if (!quest.HasTrailer()) return;
        (_vehicleController, _trailerController) = (truck, TrailerCreater.CreateQuestView(quest, start));
        MakeHollow(_trailerController);
        Align();
    }
}
