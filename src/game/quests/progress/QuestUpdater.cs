using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Tells the server every second how far the bonuses of quests under way still are. Not in the garage.</summary>
public sealed class QuestUpdater : Component
{
    private const float DELAY = 1;

    public QuestUpdaterTimer? _updaterTimer;
    public QuestUpdaterCargoDurability? _updaterCargoDurability;

    private readonly SerialDisposable _disposables = new();
    [NotScene] private SocketControllerGame _controllerGame = null!;

    protected override void OnStart() => WorldInfo.Status.Subscribe(status =>
    {
        if (status == PlayerStatus.ROAD) Begin(); else _disposables.Disposable = null;
    }).AddTo(this);

    protected override void OnDisable() => _disposables.Disposable = null;

    private void Begin()
    {
        _controllerGame = SocketControllerGame.Get;
        _disposables.Disposable = Observable.Interval(TimeSpan.FromSeconds(DELAY)).Subscribe(_ => Tick());
    }

    private void Tick()
    {
        var quests = QuestsData.CurrentQuestsState;
        _controllerGame.Send([.. _updaterTimer!.Tick(quests, DELAY), .. _updaterCargoDurability!.Tick(quests, DELAY)]);
    }
}

/// <summary>Reports one kind of progress: after each larger step, and when it has reached its limit.</summary>
public abstract class QuestUpdaterTick : Component
{
    private const int DELTA_TO_SEND = 10;

    public float Scale = 1;
    private readonly Dictionary<int, int> _lastSend = [];

    public virtual List<CM_Packet> Tick(IReadOnlyList<QuestState> questsState, float deltaTime)
    {
        var packets = new List<CM_Packet>();
        foreach (var quest in questsState)
        {
            if (quest.Status != QuestStatusEnum.Started || Advance(quest, Scale * deltaTime) is not var (value, limit, report)) continue;
            var now = Math.Min((int)value, limit);
            // What has fallen belongs to a delivery that was taken anew.
            if (now < GetLastSendValue(quest.Template.id)) SetLastSendValue(quest.Template.id, 0);
            var last = GetLastSendValue(quest.Template.id);
            if (now - last <= DELTA_TO_SEND && (now != limit || now == last)) continue;
            SetLastSendValue(quest.Template.id, now);
            packets.Add(report(quest.Template.id, now));
        }
        return packets;
    }

    public int GetLastSendValue(int id) => _lastSend.GetValueOrDefault(id);
    public void SetLastSendValue(int id, int value) => _lastSend[id] = value;

    /// <summary>Its value, its limit, and what tells the server; null where there is nothing to tell.</summary>
    protected virtual (float Value, int Limit, Func<int, int, CM_Packet> Report)? Advance(QuestState quest, float seconds) => null;
}

public sealed class QuestUpdaterTimer : QuestUpdaterTick
{
    protected override (float, int, Func<int, int, CM_Packet>)? Advance(QuestState quest, float seconds)
    {
        if (quest.AdditionalRewardsConditionTimerExpire() is not { } condition || quest.Progress.AdditionalRewardsTimerExpire is not { } timer) return null;
        timer.Value += seconds;
        return (timer.Value, condition.seconds_to_expire, static (id, value) => new CM_QUEST_TIMER(id, value));
    }
}

public sealed class QuestUpdaterCargoDurability : QuestUpdaterTick
{
    protected override (float, int, Func<int, int, CM_Packet>)? Advance(QuestState quest, float seconds) =>
        quest.AdditionalRewardsConditionCargoDurability() is { } condition ? (quest.Progress.CargoDamage, condition.durability, static (id, value) => new CM_QUEST_CARGO_DAMAGE(id, value)) : null;
}

/// <summary>No delivery asks how far the truck has come: nothing is told.</summary>
public sealed class QuestUpdaterDistance : QuestUpdaterTick;

/// <summary>Deliveries need no rest between two: it does nothing.</summary>
public sealed class QuestUpdaterCoolDown : Component
{
    public const float DELAY = 10;
}
