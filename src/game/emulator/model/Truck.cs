/*
 * Models one owned truck, whose level follows from its experience and whose integrity leads to
 * timed maintenance. The constructor settles a maintenance that has already run out, then derives
 * the level and builds the stats. Experience changes go through ChangeExperience, which stores the
 * value, notifies the client and then looks for a level change. Integrity falls through
 * consumeIntegrity, which starts maintenance at 0, and restoreIntegrity ends that early.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>An owned truck: it grows with its experience and wears with its use.</summary>
public sealed class Truck : IStatOwner, TemplateOwner<TruckTemplate>
{
    private readonly Player owner;
    private readonly TruckTemplate template;
    private readonly DatabaseState databaseState;
    private readonly TruckStatContainer statContainer;
    /// <summary>
    /// The number of installed improvements seen at the last GetStatContainer call. It starts at 0,
    /// so a truck loaded with installed ones recalculates on the first call.
    /// </summary>
    private int installed;

    public Truck(Player owner, TruckTemplate template, PersistentState persistentState, int experience, int integrity, long maintenanceEndTime)
    {
        (this.owner, this.template, databaseState) = (owner, template, new(persistentState));
        this.experience = experience;
        // With an end time of 1000 and a clock at 2000 the truck comes back with full integrity
        // and an end time of 0. An end time of 0 means no maintenance, so the given integrity is
        // kept.
        var repaired = maintenanceEndTime != 0 && maintenanceEndTime < EmuUtil.CurrentTimeMillis();
        this.integrity = repaired ? FullIntegrity(template) : integrity;
        this.maintenanceEndTime = repaired ? 0 : maintenanceEndTime;
        improvements = new(this);
        // Needs experience, which is set above, and must come before the stat container, which is
        // handed this truck.
        calculateLevelFromExp();
        statContainer = new(this);
    }

    /// <summary>One fresh from the shop.</summary>
    public static Truck New(Player owner, TruckTemplate template) =>
        new(owner, template, PersistentState.NEW, TruckLevelTemplates.Instance.GetTemplate(template.start_level)?.exp_required ?? 0, FullIntegrity(template), 0);

    public int level { get; set; }
    public int experience { get; private set; }
    public int integrity { get; private set; }

    /// <summary>Milliseconds since 1970 UTC; 0: not in maintenance.</summary>
    public long maintenanceEndTime { get; private set; }
    public TruckImprovementsStorage improvements { get; set; }

    public int getId() => template.id;
    public Player getOwner() => owner;
    public TruckTemplate getTemplate() => template;
    public DatabaseState getDatabaseState() => databaseState;
    public IStatContainer GetStatContainer()
    {
        // An installation ends without a word.
        if (improvements.getList().Count(i => i.isInstalled()) is var now && now != installed) statContainer.CalculateStats();
        installed = now;
        return statContainer;
    }

    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);
    public void setExperience(int value) { experience = value; databaseState.MarkChanged(); }
    public void setIntegrity(int value) { integrity = value; databaseState.MarkChanged(); }
    public void setMaintenanceEndTime(long time) { maintenanceEndTime = time; databaseState.MarkChanged(); }
    public bool isOnMaintenance() => EmuUtil.CurrentTimeMillis() < maintenanceEndTime;

    /// <summary>
    /// Added in long and capped, so experience near int.MaxValue stops there and doesn't turn
    /// negative.
    /// </summary>
    public void increaseExperience(int value) => ChangeExperience(value, (int)Math.Min((long)experience + value, int.MaxValue));

    /// <summary>
    /// Taking 80 from 50 leaves 0.
    /// </summary>
    public void decreaseExperience(int value) => ChangeExperience(value, value > experience ? 0 : experience - value);

    /// <summary>The client reports what is left. At 0 the truck goes into maintenance.</summary>
    public void consumeIntegrity(int restValue)
    {
        // A report may only lower the value or repeat it; a higher one is logged and dropped.
        if (restValue > integrity)
        {
            Log.Temp($"{owner} trying to increase integrity via consume packet! TruckID: {getId()}");
            return;
        }
        setIntegrity(Math.Max(0, restValue));
        if (restValue > 0) return;
        // The cast drops a fraction of the stat, so 30.9 gives 30 minutes.
        setMaintenanceEndTime(EmuUtil.CurrentTimeMillis() + (int)statContainer.GetStatValue(StatEnum.Maintenance_Time_Minutes) * EmuUtil.Minute);
        EmuPackets.SM_TRUCK_UPDATE(this);
    }

    /// <summary>Ends a maintenance early, for a price while more than one unit of time is left.</summary>
    public void restoreIntegrity()
    {
        var now = EmuUtil.CurrentTimeMillis();
        // Also true for 0, so a truck that is not in maintenance ends here.
        if (maintenanceEndTime < now)
        {
            Log.Temp($"Attempt to restore integrity when no in maintenance! {owner}, truck: {template.id}");
            return;
        }
        // Whole minutes only: 9 minutes 59 seconds count as 9.
        var remaining = (int)((maintenanceEndTime - now) / EmuUtil.Minute);
        var unit = template.maintenance_min_time_unit;
        // With a unit of 10, 25 minutes left are charged as 2 units, and 10 or fewer cost nothing.
        // A refused charge returns before integrity or end time change. The check for 0 prevents a
        // division by zero.
        if (remaining > unit && !EmuServices.Prices.charge(owner, template.maintenance_min_time_unit_price, unit == 0 ? 0 : remaining / unit)) return;
        setIntegrity((int)statContainer.GetStatValue(StatEnum.MAX_Integrity));
        setMaintenanceEndTime(0);
        EmuPackets.SM_TRUCK_UPDATE(this);
    }

    public TruckInfo getProtoInfo() => new()
    {
        TemplateId = template.id,
        Level = level,
        Experience = experience,
        Integrity = integrity,
        MaintenanceEndTime = maintenanceEndTime,
        Improvements = { improvements.getList().Select(i => i.toProtoInfo()) },
    };

    public override string ToString() =>
        $"Truck [template={template.id}, statContainer={statContainer}, level={level}, experience={experience}, improvements={improvements}]";

    /// <summary>
    /// Read from the template's stats because the constructor and New need it before the truck has
    /// a container of its own.
    /// </summary>
    private static int FullIntegrity(TruckTemplate template) => (int)template.GetStatContainer().GetStatValue(StatEnum.MAX_Integrity);

    private void ChangeExperience(int value, int changed)
    {
        if (value == 0) return;
        // Done outside the try, so the new experience stays even when the packet or the level
        // check throws.
        setExperience(changed);
        try
        {
            EmuPackets.SM_TRUCK_CHANGE_EXPERIENCE(this);
            checkForLevelChange();
        }
        catch (Exception e)
        {
            Log.Error("Error while adding experience to truck: {0}, owner: {1}, e: {2}", template.id, owner, e);
        }
    }

    // The truck's own top level is not looked at here: what it had reached, it keeps.
    private void calculateLevelFromExp()
    {
        // The start level is the floor. The rows may come in any order, since only a higher level
        // replaces the one found: with start level 1, level 2 at 100, level 3 at 300 and 250
        // experience, the result is 2. Nobody is notified, unlike in checkForLevelChange.
        level = template.start_level;
        foreach (var row in TruckLevelTemplates.Instance.Templates)
            if (row.exp_required <= experience && row.level > level) level = row.level;
    }

    private void checkForLevelChange()
    {
        try
        {
            // Picks the highest level within reach, whatever the row order. The seed is null, so
            // the first matching row is taken, and null remains when none matches.
            var reached = TruckLevelTemplates.Instance.Templates.Where(r => r.exp_required <= experience).Aggregate((TruckLevelTemplate?)null, (best, r) => best?.level > r.level ? best : r);
            if (reached == null)
            {
                Log.Error("Null level template for truck: " + this);
                return;
            }
            if (reached.level == level || reached.level > template.max_level) return;
            var mediator = InstanceManager<TrucksMediator>.GetInstance();
            // The mediator runs while level still holds the old value and gets the new one through
            // the row. If it throws, the level is not changed.
            if (reached.level > level) mediator.onTruckLevelUp(owner, this, reached);
            else mediator.onTruckLevelDown(owner, this, reached);
            level = reached.level;
            EmuPackets.SM_TRUCK_CHANGE_LEVEL(this);
            // Must follow the assignment of level, so that the stats are calculated for the new
            // one.
            statContainer.CalculateStats();
            // Deliveries ask for the new rank, which the mediator didn't know yet.
            EmuServices.QuestEvents.onEvent(owner);
        }
        catch (Exception e)
        {
            Log.Error($"Error in TrucksService.checkForLevelChange, player:{owner}, truck: {this}.{EmuUtil.WrapError(e)}");
        }
    }
}
