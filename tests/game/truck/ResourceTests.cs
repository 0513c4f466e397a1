/*
 * Checks how driving, time and collisions use up the player's resources, and what follows when
 * they run low or out. The first tests work on the resources in PlayerResourceData directly,
 * calling Update with chosen seconds or setting values, so the amounts can be worked out by hand.
 * The collision tests let the simulation run instead and listen to CollisionEvent. TestRoad.Enter
 * comes first wherever player resources are used, and Services.ResetAll surrounds each test
 * because they are static.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using static Haulvane.Game.Truck.CollisionHandler;

namespace Haulvane.Game.Tests;

/// <summary>Fuel, energy and durability, and the hits that cost it.</summary>
public sealed class ResourceTests : IDisposable
{
    public ResourceTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void Fuel_goes_by_distance_in_whole_units_and_energy_by_time()
    {
        var truck = TestRoad.Enter();
        var fuel = PlayerResourceData.FuelResource!;
        truck.forwardVelocity = 100 / 3.6f;
        // Truck 1 burns 1.1 x 0.0007 units per second and km/h.
        var seconds = 0.999f / (1.1f * 0.0007f * 100);
        // At 100 km/h it burns 0.077 a second, so these 13 seconds use 0.999. Less than a whole
        // unit is only kept in ConsumedValue, and the tank still reads 100.
        fuel.Update(truck, seconds);
        Assert.Equal(100, fuel.Value.Value);
        fuel.Update(truck, seconds * 0.2f);
        // Another 0.1998 brings the sum to 1.1988: one unit leaves the tank and 0.199 stays as the
        // remainder.
        Assert.Equal((99, 0.199f), (fuel.Value.Value, MathF.Round(fuel.ConsumedValue, 3)));
        fuel.Update(truck, 0);
        // 99 + 50 is cut off at the full 100.
        fuel.Add(50, true, false);
        Assert.Equal(100, fuel.Value.Value);

        var energy = PlayerResourceData.EnergyResource!;
        var before = energy.Value.Value;
        truck.forwardVelocity = 50 / 3.6f;
        energy.Update(truck, 10);
        // 10 seconds at 50 km/h cost 0.35. One km/h more doubles the rate, so the next 10 seconds
        // cost 0.7; 50 itself still belongs to the lower rate.
        Assert.Equal(0.35f, before - energy.Value.Value, 0.001f);
        truck.forwardVelocity = 51 / 3.6f;
        energy.Update(truck, 10);
        Assert.Equal(0.35f + 0.7f, before - energy.Value.Value, 0.001f);
    }

    [Theory]
    [InlineData(50, 50, 50, 1)]
    [InlineData(10, 50, 10, 2)]
    [InlineData(10, 50, 5, 3)]
    public void The_lowest_resource_is_told(float energy, float fuel, float durability, int lowest)
    {
        TestRoad.Enter();
        PlayerResourceData.EnergyResource!.SetValueClamped(energy);
        PlayerResourceData.FuelResource!.SetValueClamped(fuel);
        PlayerResourceData.DurabilityResource!.SetValueClamped(durability);
        // Fuel is 1, energy 2 and durability 3. When values are equal the lower number wins: three
        // times 50 gives 1, and energy level with durability at 10 gives 2.
        Assert.Equal(lowest, PlayerResourceData.LowestResourceID);
    }

    [Fact]
    public void An_empty_tank_stops_the_engine_once_and_keeps_it_stopped()
    {
        var truck = TestRoad.Enter();
        // Must be in place before the tank runs dry, or the page view would not be recorded.
        TruckAnalytics.Install();
        TruckAnalytics.Instance.StartSession();
        var told = new List<int>();
        PlayerResourceData.ResourcesEnded += told.Add;
        PlayerResourceData.FuelResource!.Remove(200);
        TestRoad.Run(1);
        Assert.False(truck.engine.IsRunning);
        // A teleport sets the truck down anew, and that must neither start the engine nor tell the
        // empty tank a second time.
        WorldEvents.Teleport(new Vector3(0, 0.5f, 20), Quaternion.Identity);
        TestRoad.Run(1);
        Assert.False(truck.engine.IsRunning);
        Assert.Equal([1], told);
        Assert.Single(AnalyticsRecorder.Events, e => e.Name == "INVENTORY_LOSE_PAGE_VIEWED");
        // Energy is emptied before the fuel comes back, to show that either one at zero keeps the
        // engine off. It runs again only when both are restored.
        PlayerResourceData.EnergyResource!.SetValueClamped(0);
        PlayerResourceData.RestoreFuel();
        Loop.Step();
        Assert.False(truck.engine.IsRunning);
        PlayerResourceData.RestoreEnergy();
        Loop.Step();
        Assert.True(truck.engine.IsRunning);
    }

    [Fact]
    public void Better_parts_and_a_new_start_leave_a_truck_as_whole_as_it_was()
    {
        TestRoad.Enter();
        Assert.Equal(170, new DurabilityResource(170).Value.Value);
        // 50 of 100 is saved together with its maximum, so it counts as half, and parts with a
        // maximum of 170 then give 85. Once the saved maximum is deleted no share can be formed,
        // and the 50 is taken as it is.
        PlayerResourceData.DurabilityResource!.SetValueClamped(50);
        PlayerResourceData.SaveResourcers();
        Assert.Equal(85, new DurabilityResource(170).Value.Value);
        // As saved before there were shares.
        Preferences.Delete("DurabilityMax");
        Assert.Equal(50, new DurabilityResource(170).Value.Value);
    }

    [Fact]
    public void Each_change_within_a_band_is_told()
    {
        TestRoad.Enter();
        var fuel = PlayerResourceData.FuelResource!;
        var told = "";
        fuel.ToNormalValue += () => told += "n";
        fuel.ToDangerousValue += () => told += "d";
        fuel.ToCriticalValue += () => told += "c";
        fuel.ToZeroValue += () => told += "0";
        // 60 stays in the normal band and tells nothing. 25 and 20 each tell d, 10 tells c and the
        // first 0 tells 0, while the second changes nothing. On the way up, 5 tells c, 12 tells d
        // and 70 tells n.
        foreach (var value in new float[] { 60, 25, 20, 10, 0, 0, 5, 12, 70 }) fuel.SetValueClamped(value);
        Assert.Equal("ddc0cdn", told);
    }

    /// <summary>Half a unit for each m/s against a house, at most 15, and nothing at walking pace.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(36)]
    [InlineData(72)]
    public void A_wall_costs_by_the_speed_of_the_hit(float speed)
    {
        var truck = TestRoad.Enter();
        var reports = new List<(CollisionWeight Weight, float Force, float Speed)>();
        // The truck's speed is noted inside the event, because it changes with the hit and could
        // not be read afterwards.
        truck.CollisionHandler!.CollisionEvent += (_, weight, force) => reports.Add((weight, force, truck.forwardVelocity));
        var wall = new SceneObject("House") { Tag = "Static" };
        // The wall is 2 thick, so its near face is 3.4 ahead of the truck's position and the hit
        // comes before the speed has dropped much.
        wall.Transform.Position = new Vector3(0, 5, truck.Transform.Position.Z + 4.4f);
        wall.Add<BoxCollider>().Size = new Vector3(20, 12, 2);
        Loop.Step();
        truck.vehicleRigidbody.Freeze = Freeze.None;
        truck.vehicleRigidbody.Velocity = new Vector3(0, 0, speed / 3.6f);
        Assert.True(Loop.StepUntil(() => reports.Count > 0, 150));
        Assert.Equal(CollisionWeight.Heavy, reports[0].Weight);
        Assert.InRange(reports[0].Speed, speed / 3.6f * 0.8f, speed / 3.6f);
        Assert.Equal(reports[0].Speed, reports[0].Force, 0.3f);
        // 72 km/h is 20 m/s and costs at most 10; 36 km/h costs at most 5. 9 km/h is 2.5 m/s,
        // which gives at most 1.25, and a cost of 1.4 or less is dropped altogether.
        var cost = MathF.Min(15, 0.5f * reports[0].Force);
        Assert.Equal(cost > 1.4f ? cost : 0, 100 - PlayerResourceData.DurabilityResource!.Value.Value, 0.01f);

        // Rolled out, only pushing on is worth a word.
        TestRoad.Run(2);
        reports.Clear();
        TestRoad.Run(0.5f);
        Assert.Empty(reports);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(2);
        // Pushing goes on being reported, at 25 to 50 times a second, but not without limit.
        Assert.InRange(reports.Count, 50, 100);
    }

    /// <summary>
    /// Sign is in both lists and must come out as Light. Tags are compared with regard to case, so
    /// static is unknown. The layer mask 1 covers layer 0 alone, so a Sign on layer 3 is not told.
    /// </summary>
    [Theory]
    [InlineData("Sign", 0, CollisionWeight.Light)]
    [InlineData("Static", 0, CollisionWeight.Heavy)]
    [InlineData("static", 0, null)]
    [InlineData("Sign", 3, null)]
    public void The_lightest_tag_decides_and_unknown_ones_say_nothing(string tag, int layer, CollisionWeight? told)
    {
        var ball = new SceneObject("Ball");
        ball.Add<SphereCollider>();
        ball.Add<Body>().Velocity = new Vector3(0, 0, 10);
        var handler = ball.Add<CollisionHandler>();
        (handler.CollisionLayers, handler.LightCollisionTags, handler.HeavyCollisionTags) = (1, ["Sign"], ["Sign", "Static"]);
        CollisionWeight? heard = null;
        handler.CollisionEvent += (_, weight, _) => heard = weight;
        var wall = new SceneObject("Wall") { Tag = tag, Layer = layer };
        wall.Transform.Position = new Vector3(0, 0, 2);
        wall.Add<BoxCollider>().Size = new Vector3(10, 10, 1);
        TestRoad.Run(0.5f);
        // The ball would travel 5 in this time, so ending before z 2 shows that the wall stopped
        // it even when no event was heard.
        Assert.True(ball.Transform.Position.Z < 2);
        Assert.Equal(told, heard);
    }
}
