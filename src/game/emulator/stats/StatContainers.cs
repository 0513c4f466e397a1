using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>Empty until someone sets a value: the player's bonuses come from truck and trailer.</summary>
public sealed class PlayerStatContainer(Player player) : BaseStatContainer(player);

/// <summary>The template's bonuses, those of the best installed upgrade of each part, and what is left of the truck.</summary>
public sealed class TruckStatContainer(Truck truck) : BaseStatContainer(truck)
{
    public override void CalculateStats()
    {
        var owner = (Truck)GetOwner();
        stats.Clear();
        ApplyAdded(owner.getTemplate().truck_stats);
        foreach (var part in owner.improvements.getList().Where(i => i.isInstalled()).GroupBy(i => i.getTemplate().target_detail_id))
            ApplyAdded(part.MaxBy(i => i.getTemplate().level)!.getTemplate().stats?.stat_list ?? []);
        SetStatValue(StatEnum.Integrity, owner.integrity);
    }

    public override string ToString() => string.Join(' ', GetStats().Select(s => $"{s.GetStatEnum()}:{s.GetValue()}"));
}

/// <summary>The bonuses of the trailer's level. A level without a row leaves the stats of the one before.</summary>
public sealed class TrailerStatContainer(Trailer trailer) : BaseStatContainer(trailer)
{
    public override void CalculateStats()
    {
        var owner = (Trailer)GetOwner();
        if (owner.getTemplate().GetLevel(owner.level) is not { } row) return;
        stats.Clear();
        ApplyAdded(row.stats?.stat_list ?? []);
    }
}
