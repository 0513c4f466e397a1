using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Core;

public enum PlayerStatus { LOBBY = 0, ROAD = 1 }

/// <summary>Where the player is: world, garage, and the pose of truck and trailer.</summary>
public static class WorldInfo
{
    private const string Position = "PlayerPosition", Rotation = "PlayerRotation", Trailer = "TrailerRotation";

    private static GaragePointTemplate? _currentGarage;
    private static Vector3? _playerPosition;
    private static Quaternion? _playerRotation, _trailerRotation;

    // A garage or world point where the truck has been put: its old live pose must not win at the next save.
    private static bool isPlaced;

    /// <summary>The truck was put somewhere and has not driven since.</summary>
    internal static bool IsPlaced => isPlaced;

    static WorldInfo()
    {
        Services.OnReset(Clear);
        Profile.WorldReceived += TakeServerWorld;
    }

    /// <summary>The next read of the pose may use the place of the last run.</summary>
    public static bool IsFirstLoad { get; set; } = true;

    /// <summary>The road has been entered in this process.</summary>
    public static bool IsRoadEnter { get; set; }

    public static bool IsFirstTrailerLoad { get; set; } = true;

    public static ReactiveProperty<PatcheType> CurrentPatchReactive { get; private set; } = new(PatcheType.None);

    /// <summary>Follows the server's messages alone; it reads ROAD in the garage too.</summary>
    public static ReactiveProperty<PlayerStatus> Status { get; private set; } = new(PlayerStatus.LOBBY);

    public static PatcheType CurrentPatch
    {
        get
        {
            if (BuildSettings.Get.TryGetForcedPatch(out var forced)) return forced;
            var stored = Preferences.GetInt("CurrentPatch");
            return stored != 0 ? (PatcheType)stored : (PatcheType)ConfigGameserver.Instance.DefaultPatchId;
        }
        set
        {
            CurrentPatchReactive.Value = value;
            if (value == PatcheType.None) Preferences.Delete("CurrentPatch"); else Preferences.SetInt("CurrentPatch", (int)value);
        }
    }

    public static GaragePointTemplate? CurrentGarage
    {
        get => _currentGarage;
        set
        {
            _currentGarage = value;
            if (value == null) Preferences.Delete("CurrentGarage"); else Preferences.SetInt("CurrentGarage", value.id);
        }
    }

    public static Vector3 PlayerPosition
    {
        get => _playerPosition ??= (IsUseSavePoint() ? StoredValues.GetVector(Position) : null) ?? GetCurrentPatch()?.StartPosition ?? Vector3.Zero;
        set => _playerPosition = value;
    }

    public static Quaternion PlayerRotation
    {
        get => _playerRotation ??= (IsUseSavePoint() ? StoredValues.GetQuaternion(Rotation) : null) ?? GetCurrentPatch()?.StartRotation ?? Quaternion.Identity;
        set => _playerRotation = value;
    }

    public static Quaternion TrailerRotation
    {
        get => _trailerRotation ??= StoredValues.GetQuaternion(Trailer) ?? Quaternion.Identity;
        set => _trailerRotation = value;
    }

    public static PatchTemplate? GetCurrentPatch() => PatchTemplates.Instance.GetPatch(CurrentPatch);

    public static void SetStatus(PlayerStatus status) => Status.Value = status;

    public static bool IsUseSavePoint() =>
        !BuildSettings.Get.HasForcedPatch && GameStartSettings.Instance.CurrentConfigGameStart.spawn_id == SpawnType.SavePoint && IsFirstLoad;

    /// <summary>Writes the cached pose while the player is on the road. It reaches the disk with the next save, so that nobody waits for it while driving.</summary>
    public static void SavePlayerPosition()
    {
        if (!WorldTravel.IsTravelling && Status.Value == PlayerStatus.ROAD) StorePose();
    }

    /// <summary>Takes the pose of the live truck, unless it has just been put somewhere else.</summary>
    public static void SavePlayerPosition(Vector3 position, Quaternion rotation, Quaternion? trailer)
    {
        if (WorldTravel.IsTravelling) return;
        if (!(isPlaced && (GameHooks.IsGarageActive() || CanvasLoading.IsVisible)))
        {
            isPlaced = false;
            (_playerPosition, _playerRotation, _trailerRotation) = (position, rotation, trailer ?? Quaternion.Identity);
        }
        SavePlayerPosition();
    }

