using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Stages;

/// <summary>The player's truck on a plain: W A S D drive, C changes the view, the mouse turns it. "HAULVANE_TRUCK" is the number of another one.</summary>
public static class TruckStages
{
    [Stage("drive", Frames = 90)]
    private static void Drive() => Enter();

    [Stage("drive-trailer", Frames = 90)]
    private static void DriveWithTrailer()
    {
        Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
    }

    /// <summary>With the whole road screen: the pointer works its keys, Escape pauses.</summary>
    [Stage("road-screen", Frames = 150)]
    private static void DriveWithScreen() => Enter(screens: true);

    /// <summary>The same from the driver's seat.</summary>
    [Stage("road-screen-cockpit", Frames = 150)]
    private static void DriveWithScreenFromTheCabin()
    {
        Game.UI.UIHooks.DistanceToTarget = () => 12.4f;
        Enter(screens: true);
        TestRoad.Truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Cockpit);
    }

    /// <summary>From the driver's seat, under way, with a trailer to be seen in the mirrors.</summary>
    [Stage("drive-cockpit", Frames = 300)]
    private static void DriveFromTheCabin()
    {
        SettingsData.Quality.Value = SettingsData.Qualities.High;
        Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "Curtain_LakesideDairies", "");
        TestRoad.Truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Cockpit);
        TestRoad.Truck.Object.Add<FootDown>();
    }

    private sealed class FootDown : Component
    {
        protected override void OnFrame() => (Get<VehicleController>()!.input.vertical, Get<VehicleController>()!.input.leftBlinker) = (1, true);
    }

    /// <summary>Reversing with a trailer, seen from above, with the guide on the ground.</summary>
    [Stage("drive-back", Frames = 150)]
    private static void DriveBack()
    {
        DriveWithTrailer();
        TestRoad.Truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Parking);
        SyntheticInput.Down(Key.S);
        SyntheticInput.Down(Key.D);
    }

    /// <summary>Marks and smoke of a truck that is pulled round by its handbrake.</summary>
    [Stage("drive-skid", Frames = 40)]
    private static void Skid()
    {
        SettingsData.Quality.Value = SettingsData.Qualities.High;
        Enter();
        SyntheticInput.Down(Key.W);
        TestRoad.Run(10);
        SyntheticInput.Up(Key.W);
        Objects.Find<MobileInputManager>()!.HandBrakeDownProcess(1);
        SyntheticInput.Down(Key.A);
    }

    /// <summary>Best with --hour 0. A box stands in the light.</summary>
    [Stage("drive-night", Frames = 60)]
    private static void Night()
    {
        Enter();
        var b = new Content.MeshBuilder();
        b.Box(new Vector3(2.5f, 1, 18), new Vector3(1.5f, 2, 1.5f), Content.MeshBuilder.Paint("#b08050"));
        b.Box(new Vector3(-4, 2, 40), new Vector3(8, 4, 1), Content.MeshBuilder.Paint("#c0c0c0"));
        var boxes = new SceneObject("Boxes").Add<MeshRenderer>();
        (boxes.Mesh, boxes.SharedMaterials) = (b.Build("Boxes"), [new Material("Lit")]);
        TestRoad.Truck.input.lowBeamLights = true;
    }

    internal static void Enter(bool screens = false)
    {
        Objects.Destroy(Camera.Main?.Object);
        PaintLines();
        if (screens) TestScreens.Enter(LoadMode.Additive); else TestRoad.Enter(int.Parse(Environment.GetEnvironmentVariable("HAULVANE_TRUCK") ?? "1"), mode: LoadMode.Additive);
    }

    /// <summary>Without them one doesn't see that one moves.</summary>
    private static void PaintLines()
    {
        var b = new Content.MeshBuilder();
        for (var z = -230; z < 650; z += 40) b.Box(new Vector3(0, -0.49f, z), new Vector3(9, 1, 40), Content.MeshBuilder.Paint("#55585c"));
        for (var z = -200; z < 600; z += 12) b.Box(new Vector3(-4.5f, -0.48f, z), new Vector3(0.15f, 1, 6), Content.MeshBuilder.Paint("#e8e8e0"));
        var road = new SceneObject("Road").Add<MeshRenderer>();
        (road.Mesh, road.SharedMaterials) = (b.Build("Road"), [new Material("Lit")]);
    }
}
