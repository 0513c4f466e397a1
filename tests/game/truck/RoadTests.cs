/*
 * Checks that place, trailer, camera view and appearance survive when a truck is saved, swapped,
 * teleported or rebuilt. Actions go through TruckSpawner, WorldEvents.Teleport, TestRoad.Changer
 * and TestRoad.Trailers, and a short run follows wherever the vehicles must settle first. A swap
 * or a quality change makes a new truck object, so the tests read TestRoad.Truck again afterwards
 * and use the old reference only to show that it was replaced.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>Where truck and trailer stand, and what becomes of them when they are replaced.</summary>
public sealed class RoadTests : IDisposable
{
    public RoadTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void The_truck_is_saved_where_it_stands()
    {
        var spawner = new TruckSpawner();
        // With no truck on the road there is nothing to save, and the call says so.
        Assert.False(spawner.SavePlayerPosition());
        var truck = TestRoad.Enter();
        WorldInfo.SetStatus(PlayerStatus.ROAD);
        WorldEvents.Teleport(new Vector3(12, 2, 40), Turn.FromEuler(0, 90, 0));
        TestRoad.Run(2);
        Assert.True(Objects.Find<TruckSpawner>()!.SavePlayerPosition());
        // The truck was set down at height 2, but the saved place is compared with height 0: what
        // counts is where it came to rest.
        Assert.True(Vector3.Distance(new Vector3(12, 0, 40), StoredValues.GetVector("PlayerPosition")!.Value) < 0.2f);
        Assert.Equal(90, Turn.ToEuler(StoredValues.GetQuaternion("PlayerRotation")!.Value).Y, 0.5f);

        // A truck in the air has no place worth keeping.
        truck.Active = false;
        truck.Transform.Position = new Vector3(0, 50, 0);
        // The call still returns true, although the place in the air is not stored. The saved x
        // therefore stays 12 and does not become 0.
        Assert.True(Objects.Find<TruckSpawner>()!.SavePlayerPosition());
        Assert.Equal(12, StoredValues.GetVector("PlayerPosition")!.Value.X, 0.1f);
    }

    [Fact]
    public void Another_truck_takes_over_place_view_and_trailer()
    {
        var first = TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        var trailer = first.TrailerVC!;
        first.CameraChanger!.cam!.SwitchCamMode(CamMode.Parking);
        TestRoad.Run(1);

        TestRoad.Changer.NextVehicle();
        var second = TestRoad.Truck;
        Assert.False(first.Exists());
        Assert.Equal(10, second.Template!.id);
        // The trailer is handed over as the same object and not built again.
        Assert.Same(trailer, second.TrailerVC);
        // After the swap both wait inactive, and it is the next teleport that sets them going.
        Assert.False(second.Active || trailer.Active);
        WorldEvents.Teleport(new Vector3(0, 0.5f, 30), Turn.FromEuler(0, 45, 0));
        TestRoad.Run(1);
        Assert.True(second.Active && trailer.Active && second.IsGrounded() && trailer.IsGrounded());
        Assert.Equal(CamMode.Parking, second.CameraChanger!.cam!.Mode.Value);
        second.CameraChanger.NextCamera();
        // The list is compared whole, so a view announced once more because of the swap would fail
        // here.
        Assert.Equal(["camera_3v_top", "camera_3v_fix"], Objects.Find<BareRoadHud>()!.Said);
        // The hitch must have stayed closed through the swap and the teleport.
        Assert.True(second.trailer.Joint!.Gap < 0.01f);
        Assert.Equal(45, trailer.Transform.Euler.Y, 1f);
    }

    [Fact]
    public void After_a_restart_the_trailer_stands_as_it_stood_and_then_follows_every_teleport()
    {
        TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        (WorldInfo.IsFirstTrailerLoad, WorldInfo.TrailerRotation) = (true, Turn.FromEuler(0, 30, 0));
        // Each pair is the truck's heading and the one expected of the trailer. The saved 30
        // degrees serve the first teleport only; after that the trailer lines up with the truck,
        // at 90 and then 180.
        foreach (var (truck, trailer) in new[] { (0f, 30f), (90f, 90f), (180f, 180f) })
        {
            WorldEvents.Teleport(new Vector3(0, 0.5f, 50), Turn.FromEuler(0, truck, 0));
            TestRoad.Run(1);
            Assert.Equal(trailer, TestRoad.Truck.TrailerVC!.Transform.Euler.Y, 2f);
            Assert.InRange(TestRoad.Truck.Transform.Position.Y, -0.2f, 0.5f);
        }
    }

    [Fact]
    public void A_quality_change_builds_both_anew_and_leaves_them_where_they_are()
    {
        TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        WorldEvents.Teleport(new Vector3(5, 0.5f, 50), Quaternion.Identity);
        TestRoad.Run(1);
        // Both are taken before the change, as TestRoad.Truck gives the new truck afterwards.
        var (old, place) = (TestRoad.Truck, TestRoad.Truck.Transform.Position);
        // Picks a quality other than the present one, whichever that is, so that there is a change
        // to react to.
        SettingsData.Quality.Value = SettingsData.Quality.Value == SettingsData.Qualities.Ultra ? SettingsData.Qualities.Medium : SettingsData.Qualities.Ultra;
        TestRoad.Run(1);
        var truck = TestRoad.Truck;
        Assert.NotSame(old, truck);
        Assert.Equal(0, Vector3.Distance(place, truck.Transform.Position), 0.2f);
        // The body's name says High for Ultra, while the wheels below carry the name of the
        // quality itself.
        Assert.EndsWith(SettingsData.Quality.Value == SettingsData.Qualities.Ultra ? "_High" : "_Medium", truck.vehicleQualityController!.ExteriorController()!.Object.Name);
        Assert.EndsWith("_Rear_" + SettingsData.Quality.Value, truck.vehicleQualityController.WheelsViewController()!.WheelView.GetWheelMeshes()[^1].Object.Name);
        Assert.True(truck.TrailerVC is { Active: true });
        Assert.Contains(truck.TrailerVC.Object.AllInChildren<MeshRenderer>().SelectMany(r => r.SharedMaterials), m => m?.Texture("_CubeMapTrailer") != null);
        SettingsData.Quality.Value = SettingsData.Qualities.Low;
    }

    [Fact]
    public void Trailers_come_and_go_by_name()
    {
        var truck = TestRoad.Enter();
        var trailers = TestRoad.Trailers;
        trailers.AttachTrailerByName("Curtain", "", "");
        var trailer = trailers.CurrentTrailer.Value;
        Assert.Equal("Curtain", trailers.GetCurrentTrailerName());
        // The text null as the last argument asks for no other cargo, so the trailer stays the
        // same object.
        trailers.AttachTrailerByName("Curtain", "", "null");
        Assert.Same(trailer, trailers.CurrentTrailer.Value);
        // An unknown name leaves the present trailer attached.
        trailers.AttachTrailerByName("Spaceship", "", "");
        Assert.Same(trailer, trailers.CurrentTrailer.Value);
        trailers.AttachTrailerByName("Flatbed", "", "Planks");
        // The replaced trailer is looked for only after a step, which gives its removal time to
        // happen.
        Loop.Step();
        Assert.False(trailer.Exists());
        trailer = trailers.CurrentTrailer.Value;
        Assert.NotNull(trailer!.Object.GetInChildren<TurnMarker>());
        var cargo = trailer.vehicleQualityController!.ExteriorController()!.Object.Child("Cargo")!;
        Assert.Equal("Planks", Assert.Single(cargo.Transform.Children, c => c.Object.ActiveSelf).Object.Name);
        // The same trailer with other cargo is not rebuilt: the Cargo object fetched above shows
        // the new load, and exactly one child is active at a time.
        trailers.AttachTrailerByName("Flatbed", "", "Engine");
        Assert.Equal("Engine", Assert.Single(cargo.Transform.Children, c => c.Object.ActiveSelf).Object.Name);
        trailers.AttachTrailerByName("None", "", "");
        Loop.Step();
        // The name None takes the trailer off, and afterwards the current trailer is null, its
        // name is empty and the truck knows of none.
        Assert.Equal((null, "", false), (trailers.CurrentTrailer.Value, trailers.GetCurrentTrailerName(), truck.trailer.attached));
        Assert.False(trailer.Exists());
    }

    [Fact]
    public void What_the_player_owns_decides_how_the_truck_drives()
    {
        var owned = TestRoad.Enter();
        Assert.Equal((85, 280, 7000), (owned.speedLimiterForward, owned.engine.maxPower, owned.brakes.maxTorque));
        // A vehicle made only to be looked at is not enabled, so after half a second it still
        // stands exactly at the origin and has not dropped or rolled.
        var display = TestRoad.Changer.CreateVehicleView(10, null);
        Assert.False(display.Enabled);
        TestRoad.Run(0.5f);
        Assert.Equal(Vector3.Zero, display.Transform.Position);
        Objects.DestroyNow(owned.Object);
    }
}
