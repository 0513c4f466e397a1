/*
 * Puts trigger volumes into a cell, with an AudioEnvironment on them that names a sound bank. Make
 * picks the banks by country, then asks isHere which towns, yards and lake circles belong to this
 * cell. A cell well away from towns and lakes can get one more volume, as wide as itself. Volume
 * builds the object, round or square, in the cell's own coordinates.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content;

/// <summary>Places that sound like what they are: towns, harbours, shores, woods.</summary>
internal sealed class Ambience(World world, SceneObject cell, Vector3 corner, Func<Vector3, bool> isHere)
{
    private const float Tall = 500, FromShore = 80;

    public void Make()
    {
        // Where a country has no sound for one of the three, the empty name makes Volume return
        // before it creates anything.
        var (shore, land, town) = world.Land.Country switch
        {
            Country.Farmland => ("AmbienceHarbour", "AmbienceFields", "AmbienceTown"),
            Country.Desert => ("", "AmbienceDesertWind", ""),
            Country.Quay => ("AmbienceQuay", "", ""),
            _ => ("AmbienceLake", "AmbienceForest", "AmbienceTown"),
        };
        foreach (var place in world.Plan.Towns)
            if (isHere(new(place.X, 0, place.Z))) Volume(town, place.Centre, 200);
        foreach (var (site, lot) in world.Lots)
            if (site.Kind == SiteKind.Yard && world.Land.Sounds.TryGetValue(site.Id, out var work) && isHere(new(lot.Middle.X, 0, lot.Middle.Y))) Volume(work, lot.Middle, 60);
        // A circle holds x, z and radius; one of radius 50 gets a sphere of 130.
        foreach (var circle in world.Land.Lakes.SelectMany(lake => lake.Circles))
            if (isHere(new(circle[0], 0, circle[1]))) Volume(shore, new(circle[0], circle[1]), circle[2] + FromShore, isRound: true);

        const float half = Terrain.CellSize / 2;
        var middle = new Vector2(corner.X + half, corner.Z + half);
        // An alpine cell also needs wood at five or more of eight points that lie 90 around its
        // middle.
        if (world.Landscape.Town(middle) > 420 && world.Relief.LakeDistance(middle, out _) > 180 && IsOpenOrWooded(middle)) Volume(land, middle, half);
    }

    /// <summary>Only an alpine wood differs from the land around it.</summary>
    private bool IsOpenOrWooded(Vector2 middle) =>
        world.Land.Country != Country.Alpine || Enumerable.Range(0, 8).Count(i => world.Landscape.Wood(middle + WorldPlan.Forward(i * 45) * 90) > 0.5f) > 4;

    private void Volume(string bank, Vector2 middle, float half, bool isRound = false)
    {
        if (bank == "") return;
        var o = new SceneObject(bank, cell.Transform) { Layer = GameLayers.Trigger };
        o.Transform.LocalPosition = new Vector3(middle.X, 0, middle.Y) - corner;
        // The box is raised by 500 / 2 - 50 = 200, so it reaches from -50 to 450.
        if (isRound) o.Add(new SphereCollider { IsTrigger = true, Radius = half });
        else o.Add(new BoxCollider { IsTrigger = true, Center = new(0, Tall / 2 - 50, 0), Size = new(half * 2, Tall, half * 2) });
        o.Add<AudioEnvironment>().SoundBank = bank;
    }
}
