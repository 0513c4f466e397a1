/*
 * Sets a truck and trailer on a road of a full world and frames them with a fixed camera. Haul and
 * Card first run the stage that builds the world, then ask Nearest for a road and a distance along
 * it, place the vehicles with Put, and take the camera over from OrbitCamera. Haul adds traffic
 * and looks from behind, while Card looks back at the truck from ahead.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages;

/// <summary>The picture of the game: a truck with its trailer on the road nearest to --at, among cars.</summary>
public static class HaulStage
{
    [Stage("haul", At = "1500,2,1076", Ground = false, Frames = 40)]
    private static void Haul()
    {
        // The search starts from where the camera stands, which is the --from distance away from
        // --at. It is read before the world's stage runs, so nothing that stage does to the camera
        // can shift it.
        var at = Camera.Main!.Transform.Position;
        StageList.All.First(s => s.Stage.Name == "switzerland").Build();
        var content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));
        var world = World.Of(content, WorldPlan.LoadAll(content).First(plan => plan.Name == "Switzerland"));
        var (line, along) = Nearest(world, new(at.X, at.Z));

        var truck = VehicleSamples.Truck("Finch");
        Put(truck, line.At(along), 1);
        var trailer = VehicleSamples.Trailer("Curtain");
        Put(trailer, line.At(along - 7.1f), 1);
        var cars = VehicleSamples.CarNames.ToArray();
        for (var i = 0; i < 14; i++)
        {
            // The first cars stand 26, 54, 82 and 95 ahead of the truck, so the gaps are uneven.
            // Every third car, beginning with the second, drives the truck's way.
            var ahead = along + 26 + i * 23 + i % 3 * 5;
            if (ahead < line.Length - 30) Put(VehicleSamples.Car(cars[i % cars.Length], i), line.At(ahead), i % 3 == 1 ? 1 : -1);
        }

        var eye = Camera.Main!;
        // OrbitCamera sets the camera's place again in every frame, so it has to go before the
        // fixed view can hold.
        Objects.DestroyNow(eye.Get<OrbitCamera>());
        eye.Transform.Position = trailer.Transform.ToWorldPoint(new(-3.6f, 5.2f, -17));
        eye.Transform.LookAt(truck.Transform.ToWorldPoint(new(0.4f, 2.2f, 4)));
    }

    /// <summary>For the card of a world: a truck comes towards us, with the country behind it.</summary>
    [Stage("card-switzerland", At = "3740,2,2700", Ground = false, Frames = 40)]
    private static void Switzerland() => Card("Switzerland", "Finch", "Curtain", 1);

    [Stage("card-france", At = "1650,2,2840", Ground = false, Frames = 40)]
    private static void France() => Card("France", "Merle", "Curtain", -1);

    [Stage("card-arizona", At = "4560,2,3100", Ground = false, Frames = 40)]
    private static void Arizona() => Card("Arizona", "Mesa", "Tanker", -1);

    private static void Card(string name, string truckName, string trailerName, int way)
    {
        var at = Camera.Main!.Transform.Position;
        StageList.All.First(s => s.Stage.Name == name.ToLowerInvariant()).Build();
        var world = World.Of(WorldStages.ContentFolder, WorldPlan.LoadAll(WorldStages.ContentFolder).First(plan => plan.Name == name));
        SceneObject truck = VehicleSamples.Truck(truckName), trailer = VehicleSamples.Trailer(trailerName);
        var eye = Camera.Main!.Transform;
        Objects.DestroyNow(eye.Object.Get<OrbitCamera>());
        var (line, along) = Nearest(world, new(at.X, at.Z));
        Put(truck, line.At(along), way);
        // Multiplying by way keeps the trailer behind the truck: facing back along the line, it
        // stands at along + 7.1.
        Put(trailer, line.At(along - 7.1f * way), way);
        eye.Position = truck.Transform.ToWorldPoint(new(-4.6f, 3.2f, 17));
        eye.LookAt(truck.Transform.ToWorldPoint(new(-3.2f, 3.6f, 0)));
    }

    /// <param name="way">1: along the road, in its right lane; -1: towards us, in the other.</param>
    private static void Put(SceneObject vehicle, RoadSpot spot, int way) => vehicle.Transform.Pose =
        new Pose(spot.Beside(way * spot.HalfWidth * 0.46f), Turn.Look(new Vector3(spot.Forward.X, 0, spot.Forward.Y) * way, Vector3.UnitY));

    private static (RoadLine Line, float Along) Nearest(World world, Vector2 p)
    {
        // Samples each road every 10 units, leaving out 30 at the start and 60 at the end so that
        // a trailer still fits. A road of 90 or less is never sampled; if none qualifies, the
        // start of the first road is returned.
        var best = (Line: world.Roads.Lines[0], Along: 0f, Away: float.MaxValue);
        foreach (var line in world.Roads.Lines)
            for (var along = 30f; along < line.Length - 60; along += 10)
            {
                var middle = line.At(along).Middle;
                var away = Vector2.Distance(new(middle.X, middle.Z), p);
                if (away < best.Away) best = (line, along, away);
            }
        return (best.Line, best.Along);
    }
}
