/*
 * Stops the camera while a quest dialog runs and starts it again afterwards. A mission's start or
 * reward clears _canUpdate, which holds the frame methods, and the closing of the dialog sets it
 * and resets the view.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;

namespace Haulvane.Game.Truck;

public sealed partial class OrbitalCam
{
    /// <summary>
    /// Called on enable and undone by LeaveQuests on disable; an event added here must be removed
    /// there, or a disabled camera would still answer.
    /// </summary>
    private void ListenToQuests()
    {
        Events.instance.AddListener<EventDoubleTapOccure>(DoubleTap);
        Events.instance.AddListener<MissionStart>(MissionStartListener);
        Events.instance.AddListener<MissionReward>(MissionRewardListener);
        Events.instance.AddListener<MissionDialogClosed>(MissionDialogClosedListener);
    }

    private void LeaveQuests()
    {
        Events.instance.RemoveListener<EventDoubleTapOccure>(DoubleTap);
        Events.instance.RemoveListener<MissionStart>(MissionStartListener);
        Events.instance.RemoveListener<MissionReward>(MissionRewardListener);
        Events.instance.RemoveListener<MissionDialogClosed>(MissionDialogClosedListener);
    }

    /// <summary>Two taps on the gas bring the free camera back behind the truck.</summary>
    private void DoubleTap(EventDoubleTapOccure e) { if (e.sender == InputControl.Gas) _transformData.TruckFreeCameraOrientation = default; }

    private void MissionStartListener(MissionStart e) { if (e.IsFirst) ToDialogState(); }

    private void MissionRewardListener(MissionReward e) => ToDialogState();

    private void MissionDialogClosedListener(MissionDialogClosed e)
    {
        // The reset goes through SwitchCamMode, which also brings back the cabin and the field of
        // view that the dialog had changed.
        _canUpdate = true;
        SetDefaultCameraPosition();
    }

    /// <summary>Looks at the truck from the side until the dialog is over.</summary>
    private void ToDialogState()
    {
        ResetOrbitInput();
        _canUpdate = false;
        // With dialogs switched off the camera keeps its place and its view.
        if (!ConfigClientCommon.Instance.IsQuestStartEndDialogsEnabled) return;
        _interiorObjects?.SetActiveSalon(false);
        // Set once and not eased: nothing moves it away while _canUpdate is false.
        if (DialogCamTarget != null) Transform.Pose = DialogCamTarget.Transform.Pose;
        if (_state?.GetCamera() is { } camera) camera.FieldOfView = NearFieldOfView;
    }
}
