/*
 * Represents a trailer owned by a player: a template row, a level that stays at 1 or above, and a
 * stat container for its bonuses. Player.getStatValue adds the bonuses of the active trailer to
 * those of the player and truck.
 */
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

public sealed class Trailer : IStatOwner, TemplateOwner<TrailerTemplate>
{
    private readonly Player owner;
    private readonly TrailerTemplate trailerTemplate;
    private readonly DatabaseState databaseState;
    private readonly TrailerStatContainer statContainer;

    public Trailer(Player owner, TrailerTemplate template, PersistentState persistentState, int level)
    {
        (this.owner, trailerTemplate, databaseState) = (owner, template, new(persistentState));
        // A stored level of 0 or less becomes 1, and the state is not marked for it. The level is
        // set before the stat container is built, because the container is handed this trailer.
        this.level = Math.Max(1, level);
        statContainer = new(this);
    }

    /// <summary>One fresh from the shop.</summary>
    public static Trailer New(Player owner, TrailerTemplate template) => new(owner, template, PersistentState.NEW, template.GetMinLevel());

    public int level { get; private set; }

    public int getId() => trailerTemplate.id;
    public Player getOwner() => owner;
    public TrailerTemplate getTemplate() => trailerTemplate;
    public DatabaseState getDatabaseState() => databaseState;
    public IStatContainer GetStatContainer() => statContainer;
    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);

    public void setLevel(int newLevel)
    {
        level = CapUtil.getCappedValue(newLevel, 1, int.MaxValue);
        databaseState.MarkChanged();
    }

    /// <summary>A truck can't use more of a trailer than its own level.</summary>
    public int getCappedLevel(int activeTruckLevel) => CapUtil.getCappedValue(level, 1, activeTruckLevel);

    public TrailerInfo getProtoInfo() => new() { TrailerId = trailerTemplate.id, TrailerLevel = level };
}
