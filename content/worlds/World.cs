/*
 * Turns the plans of one world into the roads, ground, plants and buildings from which its cells
 * and maps are made. Of hands out one shared instance for a folder and world name, built when its
 * value is first asked for. The constructor works out most of the world in a fixed order, since
 * later steps read what earlier ones have set. Plants and terrain nets follow on demand and are
 * kept in caches that several threads may ask. The Make methods pass the finished world to a
 * maker.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>A world worked out from its plans: everything its cells, maps and road graphs are made from.</summary>
public sealed class World
{
    private static readonly Dictionary<string, Lazy<World>> known = [];

    private readonly Dictionary<RoadLine, (float, float, bool?, RoadSide)[]> sideChanges;

    private readonly Dictionary<RoadLine, List<RoadSection>> sections;

    private readonly Dictionary<Detail, TerrainNet> nets = [];
    /// <summary>
    /// GetOrAdd may run its factory twice when two threads ask for the same cell, but just one Lazy
    /// is stored and returned, so a cell is planted once.
    /// </summary>
    private readonly System.Collections.Concurrent.ConcurrentDictionary<(int X, int Z), Lazy<IReadOnlyList<Planted>>> plants = new();

    /// <summary>
    /// The order matters. Steps that are given this world itself, such as RockTower.Of, LaneNet and
    /// Settlement, can read the properties set above them, while those set below are still null.
    /// The terrain needs the lots, squares and streams.
    /// </summary>
    private World(WorldPlan plan, LandPlan land)
    {
        (Plan, Land) = (plan, land);
        Roads = new RoadNetwork(plan, land);
        Relief = new Relief(plan, land, Roads);
        Streams = [.. land.Rivers.Select(river => Watercourse.Dig(river, Relief.Natural))];
        Lots = plan.Sites.ToDictionary(site => site, site => Content.Lots.Of(plan, site));
        Squares = [.. Square.Of(Roads, [.. Lots.Values])];
        Terrain = new Terrain(plan, Relief, Roads, [.. Lots.Values, .. Squares.Select(square => square.Ground)], Streams);
        Landscape = new Landscape(plan, land, Terrain, Relief);
        Towers = [.. RockTower.Of(this)];
        Paint = new GroundPaint(land, Terrain, Relief, Landscape);
        Pictures = new GroundPictures(Paint, Relief);
        Bridges = [.. Bridge.Find(Roads, Streams)];
        Lanes = new LaneNet(this).Lanes;
        Piers = [.. Pier.Find(this)];
        sideChanges = Roads.Lines.ToDictionary(line => line, line => RoadSections.FindChanges(this, line).ToArray());
        var settlement = new Settlement(this);
        (Buildings, Cars) = (settlement.Buildings, settlement.Cars);
        PowerPoles = [.. Roads.Lines.SelectMany(line => Content.PowerPoles.Along(this, line))];
        sections = Roads.Lines.ToDictionary(line => line, line => RoadSections.Of(this, line));
    }

    public WorldPlan Plan { get; }
    public LandPlan Land { get; }
    internal CountryStyle Style => CountryStyle.Of(Land.Country);
    public RoadNetwork Roads { get; }
    public Relief Relief { get; }
    public IReadOnlyList<Watercourse> Streams { get; }
    public IReadOnlyDictionary<Site, LevelGround> Lots { get; }
    public Terrain Terrain { get; }
    public Landscape Landscape { get; }
    public GroundPaint Paint { get; }
    internal GroundPictures Pictures { get; }
    internal IReadOnlyList<Square> Squares { get; }
    public IReadOnlyList<Building> Buildings { get; }
    internal IReadOnlyList<(Vector3 Place, float Heading)> Cars { get; }
    internal IReadOnlyList<Bridge> Bridges { get; }
    internal IReadOnlyList<Lane> Lanes { get; }
    internal IReadOnlyList<(Vector3 Foot, Vector3? Next, Vector2 Side)> PowerPoles { get; }
    internal IReadOnlyList<Pier> Piers { get; }
    internal IReadOnlyList<RockTower> Towers { get; }

    /// <summary>What grows in a cell; the same for all qualities.</summary>
    internal IReadOnlyList<Planted> Plants(int x, int z) => plants.GetOrAdd((x, z), cell => new(() => Planting.Of(this, cell.X, cell.Z))).Value;

    internal TerrainNet Net(Detail detail)
    {
        // The lock is held while a net is made, so a second caller waits for it instead of making
        // the same one again.
        lock (nets)
            return nets.TryGetValue(detail, out var net) ? net : nets[detail] = new TerrainNet(Terrain, detail.GroundError, detail.GroundError * 8);
    }

    internal List<RoadSection> Sections(RoadLine line) => sections[line];

    internal IReadOnlyList<(float Start, float End, bool? Right, RoadSide Side)> SideChanges(RoadLine line) => sideChanges[line];

    /// <summary>Worked out once for each folder and world, whoever asks first.</summary>
    public static World Of(string contentFolder, WorldPlan plan)
    {
        // The lock covers the look-up and not the building, so one world being worked out does not
        // hold up another. Callers for the same world wait at Value. A Lazy also keeps the
        // exception of a failed build and throws it again.
        Lazy<World> world;
        lock (known)
            if (!known.TryGetValue(contentFolder + "|" + plan.Name, out world!))
                known[contentFolder + "|" + plan.Name] = world = new(() => new World(plan, LandPlan.Load(contentFolder, plan.Name)));
        return world.Value;
    }

    /// <summary>The cells of which some part lies within reach.</summary>
    public IEnumerable<(int X, int Z)> CellsAround(Vector2 p, float reach)
    {
        for (var z = 0; z < Terrain.Cells; z++)
            for (var x = 0; x < Terrain.Cells; x++)
            {
                // Clamp gives the point of the cell's square nearest to p, or p itself inside it,
                // at distance 0. A cell exactly at reach still counts.
                var corner = new Vector2(Terrain.Origin) + new Vector2(x, z) * Terrain.CellSize;
                if (Vector2.Distance(p, Vector2.Clamp(p, corner, corner + new Vector2(Terrain.CellSize))) <= reach) yield return (x, z);
            }
    }

    /// <param name="quality">"Low", "Medium" or "High".</param>
    public SceneObject MakeCell(int x, int z, string quality) => new CellMaker(this, x, z, Detail.All.First(detail => detail.Name == quality)).Make();

    public SceneObject MakeMiniMap() => new MiniMapMaker(this).Make();

    public SceneObject MakeMap() => new MapModelMaker(this).Make();

    public SceneObject MakeHorizon() => new HorizonMaker(this).Make();

    /// <summary>Of what one stands on: a road or a yard where there is one, else the land.</summary>
    public float GroundHeight(Vector2 p)
    {
        // The first match wins: lots, then crossings, then roads. A lot includes its edge,
        // crossings and roads do not.
        foreach (var lot in Lots.Values)
            if (lot.Distance(p) <= 0) return lot.Height;
        foreach (var crossing in Roads.Crossings)
            if (Vector2.Distance(p, crossing.Place.Centre) < crossing.Throat) return crossing.Place.Height;
        // The second pattern holds for any value and just names the spot, whose half width then
        // decides. The land counts when no road is found or p lies beside it.
        return Roads.Nearest(p, 12) is { } near && near.Line.At(near.Along) is var spot && near.Distance < spot.HalfWidth ? spot.Middle.Y : Terrain.Height(p);
    }
}
