/*
 * Checks where the camera stands and looks while the truck drives, turns, reverses, is teleported
 * or has something behind it. Most tests enter the test road, give keys or pointer moves, run some
 * seconds and then measure with View, which gives the distance behind the truck and the angle to
 * its heading. Eye and View read the truck of TestRoad at the moment of the call, so
 * TestRoad.Enter has to come first. The parking swipe, the simple camera, the words about the view
 * and the damping are tested without a road.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests;

public sealed class CameraTests : IDisposable
{
    public CameraTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    private static Transform Eye => TestRoad.Truck.CameraChanger!.cam!.Transform;

    /// <summary>Pulls the pointer 400 pixels to the right.</summary>
    private static void Drag()
    {
        Screen.Pretend(1280, 720);
        SyntheticInput.Move(new Vector2(400, 360));
        SyntheticInput.ButtonDown();
        // Goes from 400 to 780 in steps of 20, with a frame after each, so that the camera gets a
        // gradual drag and not one leap.
        for (var i = 0; i < 20; i++)
        {
            SyntheticInput.Move(new Vector2(400 + i * 20, 360));
            Loop.Step();
        }
        SyntheticInput.ButtonUp();
    }

    /// <summary>Metres that the camera stands behind the truck, and degrees by which it looks another way.</summary>
    private static (float Behind, float Aside) View()
    {
        var truck = TestRoad.Truck.Transform;
        // Behind the truck local Z is negative, hence the sign. The angle has lost its own sign
        // and lies between 0 and 180, so left and right count the same.
        return (-truck.ToLocalPoint(Eye.Position).Z, MathF.Abs(MyUtils.AngleAroundAxisZ(truck.Forward, Eye.Forward)));
    }

    [Fact]
    public void It_follows_without_trembling_at_speed()
    {
        TestRoad.Enter();
        SyntheticInput.Down(Key.W);
        // Long enough to reach a steady speed; while the truck gains speed the distance may still
        // change. The 90 frames after it make three seconds.
        TestRoad.Run(25);
        var (least, most) = (float.MaxValue, 0f);
        for (var i = 0; i < 90; i++)
        {
            Loop.Step();
            var distance = View().Behind;
            (least, most) = (MathF.Min(least, distance), MathF.Max(most, distance));
        }
        Assert.True(most - least < 0.03f, $"it sways between {least} and {most} m");
    }

    [Theory]
    [InlineData(true, 60, -30)]
    [InlineData(false, 50, -50)]
    public void A_swipe_over_the_parking_view_goes_on_from_there(bool onDelay, float horizontal, float vertical)
    {
        var truck = new SceneObject("Truck").Add<Body>();
        truck.Transform.Rotation = Turn.FromEuler(0, 30, 0);
        var (swipe, view, isBackward) = (new CamOrientationData(), new CamTransformData { Orientation = new(20, 10, 0), RotX = 350, RotY = 100, CurrentRotation = Quaternion.Identity }, false);
        new ParkingState(truck, new(), new(), [], new(), null).SwipeStart(ref swipe, ref view, onDelay, ref isBackward);
        // Rounded, since tuples are compared exactly and the angles carry small float errors.
        Assert.Equal((horizontal, vertical), (MathF.Round(swipe.Horizontal, 2), MathF.Round(swipe.Vertical, 2)));
        // With the delay the swipe starts from the truck's own heading of 30 degrees, without it
        // the start rotation stays at 0.
        Assert.Equal(onDelay ? 30 : 0, view.StartSwipeRotation.Y, 0.01f);
    }

    [Fact]
    public void After_a_teleport_it_is_there_in_the_same_frame()
    {
        TestRoad.Enter();
        TestRoad.Run(3);
        var before = View();
        WorldEvents.Teleport(new Vector3(200, 0.5f, 900), Turn.FromEuler(0, 130, 0));
        // A single frame is all it gets: gliding over from the old place would show here as a
        // wrong distance or angle.
        Loop.Step();
        Assert.Equal(before.Behind, View().Behind, 0.7f);
        Assert.Equal(0, View().Aside, 0.5f);
        Time.Scale = 0;
        // One frame passes at scale 0 before the position is noted; from then on it must be
        // exactly the same.
        Loop.Step();
        var paused = Eye.Position;
        TestRoad.Run(1);
        Assert.Equal(paused, Eye.Position);
        Time.Scale = 1;
        Loop.Step();
        // The pause must not be made up for by a jump in the first frame after it.
        Assert.Equal(0, Vector3.Distance(paused, Eye.Position), 0.1f);
    }

    [Fact]
    public void A_drag_turns_it_and_after_a_while_it_comes_back()
    {
        TestRoad.Enter();
        TestRoad.Run(1);
        Drag();
        TestRoad.Run(1);
        // One second after the drag it still looks aside; three more bring it back behind the
        // truck.
        Assert.InRange(View().Aside, 60, 110);
        TestRoad.Run(3);
        Assert.Equal(0, View().Aside, 2f);

        var near = View().Behind;
        SyntheticInput.Wheel(-5);
        TestRoad.Run(1);
        // Either direction of zoom passes, as long as the distance changes by more than a metre.
        Assert.True(MathF.Abs(View().Behind - near) > 1, "the wheel does not zoom");
    }

    [Fact]
    public void The_free_camera_stays_on_its_side()
    {
        var truck = TestRoad.Enter();
        truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Free);
        TestRoad.Run(1);
        Drag();
        TestRoad.Run(1);
        var side = View().Aside;
        Assert.InRange(side, 60, 110);
        SyntheticInput.Down(Key.W);
        SyntheticInput.Down(Key.D);
        TestRoad.Run(6);
        // Makes sure that the truck has really turned. Otherwise an unchanged side would prove
        // nothing.
        Assert.True(Turn.ToEuler(truck.Transform.Rotation).Y > 20);
        Assert.Equal(side, View().Aside, 8f);
    }

    [Fact]
    public void The_free_camera_stands_as_high_uphill_as_on_the_flat()
    {
        // Rises 8 m in 100. The height is compared in the truck's own space, so the slope itself
        // drops out.
        TestRoad.Enter(height: (_, z) => z * 0.08f);
        var camera = TestRoad.Truck.CameraChanger!.cam!;
        TestRoad.Run(1);
        var height = TestRoad.Truck.Transform.ToLocalPoint(Eye.Position).Y;
        camera.SwitchCamMode(CamMode.Free);
        TestRoad.Run(2);
        Assert.Equal(height, TestRoad.Truck.Transform.ToLocalPoint(Eye.Position).Y, 0.5f);
    }

    [Theory]
    [InlineData(Layers.Default)]
    [InlineData(GameLayers.View)]
    public void A_house_or_a_tree_behind_the_truck_pulls_it_in(int layer)
    {
        TestRoad.Enter();
        TestRoad.Run(1);
        var house = new SceneObject("House") { Layer = layer, Tag = "Static" };
        house.Transform.Position = new Vector3(0, 5, -9);
        house.Add<BoxCollider>().Size = new Vector3(20, 12, 2);
        // The house is 2 m deep around -9, so its face is at -8. One frame must be enough to bring
        // the camera before it, or the player would look through the wall.
        Loop.Step();
        Assert.InRange(View().Behind, 5, 8.1f);
        Objects.DestroyNow(house);
        TestRoad.Run(2);
        // With the house gone it goes back out, and for that it has two seconds.
        Assert.True(View().Behind > 11);
    }

    /// <summary>As on a busy machine.</summary>
    [Fact]
    public void Before_a_house_it_rests_however_unevenly_frames_come()
    {
        TestRoad.Enter();
        var house = new SceneObject("House") { Layer = Layers.Default, Tag = "Static" };
        house.Transform.Position = new Vector3(0, 5, -11);
        house.Add<BoxCollider>().Size = new Vector3(4, 12, 2);
        TestRoad.Run(3);
        var (last, most) = (Eye.Position, 0f);
        for (var i = 0; i < 60; i++)
        {
            // Two short frames and a long one by turns. The largest step between two frames is
            // kept, and a camera whose rest depended on the frame length would show as a jump.
            Loop.Step(i % 3 == 0 ? 0.06f : 0.025f);
            (last, most) = (Eye.Position, MathF.Max(most, Vector3.Distance(last, Eye.Position)));
        }
        Assert.InRange(View().Behind, 5, 10.1f);
        Assert.True(most < 0.05f, $"It jumps by {most} m.");
    }

    /// <summary>Else the side of the trailer is all there is to see, in a yard where he has reversed until it folded.</summary>
    [Theory]
    [InlineData(50)]
    [InlineData(-90)]
    public void Before_a_house_it_looks_over_a_trailer_at_an_angle(float angle)
    {
        var truck = TestRoad.Enter();
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        TestRoad.Run(1);
        truck.trailer.Align(Turn.FromEuler(0, angle, 0));
        var house = new SceneObject("House") { Layer = Layers.Default, Tag = "Static" };
        house.Transform.Position = new Vector3(0, 5, -11);
        house.Add<BoxCollider>().Size = new Vector3(4, 12, 2);
        TestRoad.Run(3);
        Assert.InRange(View().Behind, 5, 10.1f);
        // The line runs from the eye to a point 14 m ahead of the truck and 1 m above its origin,
        // and asks for the trailer's layer alone: the view must pass over the trailer.
        Assert.Null(Physics.Line(Eye.Position, truck.Transform.ToWorldPoint(new Vector3(0, 1, 14)), 1 << GameLayers.Trailer, false));
        var height = Eye.Position.Y;
        // One second in very short frames: the raised camera has to keep its height at this rate
        // too.
        for (var i = 0; i < 200; i++) Loop.Step(1f / 200);
        Assert.Equal(height, Eye.Position.Y, 0.2f);
    }

    [Theory]
    [InlineData(GameLayers.Traffic, 5.5f)]
    [InlineData(GameLayers.Land, 9)]
    public void It_rises_over_what_comes_under_it(int layer, float height)
    {
        TestRoad.Enter();
        TestRoad.Run(1);
        var hill = new SceneObject("Hill or lorry") { Layer = layer };
        // Centred at half its height, so the box stands on the ground and its top is at the given
        // height. At 5.5 m the eye must be between 6.4 and 8.5 m up.
        hill.Transform.Position = new Vector3(0, height / 2, -View().Behind);
        hill.Add<BoxCollider>().Size = new Vector3(30, height, 12);
        TestRoad.Run(1);
        Assert.InRange(Eye.Position.Y, height + 0.9f, height + 3);
    }

    [Fact]
    public void It_turns_round_after_real_reversing_only()
    {
        var truck = TestRoad.Enter();
        TestRoad.Run(3);
        SyntheticInput.Down(Key.S);
        // 2.7 m/s are about 10 km/h. At that moment it must still look forward; four seconds later
        // it has come round.
        Assert.True(Loop.StepUntil(() => truck.forwardVelocity < -2.7f, 300));
        Assert.Equal(0, View().Aside, 1f);
        TestRoad.Run(4);
        Assert.Equal(180, View().Aside, 3f);
    }

    /// <summary>It then stands before the truck, where the rock lifts it.</summary>
    [Fact]
    public void Who_backs_away_from_a_wall_of_rock_sees_his_truck()
    {
        // Flat up to z = 8, then 2 m up for each metre forward until 20 m are reached at z = 18.
        var truck = TestRoad.Enter(height: (_, z) => Math.Clamp((z - 8) * 2, 0, 20));
        TestRoad.Run(1);
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => View().Aside > 170, 300));
        var seen = Eye.ToLocalPoint(truck.Transform.Position + Vector3.UnitY * 1.5f);
        // The slope at which the eye looks down on the truck: 0 is the middle of the picture, 0.25
        // about 14 degrees below it.
        Assert.InRange(-seen.Y / seen.Z, 0, 0.25f);
    }

    [Fact]
    public void Views_go_round_and_a_dialog_takes_the_eye()
    {
        var truck = TestRoad.Enter();
        var camera = truck.CameraChanger!.cam!;
        // The views form a ring: one back from the first gives Parking, one forward from there
        // Default again.
        Assert.Equal(CamMode.Parking, camera.SwitchCamModeIncrement(-1));
        Assert.Equal(CamMode.Default, camera.SwitchCamModeIncrement(1));
        camera.SwitchCamMode(CamMode.Cockpit);
        TestRoad.Run(1.5f);
        Assert.Equal(0, Vector3.Distance(truck.Transform.ToWorldPoint(new Vector3(-0.55f, 2.5f, 1.95f)), Eye.Position), 0.3f);
        camera.SwitchCamMode(CamMode.Default);
        TestRoad.Run(4);
        var before = View();
        var quest = new QuestState(new QuestInfo(), new QuestTemplate());
        Events.instance.Raise(new MissionStart(quest, true));
        SyntheticInput.Down(Key.W);
        TestRoad.Run(1);
        Assert.Equal(4, MathF.Abs(truck.Transform.ToLocalPoint(Eye.Position).X), 0.1f);
        Events.instance.Raise(new MissionDialogClosed(quest, true));
        // No frame lies between the event and this line, so closing the dialog must put the camera
        // back at once.
        Assert.Equal(before.Behind, View().Behind, 0.5f);
    }

    [Fact]
    public void A_simple_camera_follows_any_object()
    {
        var goal = new SceneObject("Goal");
        goal.Transform.Rotation = Turn.FromEuler(0, 90, 0);
        var eye = new SceneObject("Eye").Add<OrbitalCamera>();
        eye.Transform.Position = new Vector3(3, 4, -9);
        eye.TargetTransform = goal;
        TestRoad.Run(4);
        // The goal faces +X, so behind it is -X: 6 m back and 2.5 m up. The gaze falls by 1.25 m
        // over those 6, to a point 1.25 m above the goal.
        Assert.Equal(0, Vector3.Distance(new Vector3(-6, 2.5f, 0), eye.Transform.Position), 0.1f);
        Assert.Equal(0, Turn.Angle(Turn.Look(new Vector3(6, -1.25f, 0), Vector3.UnitY), eye.Transform.Rotation), 1f);
    }

    [Fact]
    public void Words_about_the_view_come_and_go()
    {
        var words = new SceneObject("Words");
        var label = words.Add<UiLabel>();
        var block = new UICameraChangeBlock { _text = label };
        words.Add(block);
        // Adding the block is enough to hide the words; they wait for Show.
        Assert.False(words.ActiveSelf);
        block.Show();
        TestRoad.Run(2);
        Assert.Equal((true, 1), (words.ActiveSelf, label.Color.A));
        TestRoad.Run(3.2f);
        Assert.False(words.ActiveSelf);
    }

    [Fact]
    public void Damping_is_the_same_at_every_frame_rate()
    {
        // What is left after one second. A plain factor of 8 / frames would leave about 0.00009 at
        // 30 frames and 0.00019 at 60, far more apart than the tolerance.
        float Rest(int frames) { var rest = 1f; for (var i = 0; i < frames; i++) rest *= 1 - MotionMath.Damping(8, 1f / frames); return rest; }
        Assert.Equal(Rest(30), Rest(60), 1e-6f);
        var (left, taken) = (new Vector2(12, -5), Vector2.Zero);
        for (var i = 0; i < 60; i++) taken += MotionMath.ConsumeOrbit(ref left, 1f / 30);
        // Nothing of the swipe may be lost or added: the parts taken sum up to the whole, and
        // exactly zero remains.
        Assert.Equal((default, new Vector2(12, -5)), (left, new Vector2(MathF.Round(taken.X, 3), MathF.Round(taken.Y, 3))));
        // Whole turns come off before the limits apply: 370 becomes 10, which lies between them,
        // and not 55.
        Assert.Equal((-20, 55, 10), (CockpitState.SmartAngleClamp(-50, -20, 55), CockpitState.SmartAngleClamp(100, -20, 55), CockpitState.SmartAngleClamp(370, -20, 55)));
    }
}
