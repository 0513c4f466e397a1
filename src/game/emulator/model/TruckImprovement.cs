/*
 * Holds one upgrade of a truck: its template, its database state and the moment its installation
 * ends. Whether it is installed is not stored but judged by comparing that moment with ServerTime,
 * so a pending upgrade becomes done by time alone, or at once when setInstallTime sets 0.
 */
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>An upgrade bought for a truck.</summary>
public sealed class TruckImprovement(TruckImprovementTemplate template, PersistentState persistentState, long installTime) : TemplateOwner<TruckImprovementTemplate>
{
    private readonly DatabaseState databaseState = new(persistentState);
    private long installTime = installTime;

    /// <summary>One whose installation begins now.</summary>
    public static TruckImprovement New(TruckImprovementTemplate template) =>
        new(template, PersistentState.NEW, template.install_delay_min == 0 ? 0 : ServerTime.GetTime() + template.install_delay_min * EmuUtil.Minute);

    public int getId() => template.id;
    public TruckImprovementTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;

    /// <summary>When the installation is done, in milliseconds since 1970 UTC; 0: long ago.</summary>
    public long getInstallTime() => installTime;

    public void setInstallTime(long time)
    {
        installTime = time;
        databaseState.MarkChanged();
    }

    /// <summary>
    /// The comparison is strict: at the exact millisecond of installTime the upgrade still counts
    /// as pending.
    /// </summary>
    public bool isInstalled() => installTime < ServerTime.GetTime();

    public ImprovementInfo toProtoInfo() => new() { ImprovementId = template.id, InstallTime = installTime };
}
