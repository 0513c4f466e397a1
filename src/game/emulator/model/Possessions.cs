/*
 * Pairs rows of the data tables with what the player has of them. Each object takes its id from
 * its template and builds its own DatabaseState from the state given to the constructor, so a
 * caller decides whether it counts as new or already stored. Licenses and garages have nothing
 * else that changes, whereas styling items and online rewards carry one value whose setter also
 * marks the state.
 */
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

public sealed class License(LicenseTemplate template, PersistentState persistentState) : TemplateOwner<LicenseTemplate>
{
    private readonly DatabaseState databaseState = new(persistentState);
    public int getId() => template.id;
    public LicenseTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;
}

public sealed class Garage(GaragePointTemplate template, PersistentState persistentState) : TemplateOwner<GaragePointTemplate>
{
    private readonly DatabaseState databaseState = new(persistentState);
    public int getId() => template.id;
    public GaragePointTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;
}

/// <summary>A part that changes a truck's looks, fitted or in stock.</summary>
public sealed class StylingItem(StylingTemplate template, bool isActive, PersistentState persistentState) : TemplateOwner<StylingTemplate>
{
    private readonly DatabaseState databaseState = new(persistentState);
    /// <summary>
    /// The starting value comes from the constructor and marks nothing; only setActive does.
    /// </summary>
    private bool isActive = isActive;

    public int getId() => template.id;
    public StylingTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;
    public bool IsActive() => isActive;

    public void setActive(bool value)
    {
        // The mark is made even when the value stays the same.
        isActive = value;
        databaseState.MarkChanged();
    }

    public StylingInfo getStylingInfo() => new() { StylingId = template.id, IsActive = isActive };
}

/// <summary>A bonus that opened after some minutes online today.</summary>
public sealed class DailyOnlineReward(DailyOnlineRewardTemplate template, int status, PersistentState persistentState) : TemplateOwner<DailyOnlineRewardTemplate>
{
    /// <summary>
    /// These numbers are what status holds and getStatus returns, so a status given to the
    /// constructor must use them; any other number is neither available nor rewarded.
    /// </summary>
    private const int Available = 0, Rewarded = 1;
    private readonly DatabaseState databaseState = new(persistentState);
    private int status = status;

    /// <summary>
    /// The minutes serve as the id, so two rewards with equal time_minutes can't be told apart by
    /// it.
    /// </summary>
    public int getId() => template.time_minutes;
    public int getTimeMinutes() => template.time_minutes;
    public DailyOnlineRewardTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;
    public int getStatus() => status;
    public bool isAvailable() => status == Available;
    public bool isRewarded() => status == Rewarded;

    public void setRewarded()
    {
        status = Rewarded;
        databaseState.MarkChanged();
    }
}