    /// <summary>Writes the cached pose, once for the process and once for this world.</summary>
    public static void SaveTravelPosition()
    {
        StorePose();
        Preferences.Save();
    }

    private static void StorePose()
    {
        var (position, rotation, trailer) = (PlayerPosition, PlayerRotation, TrailerRotation);
        foreach (var suffix in new[] { "", World((int)CurrentPatch) })
        {
            StoredValues.SetVector(Position + suffix, position);
            StoredValues.SetQuaternion(Rotation + suffix, rotation);
            StoredValues.SetQuaternion(Trailer + suffix, trailer);
        }
    }

    /// <summary>Makes it the current world and takes up the pose that was left there.</summary>
    public static void RestoreWorldPosition(PatchTemplate patch)
    {
        Enter(patch.title);
        CurrentGarage = null;
        _playerPosition = StoredValues.GetVector(Position + World(patch.id)) ?? patch.StartPosition;
        _playerRotation = StoredValues.GetQuaternion(Rotation + World(patch.id)) ?? patch.StartRotation;
        _trailerRotation = StoredValues.GetQuaternion(Trailer + World(patch.id)) ?? Quaternion.Identity;
        IsFirstTrailerLoad = true;
        isPlaced = false;
        SaveTravelPosition();
    }

    public static void SavePlayerGaragePosition(GaragePointTemplate garage)
    {
        CurrentGarage = garage;
        PlayerResourceData.SaveResourcers();
        SavePlayerPointPosition(garage);
    }

    public static void SavePlayerPointPosition(WorldPointTemplate point)
    {
        Enter((PatcheType)point.patch_id);
        WorldTravel.SetServerWorld(point.patch_id);
        (_playerPosition, _playerRotation, _trailerRotation) = (point.TruckPosition(), point.TruckRotation(), Quaternion.Identity);
        isPlaced = true;
        SavePlayerPosition();
        Preferences.Save();
    }

    public static bool IsFirstGameStart() => StoredValues.GetBool("FirstGameStart", true);

    public static void SaveFirstGameStart() => StoredValues.SetBool("FirstGameStart", false);

    /// <summary>The next read loads the pose anew.</summary>
    public static void ForgetPose() => (_playerPosition, _playerRotation, _trailerRotation, isPlaced) = (null, null, null, false);

    public static void Reset()
    {
        IsFirstLoad = true;
        foreach (var key in new[] { Position, Rotation, "CurrentGarage", "CurrentPatch", "FirstGameStart" }) Preferences.Delete(key);
        foreach (var world in Enum.GetValues<PatcheType>())
            foreach (var key in new[] { Position, Rotation, Trailer }) Preferences.Delete(key + World((int)world));
        ForgetPose();
        Preferences.Save();
    }

    internal static void RoadEntered() { IsRoadEnter = true; SetStatus(PlayerStatus.ROAD); }

    internal static void LobbyEntered() => SetStatus(PlayerStatus.LOBBY);

    internal static void WorldChanged(int patchId)
    {
        if (PatchTemplates.Instance.GetPatch(patchId) is { } world) CurrentPatch = world.title;
        else Log.Error($"The server sends the player to world {patchId}, which no table knows.");
    }

    /// <summary>The server's world wins, and every pose of the old one is forgotten. A forced world stays.</summary>
    private static void TakeServerWorld(PatchTemplate world)
    {
        if (BuildSettings.Get.HasForcedPatch || GetCurrentPatch()?.id == world.id) return;
        Reset();
        CurrentPatch = world.title;
    }

    /// <summary>A forced world is where the run begins: whoever leaves it is elsewhere, and his truck is stored there.</summary>
    private static void Enter(PatcheType world)
    {
        if (world != CurrentPatch) BuildSettings.Get.DropForcedPatch();
        CurrentPatch = world;
    }

    private static string World(int number) => ".World." + number;

    private static void Clear()
    {
        ForgetPose();
        (IsFirstLoad, IsRoadEnter, IsFirstTrailerLoad, _currentGarage) = (true, false, true, null);
        CurrentPatchReactive = new(PatcheType.None);
        Status = new(PlayerStatus.LOBBY);
    }
}
