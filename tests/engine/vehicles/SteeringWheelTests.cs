/*
 * Tests two on-screen steering controls with a pointer, one turned by the angle around its centre
 * and one moved sideways from where the finger lands. Each is pressed, dragged and let go, and Run
 * passes time so that the value can follow or return. Values run from -1 at full left to 1 at full
 * right.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class SteeringWheelTests : UiTest
{
    [Fact]
    public void A_drag_around_the_centre_turns_it_and_letting_go_brings_it_back()
    {
        var rect = Box("Wheel", 100, 100, 200, 200, null, new UiImage());
        rect.Pivot = new Vector2(0.5f);
        // With the pivot in the middle, the anchored place must be the centre, 200 from both
        // edges, for the box to stay where it was.
        rect.Anchored = new Vector2(200, -200);
        var wheel = rect.Object.Add<SteeringWheel>();
        Loop.Step();
        Press(200, 120);
        Move(280, 200);
        Run(0.3f);
        // From above the centre to its right is 90 degrees, and 0.75 means that full lock is at
        // 120.
        Assert.Equal(0.75f, wheel.GetClampedValue(), 0.02f);
        Move(200, 280);
        // Farther out on the same ray, so the angle does not change and the value stays at its
        // limit.
        Move(200, 290);
        Run(0.3f);
        Assert.Equal(1, wheel.GetClampedValue());
        Release();
        Run(0.2f);
        Assert.InRange(wheel.GetClampedValue(), 0.3f, 0.8f);
        Run(0.5f);
        Assert.Equal(0, wheel.GetClampedValue());

        Press(200, 120);
        Move(120, 200);
        Run(0.3f);
        Assert.True(wheel.GetClampedValue() < -0.7f);
        // The button is still down, yet the wheel must be free and centred at once.
        wheel.UnpressAll();
        Assert.Equal((0, false), (wheel.GetClampedValue(), wheel.wheelBeingHeld));
    }

    [Fact]
    public void The_free_wheel_comes_to_the_finger_and_follows_it_sideways()
    {
        var zone = Box("Zone", 0, 0, 1280, 720, null, new UiImage());
        var picture = Box("Wheel", 0, 0, 100, 100, zone.Transform);
        picture.Pivot = new Vector2(0.5f);
        // Otherwise the picture, lying on top, would take the press meant for the zone.
        var image = new UiImage { TakesHits = false };
        picture.Object.Add(image);
        var wheel = new SteeringWheelSimple { graphic = image };
        zone.Object.Add(wheel);
        Loop.Step();
        Press(300, 400);
        Loop.Step();
        // 400 down on a screen of 720 is 320 up.
        Assert.Equal(new Vector2(300, 320), picture.ToScreen(Vector2.Zero));
        Move(400, 400);
        // 100 sideways gives half, so 200 is full lock and 600 is cut to 1.
        Assert.Equal(0.5f, wheel.GetClampedValue());
        Move(900, 400);
        Assert.Equal(1, wheel.GetClampedValue());
        Release();
        Run(0.5f);
        Assert.InRange(wheel.GetClampedValue(), 0.05f, 0.6f);
        Run(0.8f);
        Assert.Equal(0, wheel.GetClampedValue());

        // After a key it comes back faster: who taps to stay in his lane must not go on turning.
        wheel.keys = 1;
        Run(0.3f);
        Assert.InRange(wheel.GetClampedValue(), 0.6f, 0.9f);
        wheel.keys = 0;
        Run(0.3f);
        Assert.Equal(0, wheel.GetClampedValue());

        // The finger that takes over from a key lets go like any other.
        wheel.keys = 1;
        Run(0.3f);
        Press(300, 400);
        // The key is let go while the finger still holds, so the return after the release must be
        // the slow one of a finger.
        wheel.keys = 0;
        Move(500, 400);
        Release();
        Run(0.5f);
        Assert.InRange(wheel.GetClampedValue(), 0.05f, 0.6f);
    }
}
