using Haulvane.Engine;

namespace Haulvane.Game.UI.Admin;

/// <summary>What happened to the player's goods, for the staff's event log. Not the event bus, whose base class has the same name.</summary>
public static class GameEvent
{
    static GameEvent() => Services.OnReset(static () => onAddNewEvent = null);

    /// <summary>Message, source, type.</summary>
    public static event Action<string, string, LogLevel>? onAddNewEvent;

    public static void SendLog(string message, string trace, LogLevel type) => onAddNewEvent?.Invoke(message, trace, type);

    public static void AddEvent(string item, string count, string trace) => SendLog($"Получено {count}ед. {item}", trace, LogLevel.Info);
    public static void SubstractEvent(string item, string count, string trace) => SendLog($"Потрачено {count}ед. {item}", trace, LogLevel.Info);
    public static void BuyVehicleEvent(string item, string trace) => SendLog($"Куплен {item} из {trace}", trace, LogLevel.Info);
    public static void SellVehicleEvent(string item, string trace) => SendLog($"Продан {item} из {trace}", trace, LogLevel.Info);
}
