/*
 * Mirrors the player's name, level, experience, id and access level in reactive properties that
 * screens can watch. Server packets overwrite them, and two of those packets can also raise
 * WorldReceived or LevelChanged. A service reset puts the starting values back into the same
 * property objects, so existing subscriptions stay attached. Level progress and rewards are worked
 * out on request from the level table.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

public enum AccessLevelType { USER = 0, ADMIN = 1 }

/// <summary>Who the player is.</summary>
public static class Profile
{
    /// <summary>Until he chooses one.</summary>
    public const string DefaultName = "Driver";

    static Profile() => Services.OnReset(static () =>
    {
        Name.Value = "";
        AccessLevel.Value = AccessLevelType.USER;
        foreach (var number in new[] { Level, Experience, ID }) number.Value = 0;
    });

    public static ReactiveProperty<string> Name { get; } = new("");
    public static ReactiveProperty<int> Level { get; } = new(0);
    public static ReactiveProperty<int> Experience { get; } = new(0);

    /// <summary>The low half of the account's id.</summary>
    public static ReactiveProperty<int> ID { get; } = new(0);
    public static ReactiveProperty<AccessLevelType> AccessLevel { get; } = new(AccessLevelType.USER);

    /// <summary>A level came that differs from the one before: a screen celebrates it.</summary>
    public static event Action? LevelChanged;

    /// <summary>The server named the player's world.</summary>
    public static event Action<PatchTemplate>? WorldReceived;

    /// <summary>
    /// Throws TableException when no level in the table begins at or below the current experience.
    /// </summary>
    public static PlayerLevelProgress GetLevelProgress() => PlayerLevelTemplates.Instance.GetLevelProgress(Experience.Value);
    public static PlayerLevelRewardTemplate[]? GetCurrentLevelRewards() => PlayerLevelTemplates.Instance.GetLevel(Level.Value)?.player_level_rewards;
    public static int[] GetUnlockedPatchesId => GameHooks.UnlockedWorlds();

    public static void PacketReceived(SM_ACCOUNT_LOGIN_DATA data)
    {
        // Keeps the low 32 bits without an overflow error: 4294967301 becomes 5, and the result
        // can be negative.
        ID.Value = unchecked((int)data.AccountId);
        AccessLevel.Value = (AccessLevelType)data.AccessLevel;
    }

    public static void PacketRecived(SM_PLAYER_INFO_DATA data)
    {
        Name.Value = data.Name;
        Level.Value = data.Level;
        Experience.Value = data.Experience;
        // Name, level and experience are stored before this, so a WorldReceived handler reads the
        // new values.
        if (PatchTemplates.Instance.GetPatch(data.ActivePatchId) is { } world) WorldReceived?.Invoke(world);
        else Log.Error($"The server names world {data.ActivePatchId}, which no table knows; the current one stays.");
    }

    public static void PacketRecived(SM_PLAYER_CHANGE_EXPERIENCE_DATA data) => Experience.Value = data.Experience;

    public static void PacketRecived(SM_PLAYER_CHANGE_LEVEL_DATA data)
    {
        // A repeated level stops here; otherwise the value is stored first, so LevelChanged
        // handlers see the new level.
        if (data.Level == Level.Value) return;
        Level.Value = data.Level;
        LevelChanged?.Invoke();
    }

    public static void PacketRecived(SM_CHANGE_NAME_DATA data) => Name.Value = data.Name;
}
