/*
 * Turns the sites, towns and places of the world plans into table rows. Each public method answers
 * with a query over all worlds that runs when it is enumerated, and most positions pass through
 * At, which sets a site's point on the ground, takes the height from its place and rounds. Rows
 * are anonymous objects, so the property names are the column names and have to keep their
 * spelling. Rows refer to each other by world, zone and site ids, which come straight from the
 * plans.
 */
using System.Numerics;
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>The tables of everything that has a place on the ground, taken from the plans of the worlds.</summary>
internal sealed class PointTables(IReadOnlyList<WorldPlan> worlds, QuestPlan quests, JsonArray trailerSkins)
{
    // In a yard the truck stops in the middle, the trailer behind it. The marker lies there too: whoever is put into a yard can take its work at once.
    private const float TrailerBehind = 10, YardAisle = 14;
    private const int RescueRadius = 8;

    /// <summary>Whoever is new to a world stands in the yard of its first delivery.</summary>
    public IEnumerable<object> Worlds() =>
        from world in worlds
        let yard = world.Sites.First(site => site.Kind == SiteKind.Yard && site.Id == quests.Deliveries.First(quest => quest.World == world.Id).From)
        let start = At(world, yard, 0, YardAisle)
        let home = At(world, world.Sites.First(site => site.Kind == SiteKind.Garage))
        select new
        {
            // The order in the plans decides here: the first delivery of the world names the yard,
            // and the first garage among its sites is home. A world without a delivery or a garage
            // makes First throw. The start uses the same offsets as the truck in Yards, so it
            // falls exactly on that yard's marker.
            id = world.Id,
            title = world.Name,
            start_x = start.X,
            start_y = start.Y,
            start_z = start.Z,
            start_direction = world.Heading(yard),
            garage_x = home.X,
            garage_y = home.Y,
            garage_z = home.Z,
            evacuator_price = Soft(world.Prices.Evacuator),
            patch_unlock_conditions = Array.Empty<object>(),
            show_in_shop = world.Id < 4,
            dlc_ids = Array.Empty<int>(),
        };

    public IEnumerable<object> Zones()
    {
        // StreetLength plus 60 is counted twice, once for each direction from the town's point: a
        // StreetLength of 200 would give a side of 520.
        const float reach = 2 * (WorldPlan.StreetLength + 60), tall = 160;
        return from world in worlds
               from town in world.Towns
               let yard = world.Sites.First(site => site.Kind == SiteKind.Yard && site.Place == town.Name)
               let truck = At(world, yard, 0, YardAisle)
               select new
               {
                   // A town needs a yard, or First above throws; with several, the first in the
                   // plan gives the truck's place. The zone number is also what Distances, Yards
                   // and the text keys refer to.
                   id = town.Zone,
                   title = $"zone.{town.Zone}",
                   patch_id = world.Id,
                   truck_x = truck.X,
                   truck_y = truck.Y,
                   truck_z = truck.Z,
                   truck_direction = world.Heading(yard),
                   zone_coords = new[]
                   {
                       new { x = town.X, y = town.Height, z = town.Z, rotation = 0, length = reach, width = tall, heigth = reach },
                   },
               };
    }

    /// <summary>
    /// Both directions get a row, and towns of different worlds are not paired: three towns in a
    /// world give six rows.
    /// </summary>
    public IEnumerable<object> Distances() =>
        from world in worlds
        from @from in world.Towns
        from to in world.Towns
        where @from != to
        select new
        {
            from_zone = @from.Zone,
            to_zone = to.Zone,
            patch_id = world.Id,
            distance = world.Distance(@from.Name, to.Name),
        };

    public IEnumerable<object> MapMarkers() =>
        from world in worlds
        from place in world.Places
        where place.Zone > 0 || place.Label != null
        select new
        {
            // The index counts all places of the world, also those left out above, so changing the
            // filter leaves ids alone while reordering the places shifts them. The third place of
            // world 2 gets 203. Ids stay apart up to 100 places a world; the 101st of world 2
            // would be 301, the first of world 3. Places with only a label get no icon and don't
            // show at the smallest scale.
            id = world.Id * 100 + world.Places.ToList().IndexOf(place) + 1,
            patch_id = world.Id,
            icon = place.Zone > 0 ? "town" : "",
            text = place.Text,
            x = place.X,
            y = place.Height,
            z = place.Z,
            min_scale_visible = place.Zone > 0,
            medium_scale_visible = true,
            max_scale_visible = true,
            type = 1,
        };

