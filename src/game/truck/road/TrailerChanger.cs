/*
 * Keeps the truck's trailer in step with the quest being driven. Once all scenes are loaded,
 * mission events and the player's status lead here: a start creates and couples a trailer, while a
 * break, a finish or the loss of the main quest uncouples and destroys it. Uncoupling must come
 * before destroying, because it needs CurrentTrailer, which destroying sets to null. The template
 * id, skin and cargo names are kept beside it, so that a request for the same trailer can reuse
 * the object.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Couples the trailer that a quest is driven with, and takes it away again.</summary>
public sealed class TrailerChanger : Component
{
    public VehicleChanger? _vehicleChanger;

    /// <summary>
    /// -1 means that no template is in use, and Reload then does nothing.
    /// </summary>
    private int _currentTemplateId = -1;
    /// <summary>
    /// Set while the main quest is seen started or completed; it lets MissionsUpdated notice that
    /// such a quest has gone.
    /// </summary>
    private bool isUnderWay;
    private string _currentSkinName = "", _currentCargoNamePrefab = "";

    public ReactiveProperty<VehicleController?> CurrentTrailer { get; } = new(null);

    /// <summary>
    /// A destroyed truck counts as none, so callers need to test for null only.
    /// </summary>
    private VehicleController? Truck => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    private static bool IsOnRoad => WorldInfo.Status.Value == PlayerStatus.ROAD;

    /// <summary>Couples the trailer of a quest that is under way and has none yet.</summary>
    public void MissionsUpdateListener()
    {
        // This runs at each change of status, so the test for a present trailer keeps a second one
        // from being built.
        if (!IsOnRoad || CurrentTrailer.Value != null) return;
        // Only the first matching quest counts; if it has no trailer, later ones are not looked
        // at.
        var quest = QuestsData.CurrentQuestsState.Find(q => q.QuestInfo.QuestStatus is QuestStatusEnum.Started or QuestStatusEnum.Completed);
        if (quest?.HasTrailer() == true) AttachTrailerByQuest(quest);
    }

    public void AttachTrailerByQuest(QuestState questState) =>
        AttachTrailerByName(questState.TrailerTemplate?.trailer_prefab ?? "", questState.TrailerSkinTemplate?.trailer_skin ?? "", questState.CargoTemplate?.cargo_model ?? "");

    /// <summary>By its model's name; "" and "None" take the trailer away.</summary>
    public void AttachTrailerByName(string trailerName, string skinName, string cargoNamePrefab)
    {
        if (trailerName is "" or "None")
        {
            DetachTrailer();
            DestroyVehicle();
            return;
        }
        // An unknown name is logged and leaves the present trailer coupled.
        if (TrailerTemplates.Instance.GetTrailer(trailerName) is not { } template)
        {
            Log.Error($"There is no trailer \"{trailerName}\".");
            return;
        }
        CreateVehicle(template.id, skinName, cargoNamePrefab);
        AttachTrailer();
    }

    /// <summary>The same trailer only changes its skin and cargo.</summary>
    public VehicleController? CreateVehicle(int templateId, string skinName, string cargoNamePrefab)
    {
        (_currentSkinName, _currentCargoNamePrefab) = (skinName, cargoNamePrefab);
        // The id alone is not enough: the object may have been destroyed meanwhile, and then a new
        // one is built.
        if (templateId == _currentTemplateId && CurrentTrailer.Value is { } same && same.Exists())
        {
            TrailerCreater.Dress(same, skinName, cargoNamePrefab);
            return same;
        }
        _currentTemplateId = templateId;
        // CurrentTrailer still holds the old object here. The assignment below replaces it
        // directly, so subscribers see no null in between.
        DropTrailer();
        return CurrentTrailer.Value = TrailerCreater.Create(templateId, skinName, cargoNamePrefab);
    }

    public VehicleController? CreateVehicleView(int templateId, Transform? parent)
    {
        _currentTemplateId = templateId;
        return CurrentTrailer.Value = TrailerCreater.CreateView(templateId, parent);
    }

    public void AttachTrailer()
    {
        // Needs both sides; with the truck or the trailer missing, nothing is coupled and no sound
        // is changed.
        if (CurrentTrailer.Value is not { } trailer || Truck is not { } truck) return;
        truck.TruckSound?.SetTrailer(1);
        trailer.Object.SetActive(true);
        truck.AttachTrailer(trailer);
    }

    public void DetachTrailer()
    {
        if (CurrentTrailer.Value != null)
        {
            Truck?.TruckSound?.SetTrailer(0);
            Truck?.DetachTrailer();
        }
        // Reset even when there was no trailer, so no old angle stays behind.
        WorldInfo.TrailerRotation = System.Numerics.Quaternion.Identity;
    }

    public void DestroyVehicle()
    {
        // Has to come before CurrentTrailer is cleared, since it finds the object to destroy
        // there.
        DropTrailer();
        (_currentTemplateId, _currentSkinName, _currentCargoNamePrefab) = (-1, "", "");
        CurrentTrailer.Value = null;
    }

    /// <summary>"" while there is none to be seen.</summary>
    public string GetCurrentTrailerName() =>
        CurrentTrailer.Value is { IsRunning: true } trailer ? trailer.Object.Name.Replace("(Clone)", "", StringComparison.Ordinal) : "";

    /// <summary>Takes the parts of the chosen quality.</summary>
    public void Reload()
    {
        if (_currentTemplateId == -1 || CurrentTrailer.Value is not { } trailer) return;
        trailer.vehicleQualityController?.SetQuality(SettingsData.Quality.Value);
        trailer.InitializeEffects();
        // The id is unchanged, so a living trailer is only dressed again, which gives the
        // exchanged parts their skin and cargo.
        CreateVehicle(_currentTemplateId, _currentSkinName, _currentCargoNamePrefab);
    }

    protected override void OnStart() => SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        Events.instance.RemoveListener<MissionStart>(MissionStartListener);
        Events.instance.RemoveListener<MissionDialogClosed>(MissionDialogClosedListener);
        Events.instance.RemoveListener<MissionBreak>(MissionBreakListener);
        Events.instance.RemoveListener<MissionFinish>(MissionFinishListener);
        Events.instance.RemoveListener<MissionsClientUpdate>(MissionsUpdated);
    }

    private void AllSceneLoaded(string sceneName, float delay)
    {
        // Mission listeners are added once, after the first complete load, and not again for later
        // scenes.
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        Events.instance.AddListener<MissionStart>(MissionStartListener);
        Events.instance.AddListener<MissionBreak>(MissionBreakListener);
        Events.instance.AddListener<MissionFinish>(MissionFinishListener);
        Events.instance.AddListener<MissionsClientUpdate>(MissionsUpdated);
        // In the first world the server says only later that the truck is on the road.
        WorldInfo.Status.Subscribe(_ => MissionsUpdateListener()).AddTo(this);
    }

    private void MissionStartListener(MissionStart e)
    {
        if (!e.QuestState.HasTrailer() || !IsOnRoad) return;
        // A first quest waits until its dialog is closed; the others get their trailer at once.
        if (e.IsFirst) Events.instance.AddListener<MissionDialogClosed>(MissionDialogClosedListener);
        else AttachTrailerByQuest(e.QuestState);
    }

    private void MissionDialogClosedListener(MissionDialogClosed e)
    {
        // Listens for one closing only, so later dialogs do not couple a trailer through this
        // path.
        Events.instance.RemoveListener<MissionDialogClosed>(MissionDialogClosedListener);
        AttachTrailerByQuest(e.QuestState);
    }

    private void MissionBreakListener(MissionBreak e) => End(e.QuestState);

    /// <summary>The trailer of a delivery that has failed, or that the server has taken back, goes too.</summary>
    private void MissionsUpdated(MissionsClientUpdate e)
    {
        if (QuestsData.GetCurrentMainQuest() is { Status: QuestStatusEnum.Started or QuestStatusEnum.Completed }) { isUnderWay = true; return; }
        // Without a quest seen before, an update takes nothing away. Off the road the flag stays
        // set, so the removal happens at the first such update after the return.
        if (!isUnderWay || !IsOnRoad) return;
        isUnderWay = false;
        DetachTrailer();
        DestroyVehicle();
    }

    private void MissionFinishListener(MissionFinish e) => End(e.QuestState);

    private void End(QuestState quest)
    {
        // The end of a quest that has no trailer leaves the one that is coupled alone.
        if (!quest.HasTrailer() || !IsOnRoad) return;
        DetachTrailer();
        DestroyVehicle();
    }

    private void DropTrailer()
    {
        // CurrentTrailer goes on pointing to the destroyed object, so a caller must assign it
        // right afterwards, as both do.
        if (CurrentTrailer.Value is { } old && old.Exists()) Objects.Destroy(old.Object);
    }
}
