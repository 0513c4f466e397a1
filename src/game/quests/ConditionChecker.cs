using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Tells what the player still lacks for a quest, a garage or a part. The server checks again; this only decides what is shown.</summary>
public static class ConditionChecker
{
    private static readonly SerialDisposable _disposable = new();

    static ConditionChecker() => Services.OnReset(() => _disposable.Disposable = null);

    /// <summary>Locked things should be looked at again.</summary>
    public static Subject<Unit> ConditionUpdate { get; } = new();

    [AtStart(StartPhase.First)]
    public static void Register() => GameHooks.UnmetConditions = Check;

    public static List<Conditions> Check(QuestConditionsRoot[]? questConditionsRoots) => [.. (questConditionsRoots ?? []).SelectMany(r => Check(r.condition))];

    /// <summary>What fails, always in the same order. Visits, times, cargo and earlier quests are the server's business.</summary>
    public static List<Conditions> Check(QuestConditions? conditions)
    {
        var failed = new List<Conditions>();
        if (conditions is not { } c) return failed;
        var (level, world) = (Profile.Level.Value, WorldInfo.GetCurrentPatch()?.id ?? 0);
        var (active, trucks, trailers) = (PlayerTrucksList.GetActiveTruck(), PlayerTrucksList.PlayerTrucks, PlayerTrailerList.PlayerTrailers);
        void Test<T>(T? condition, Func<T, bool> isValid) where T : class, Conditions { if (condition != null && !isValid(condition)) failed.Add(condition); }

        Test(c.quest_condition_player_level, x => x.IsValid(level));
        Test(c.quest_condition_truck_trailer, x => x.IsValid(trailers));
        Test(c.quest_condition_patch, x => x.IsValid(world));
        Test(c.quest_condition_truck, x => x.IsValid(trucks));
        Test(c.quest_condition_truck_level_any_truck, x => x.IsValid(trucks));
        Test(c.quest_condition_truck_level_active_truck, x => x.IsValid(active));
        Test(c.quest_condition_havent_truck_with_level, x => x.IsValid());
        Test(c.quest_condition_havent_concrete_trailer, x => x.IsValid());
        Test(c.quest_condition_truck_level_concrete_truck, x => x.IsValid(trucks));
        Test(c.quest_condition_license, x => x.IsValid(PlayerLicense.GetAllLicenses()));
        Test(c.quest_condition_garage, x => x.IsValid(PlayerGarage.GetAllGarages()));
        return failed;
    }

    public static bool CheckBool(QuestConditionsRoot[]? questConditionsRoots) => Check(questConditionsRoots).Count == 0;
    public static bool CheckBool(QuestConditions? conditions) => Check(conditions).Count == 0;

    /// <summary>Fires <see cref="ConditionUpdate"/> now and at every new level of the player.</summary>
    public static void ObserveConditionsUpdate() =>
        _disposable.Disposable = Profile.Level.Subscribe(static _ => ConditionUpdate.OnNext(Unit.Default));
}