    public IEnumerable<object> Yards() =>
        from world in worlds
        from site in world.Sites
        where site.Kind == SiteKind.Yard
        let truck = At(world, site, 0, YardAisle)
        let trailer = At(world, site, -TrailerBehind, YardAisle)
        select new
        {
            // The site's id makes the text keys too: yard 12 is called "point.12". The marker and
            // the truck share one position, and the trailer stands 10 metres behind on the same
            // line. The skins at the end are gathered from the rounds that start at this yard,
            // with each trailer counted once.
            id = site.Id,
            title = $"point.{site.Id}",
            marker_title = $"point.{site.Id}",
            marker_text = Town(world, site),
            patch_id = world.Id,
            x = truck.X,
            y = truck.Y,
            z = truck.Z,
            Ry = world.Heading(site),
            truck_x = truck.X,
            truck_y = truck.Y,
            truck_z = truck.Z,
            truck_direction = world.Heading(site),
            is_enabled = true,
            name = site.Name,
            localized_name = $"point.{site.Id}",
            marker_radius = 4,
            is_marker_visible = true,
            trailer_x = trailer.X,
            trailer_y = trailer.Y,
            trailer_z = trailer.Z,
            trailer_direction = world.Heading(site),
            zone_id = world.PlaceOf(site.Place).Zone,
            waypoint_type = "MAIN",
            waypoint_trailer_random_skins = SkinsAt(site.Id),
        };

    public IEnumerable<object> Garages()
    {
        // The camera's distance is taken off the gate's: 14 - 25 = -11, which puts it 11 metres
        // before the edge, on the road side, while marker and truck stand behind it.
        const float gate = 14, cameraBefore = 25, cameraUp = 8, cameraDown = 14;
        // Along the front: a trailer has room behind the truck, and the camera too.
        const float truckAhead = 0, truckBehindEdge = 13;
        return from world in worlds
               from site in world.Sites
               where site.Kind == SiteKind.Garage
               let point = At(world, site, 0, gate)
               let truck = At(world, site, truckAhead, truckBehindEdge)
               let camera = At(world, site, 0, gate - cameraBefore)
               let towardsRoad = WorldPlan.Turn(world.Heading(site) - 90)
               select new
               {
                   // A PlayerLevel of 0 marks a start garage and leaves the list of restrictions
                   // empty; any other level becomes a condition for buying. The marker is turned a
                   // quarter from the site's heading, towards the road, and the camera looks the
                   // opposite way, at the garage.
                   id = site.Id,
                   title = $"garage.{site.Id}",
                   marker_title = $"garage.{site.Id}",
                   marker_text = "garage.own",
                   patch_id = world.Id,
                   x = point.X,
                   y = point.Y,
                   z = point.Z,
                   Ry = towardsRoad,
                   truck_x = truck.X,
                   truck_y = truck.Y,
                   truck_z = truck.Z,
                   truck_direction = world.Heading(site),
                   is_enabled = true,
                   price = Soft(site.Price),
                   is_start_garage = site.PlayerLevel == 0,
                   garage_buy_restrictions = site.PlayerLevel == 0 ? []
                       : new[] { new { condition = Shorthand.Condition($"player level {site.PlayerLevel}") } },
                   garage_visibility_restrictions = Array.Empty<object>(),
                   signID = site.Id,
                   camera_x = camera.X,
                   camera_y = Round(point.Y + cameraUp),
                   camera_z = camera.Z,
                   camera_direction_x = cameraDown,
                   camera_direction_y = WorldPlan.Turn(towardsRoad + 180),
                   camera_direction_z = 0,
               };
    }

    public IEnumerable<object> LicenceOffices() =>
        from world in worlds
        from site in world.Sites
        where site.Kind == SiteKind.Licences
        let point = At(world, site)
        select new
        {
            // The truck columns stay at 0 here, as for stations and rescue points: unlike yards
            // and garages, these rows carry no place for a truck.
            id = site.Id,
            title = $"point.licence.{site.Id}",
            marker_title = $"point.licence.{site.Id}",
            marker_text = Town(world, site),
            patch_id = world.Id,
            x = point.X,
            y = point.Y,
            z = point.Z,
            Ry = world.Heading(site),
            truck_x = 0,
            truck_y = 0,
            truck_z = 0,
            truck_direction = 0,
            is_enabled = true,
        };

    /// <summary>
    /// Fuel, cafes and workshops share one table, sorted by id across all worlds and not world by
    /// world.
    /// </summary>
    public IEnumerable<object> Stations() =>
        from world in worlds
        from site in world.Sites
        where site.Kind is SiteKind.Fuel or SiteKind.Cafe or SiteKind.Workshop
        orderby site.Id
        let point = At(world, site)
        let offer = site.Kind switch
        {
            // The last arm stands for the workshop only because the filter above lets three kinds
            // through. A further kind let in there would get the workshop's offer without any
            // error.
            SiteKind.Fuel => (Resource: 1, Good: 15, Text: "fuel", Price: world.Prices.Fuel),
            SiteKind.Cafe => (Resource: 2, Good: 14, Text: "cafe", Price: world.Prices.Cafe),
            _ => (Resource: 3, Good: 13, Text: "workshop", Price: world.Prices.Workshop),
        }
        select new
        {
            // The offer's text picks the shared keys: a fuel station gets "station.fuel.full" and
            // "station.fuel.offer", while only the title has a key of its own. The soft price
            // comes from the world's plan; the hard price is 2 everywhere.
            id = site.Id,
            title = $"station.{site.Id}",
            marker_title = $"station.{site.Id}",
            marker_text = $"station.{offer.Text}.text",
            patch_id = world.Id,
            x = point.X,
            y = point.Y,
            z = point.Z,
            Ry = world.Heading(site),
            truck_x = 0,
            truck_y = 0,
            truck_z = 0,
            truck_direction = 0,
            is_enabled = true,
            show_on_map = true,
            resource_full_text = $"station.{offer.Text}.full",
            resource_not_full_text = $"station.{offer.Text}.offer",
            resource_id = offer.Resource,
            enter_waypoint_text = $"station.{offer.Text}.enter",
            goods = new[] { offer.Good },
            price = Soft(offer.Price),
            price_count = 100,
            price2 = new { price_hard = new { amount = 2 } },
            price2_count = 200,
        };

