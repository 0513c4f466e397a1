using Haulvane.Engine;

namespace Haulvane.Game.Emulator;

/// <summary>
/// Where the emulator's parts find each other. Each requested type has one shared object, made at its first use;
/// an interface and its class give two, so services keep nothing that both would need.
/// </summary>
public static class InstanceManager<T> where T : class
{
    private static readonly Lock _mutex = new();
    private static T? _instance;

    static InstanceManager() => Services.OnReset(() => _instance = null);

    public static T GetInstance()
    {
        if (Volatile.Read(ref _instance) is { } made) return made;
        // It keeps nothing that anybody could share.
        if (typeof(T) == typeof(DailyOnlineRewardsMediator)) return (T)(object)new DailyOnlineRewardsMediator();
        lock (_mutex) return _instance ??= (T)EmuServices.Make(typeof(T));
    }
}
