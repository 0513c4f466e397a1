using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Stages;

/// <summary>Every truck, trailer and car by itself. "HAULVANE_MODEL" names the one to show.</summary>
public static class VehicleStages
{
    private static string Named(string otherwise) => Environment.GetEnvironmentVariable("HAULVANE_MODEL") is { Length: > 0 } name ? name : otherwise;

    /// <summary>"truck+part+part" puts styling on it.</summary>
    [Stage("truck-model", At = "0,1.5,0", From = "145,10,13")]
    private static void Truck()
    {
        var names = Named("Finch").Split('+');
        VehicleSamples.Truck(names[0], 2, names[1..]);
    }

    /// <summary>With a trailer behind it; "truck+trailer+skin" names all three.</summary>
    [Stage("trailer-model", At = "0,1.8,-4", From = "145,8,24")]
    private static void Trailer()
    {
        var names = Named("Finch+Curtain").Split('+');
        VehicleSamples.Truck(names[0]);
        VehicleSamples.Trailer(names[1], cargo: 0, skin: names.Length > 2 ? names[2] : "").Transform.LocalPosition = new(0, 0, -1.8f - Trailers.All.First(t => t.Name == names[1]).Kingpin);
    }

    /// <summary>From the driver's seat. "--from 0,4,0.01" looks ahead, other angles look round.</summary>
    [Stage("cabin", At = "-0.55,2.42,1.7", From = "0,4,0.001")]
    private static void Cabin() => VehicleSamples.Cabin(Named("CabEurope"));

    [Stage("cars", At = "0,1,0", From = "150,14,22")]
    private static void CarsSideBySide()
    {
        var x = -9f;
        foreach (var (name, i) in VehicleSamples.CarNames.Select((name, i) => (name, i)))
        {
            VehicleSamples.Car(name, i).Transform.LocalPosition = new(x, 0, i % 2 * 1.5f);
            x += 3;
        }
    }

    [Stage("car-model", At = "0,0.7,0", From = "215,10,7")]
    private static void Car() => VehicleSamples.Car(Named("Saloon"));

    [Stage("trucks", At = "0,1.5,0", From = "150,14,44")]
    private static void AllTrucks()
    {
        foreach (var (name, i) in VehicleSamples.TruckNames.Select((name, i) => (name, i)))
            VehicleSamples.Truck(name).Transform.LocalPosition = new((i % 6 - 2.5f) * 5.2f, 0, i / 6 * -11 + 5);
    }

    /// <summary>Every trailer with every cargo that it can show.</summary>
    [Stage("trailers", At = "0,1.5,0", From = "150,22,62")]
    private static void AllTrailers()
    {
        var i = 0;
        foreach (var name in VehicleSamples.TrailerNames)
            for (var cargo = 0; cargo < (name switch { "Flatbed" => 5, "Tipper" or "LowLoader" => 3, _ => 1 }); cargo++, i++)
                VehicleSamples.Trailer(name, 2, cargo).Transform.LocalPosition = new((i % 5 - 2) * 6.5f, 0, (1 - i / 5) * 17);
    }

    /// <summary>All lamps on, by night.</summary>
    [Stage("truck-lamps", At = "0,1.5,0", From = "215,10,13")]
    private static void Lamps()
    {
        var lights = VehicleSamples.Truck(Named("Finch")).Get<ExteriorController>()!.lights;
        foreach (var group in new[] { lights.headLights, lights.rearLights, lights.gabariteLights, lights.dayLights, lights.stopLights, lights.leftBlinkers }) group.TurnOn();
    }

    /// <summary>What is seen at each graphics quality: Low, Medium, High.</summary>
    [Stage("truck-qualities", At = "0,1.6,0", From = "215,9,20")]
    private static void Qualities()
    {
        for (var grade = 0; grade < 3; grade++) VehicleSamples.Truck(Named("Finch"), grade).Transform.LocalPosition = new((1 - grade) * 4.5f, 0, (grade - 1) * 2);
    }

    /// <summary>Every rim, in front and at the back, at each graphics quality: Low at the bottom.</summary>
    [Stage("rims", At = "0,1.7,0", From = "90,0,6")]
    private static void Rims()
    {
        foreach (var (name, i) in VehicleSamples.WheelNames.Select((name, i) => (name, i)))
            for (var grade = 0; grade < 3; grade++)
                foreach (var isFront in new[] { true, false })
                    VehicleSamples.Wheel(name, grade, isFront).Transform.LocalPosition = new(0, 0.6f + grade * 1.1f, (i - 1) * 2.3f + (isFront ? 0.55f : -0.55f));
    }

    /// <summary>Driving in a circle, with one of its three bodies.</summary>
    [Stage("long-lorry", At = "0,1.5,0", From = "150,14,34", Frames = 200)]
    private static void LongLorry()
    {
        var ground = new SceneObject("Solid ground") { Layer = GameLayers.Road }.Add<BoxCollider>();
        (ground.Size, ground.Center) = (new(2000, 2, 2000), new(0, -1, 0));
        var lorry = TrafficSamples.Make("LorryTrailer");
        lorry.Get<SimpleCarPhysics>()!.InitializeCarModel(new TrafficCarModel { weight = 8000, acceleration = 12000, braking = 9000, max_speed = 18 });
        // Only the nearest level of detail; there is no spawner that would choose.
        foreach (var level in new[] { "LOD1", "LOD2" }) lorry.Child(level)!.SetActive(false);
        lorry.Transform.Position = new Vector3(-12, 0.1f, -14);
        lorry.Add<Circler>();
    }

    private sealed class Circler : Component
    {
        protected override void OnFrame() => Get<SimpleCarPhysics>()!.OnUpdateAi(9, 0.3f, 0);
    }
}