    public IEnumerable<object> RescuePoints() =>
        from world in worlds
        from site in world.Sites
        where site.Kind == SiteKind.Rescue
        let point = At(world, site)
        select new
        {
            // All rescue points share the same texts, so a new one needs no new keys.
            id = site.Id,
            title = "station.rescue",
            marker_title = "station.rescue",
            marker_text = "station.rescue.text",
            patch_id = world.Id,
            x = point.X,
            y = point.Y,
            z = point.Z,
            Ry = world.Heading(site),
            truck_x = 0,
            truck_y = 0,
            truck_z = 0,
            truck_direction = 0,
            is_enabled = true,
            radius = RescueRadius,
        };

    /// <summary>A truck that comes through customs arrives in the lane that leads into the world.</summary>
    public IEnumerable<object> Customs()
    {
        // Posts of all worlds are gathered first, because a post's partner is looked up by
        // LinkedId among all of them. An id that belongs to no customs site makes First throw.
        var all = worlds.SelectMany(world => world.Sites.Where(site => site.Kind == SiteKind.Customs), (world, site) => (world, site));
        return from post in all
               orderby post.site.Id
               let point = At(post.world, post.site)
               let other = all.First(end => end.site.Id == post.site.LinkedId).world
               let arrival = post.world.Lane(post.site.Place, post.site.Street, post.site.Along + 4)
               select new
               {
                   // The marker names the world on the other side. The arrival point is flat, so
                   // its Y is the z on the ground and the height comes from the site; the truck
                   // faces opposite to the site's heading.
                   id = post.site.Id,
                   title = "point.customs",
                   marker_title = "point.customs",
                   marker_text = $"patches.{other.Name}",
                   patch_id = post.world.Id,
                   x = point.X,
                   y = point.Y,
                   z = point.Z,
                   Ry = post.world.Heading(post.site),
                   truck_x = Round(arrival.X),
                   truck_y = Height(post.world, post.site),
                   truck_z = Round(arrival.Y),
                   truck_direction = WorldPlan.Turn(post.world.Heading(post.site) + 180),
                   is_enabled = true,
                   linked_custom_id = post.site.LinkedId,
               };
    }

    /// <summary>Any paint may come for the trailers of the rounds that start here.</summary>
    private IEnumerable<object> SkinsAt(int yard) =>
        from trailer in quests.Rounds.Where(round => round.From == yard).Select(round => round.Trailer).Distinct()
        from skin in trailerSkins
        where skin!["trailer_id"]!.GetValue<int>() == trailer
        select new { weight = 10, trailer_skin_id = skin!["id"]!.GetValue<int>() };

    /// <summary>
    /// ahead runs along the front, with negative values to the rear; behindEdge leads away from the
    /// street, with negative values towards it. The plan's point is flat: its Y becomes Z here, and
    /// the height is filled in between.
    /// </summary>
    private static Vector3 At(WorldPlan world, Site site, float ahead = 0, float behindEdge = 4)
    {
        var point = world.Point(site, ahead, behindEdge);
        return new(Round(point.X), Height(world, site), Round(point.Y));
    }

    /// <summary>The streets are level as far as their yards and stations stand.</summary>
    private static float Height(WorldPlan world, Site site) => Round(world.PlaceOf(site.Place).Height);

    /// <summary>
    /// A place without a zone of its own falls back to the name of its world; a town with zone 7
    /// gives "zone.7".
    /// </summary>
    private static string Town(WorldPlan world, Site site) =>
        world.PlaceOf(site.Place) is { Zone: > 0 } town ? $"zone.{town.Zone}" : $"patches.{world.Name}";

    private static object Soft(int amount) => new { price_soft = new { amount } };

    /// <summary>
    /// Two decimals keep positions to the centimetre. Sums of rounded values need it again, as the
    /// garage camera's height does, since adding floats can bring back stray digits.
    /// </summary>
    private static float Round(float metres) => MathF.Round(metres, 2);
}
