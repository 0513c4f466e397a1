using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Vehicles to look at, as they are packaged.</summary>
public static class VehicleSamples
{
    public static IEnumerable<string> TruckNames => Trucks.All.Select(t => t.Name);
    public static IEnumerable<string> TrailerNames => Trailers.All.Select(t => t.Name);

    public static SceneObject Truck(string name, int grade = 2)
    {
        var plan = Trucks.All.First(t => t.Name == name);
        return OnWheels(TruckLooks.Make(plan, (Grade)grade), plan.Axles, true, (Grade)grade);
    }

    /// <param name="cargo">Its number among the trailer's cargos; none without.</param>
    public static SceneObject Trailer(string name, int grade = 2, int cargo = -1)
    {
        var plan = Trailers.All.First(t => t.Name == name);
        var trailer = OnWheels(TrailerLooks.Make(plan, (Grade)grade), plan.Axles, false, (Grade)grade);
        var cargos = trailer.Child("Cargo")!.Transform.Children;
        if (cargo >= 0 && cargos.Count > 0) cargos[cargo % cargos.Count].Object.SetActive(true);
        return trailer;
    }

    public static IEnumerable<string> CarNames => CarLooks.All.Select(c => c.Name);

    public static SceneObject Car(string name, int color = 3, int grade = 2)
    {
        var rig = new CarRig(CarLooks.All.First(c => c.Name == name));
        for (var i = 0; i < 3; i++)
            foreach (var part in rig.Levels[i]) part.SetActive(i == 2 - grade);
        foreach (var body in rig.Bodies) body.SetValue("_SelectColor", (color % 8 + 0.5f) / 8);
        rig.Root.Get<Body>()!.Kinematic = true;
        return rig.Root;
    }

    /// <summary>As the driver sees it. Answers his eyes.</summary>
    public static Vector3 Cabin(string name)
    {
        var plan = Cabins.All.First(t => t.Name == name);
        CabinLooks.Make(plan, Grade.High);
        return plan.Eye;
    }

    private static SceneObject OnWheels(SceneObject vehicle, float[] axles, bool steers, Grade grade)
    {
        foreach (var body in vehicle.AllInChildren<Body>(true)) body.Kinematic = true;
        for (var i = 0; i < axles.Length; i++)
            foreach (var side in new[] { -1, 1 })
            {
                var wheel = WheelLooks.Make("Wheel", Disk.Steel, steers && i == 0, grade);
                wheel.Transform.SetParent(vehicle.Transform, false);
                wheel.Transform.LocalPosition = new(side * VehicleRig.HalfTrack, VehicleRig.WheelRadius, axles[i]);
                if (side > 0) wheel.Transform.LocalScale = new(-1, 1, 1);
            }
        return vehicle;
    }
}
