/*
 * Places bare cars at chosen distances and checks which detail parts, ground lights and engine
 * sounds are active. The constructor clears the services first and then makes the tagged camera,
 * so each test starts with one eye of its own. The detail test calls its group directly. The light
 * and sound tests package just the items they need, add components to cars and step the loop for a
 * while before they look.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>What one sees and hears of the traffic: details by distance, light on the road by night, engines nearby.</summary>
public sealed class TrafficLooksTests : IDisposable
{
    private readonly Camera camera;

    public TrafficLooksTests()
    {
        Services.ResetAll();
        camera = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
    }

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void A_car_shows_one_level_of_detail_and_none_from_too_far()
    {
        SettingsData.Quality.Value = SettingsData.Qualities.High;
        var car = new SceneObject("Car");
        SceneObject[] parts = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"LOD{i}", car.Transform))];
        // The i-th level gets the limit 50 * (i + 1): Low shows LOD1 up to 50 m and LOD2 up to
        // 100, High shows LOD0, LOD1 and LOD2 up to 50, 100 and 150.
        TrafficLodGroupSettings Settings(SettingsData.Qualities quality, params int[] levels) =>
            new() { Quality = quality, Lods = [.. levels.Select((level, i) => new TrafficLod { Distance = 50 * (i + 1), Childs = [parts[level]] })] };
        var group = new TrafficLodGroup { LOD = [Settings(SettingsData.Qualities.Low, 1, 2), Settings(SettingsData.Qualities.High, 0, 1, 2)] };
        car.Add(group);
        group.SetCamera(camera);
        group.HideAll();
        string Shown(float metres)
        {
            // With the camera 30 m up, 50 m along the ground is about 58 m in a straight line, and
            // LOD0 is still expected there.
            camera.Transform.Position = new Vector3(0, 30, metres);
            group.ComputeLodLevel();
            return string.Join(' ', parts.Where(p => p.ActiveSelf).Select(p => p.Name));
        }

        group.SetQuality();
        Assert.Equal(["LOD0", "LOD0", "LOD1", "LOD2", "", "LOD1"], new[] { 10f, 50, 60, 140, 160, 70 }.Select(Shown));
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
        group.SetQuality();
        Assert.Equal(["LOD1", "LOD2", ""], new[] { 10f, 60, 120 }.Select(Shown));
    }

    [Fact]
    public void Only_the_nearest_cars_light_the_road()
    {
        Folders.Packaged = SmallPackage.Make(VehicleItems.All.Where(item => item.Path == "TrafficGroundLight"));
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
        var lights = new[] { 40f, 20, 95, 30 }.Select(metres =>
        {
            var car = new SceneObject("Car");
            car.Transform.Position = new Vector3(0, 0, metres);
            var light = car.Add<TrafficGroundLight>();
            light.Initialize(new Bounds(new Vector3(0, 0.7f, 0), new Vector3(0.9f, 0.7f, 2)));
            return light;
        }).ToArray();
        // Ten frames leave time for the choice. At Low two lights burn, here those at 20 and 30 m.
        for (var i = 0; i < 10; i++) Loop.Step();
        Assert.Equal([false, true, false, true], lights.Select(l => l.IsOn));
        Objects.Destroy(lights[1].Object);
        for (var i = 0; i < 10; i++) Loop.Step();
        // With the car at 20 m gone its place is free, and the one at 40 m moves up beside the one
        // at 30.
        Assert.Equal([true, true], new[] { lights[0].IsOn, lights[3].IsOn });
    }

    [Fact]
    public void Engines_are_heard_from_near_and_each_horn_for_itself()
    {
        Folders.Packaged = SmallPackage.Make(SoundItems.All.Where(item => item.Path == "Sounds/Traffic"));
        Audio.Pretend();
        AudioAutobotSoundController.Initialize();
        var cars = new[] { 20f, 120 }.Select(metres =>
        {
            var car = new SceneObject("Car");
            car.Transform.Position = new Vector3(0, 0, metres);
            return (AudioAutobotSound)car.Add(new AudioAutobotSound { _AutobotEngine = "EngineCar", _AutobotHorn = "HornCar" });
        }).ToArray();
        void Wait(float seconds) { for (var t = 0f; t < seconds; t += 1f / 30) Loop.Step(); }

        // About 36 frames. The car at 120 m stays silent until it is moved to 50.
        Wait(1.2f);
        Assert.Equal(["EngineCar"], Audio.Playing);
        cars[1].Transform.Position = new Vector3(0, 0, 50);
        Wait(1.2f);
        cars[0].PlayHorn();
        cars[1].PlayHorn();
        // Two equal horn names show that one horn doesn't replace the other. Sorting keeps the
        // order of starting out of the comparison.
        Assert.Equal(["EngineCar", "EngineCar", "HornCar", "HornCar"], Audio.Playing.Order());
        foreach (var car in cars) Objects.Destroy(car.Object);
        Wait(1.2f);
        Assert.Empty(Audio.Playing);
    }
}
