/*
 * Tests the joints between bodies under hard loads: a sprung cabin on its mount, and the coupling
 * of truck and trailer in a crash. Both use a Rig on a flat road and check the joint's gap after
 * every step, because a joint can open for a moment and close again before the end.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class JointTests
{
    public JointTests() => Stage.Clear();

    /// <summary>
    /// Five squares of 300 m cover z from -300 to 1200.
    /// </summary>
    private static void FlatRoad() { for (var i = -1; i < 4; i++) Stage.Ground(-150, i * 300, 300, (_, _) => 0); }

    [Fact]
    public void A_sprung_cabin_nods_under_the_brakes_and_stands_level_at_speed()
    {
        FlatRoad();
        var rig = Rig.Make(default, true);
        var truck = rig.Truck.vehicleRigidbody;
        var seat = new Vector3(0, 1.4f, 2.2f);
        var cabin = Stage.Put("Cabin", seat, truck.Transform);
        var box = cabin.Add<BoxCollider>();
        (box.Center, box.Size) = (new Vector3(0, 1, -0.6f), new Vector3(2.3f, 2, 1.8f));
        var body = cabin.Add<Body>();
        body.Mass = 900;
        var mount = cabin.Add<Mount>();
        mount.OtherAnchor = seat;
        Stage.Steps(1);
        // With no other body set the mount holds nothing and the cabin moves freely for a step, so
        // it is put back on its seat before the truck is named.
        Assert.False(mount.Holds);
        (cabin.Transform.LocalPosition, cabin.Transform.LocalRotation) = (seat, Quaternion.Identity);
        mount.Other = truck;

        // Pitch of the cabin as seen from the truck, positive with the nose down. Euler angles run
        // to 360, so 359 becomes -1.
        float Nod() { var x = Turn.ToEuler(Quaternion.Conjugate(truck.Rotation) * body.Rotation).X; return x > 180 ? x - 360 : x; }
        Stage.Steps(60);
        rig.Drive(1);
        while (rig.Speed < 50) Stage.Steps(1);
        rig.Drive(0.2f);
        Stage.Steps(100);
        Assert.Equal(0, Nod(), 0.3f);
        rig.Drive(-1);
        var deepest = 0f;
        for (var i = 0; i < 100; i++)
        {
            Stage.Steps(1);
            deepest = MathF.Max(deepest, Nod());
            Assert.True(mount.Gap < 0.005f);
        }
        Assert.InRange(deepest, 1, 3.3f);
        // The mount has to let go by itself when the body it hangs on is destroyed.
        Objects.Destroy(truck.Object);
        Assert.False(mount.Holds);
    }

    /// <summary>
    /// At 25 m/s the truck covers 0.5 m in a step of 0.02 s, more than the thin wall measures, so
    /// it could pass through between two steps.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(0.2f)]
    public void A_wall_stops_a_loaded_truck_at_90_and_the_coupling_holds(float thickness)
    {
        FlatRoad();
        Stage.Box(new Vector3(0, 2, 80), new Vector3(30, 4, thickness));
        var rig = Rig.Make(default, true);
        Stage.Steps(60);
        foreach (var v in new[] { rig.Truck, rig.Towed! })
        {
            // The standstill lock has frozen both bodies by now. Both get the same speed, so that
            // the coupling starts without a pull.
            v.vehicleRigidbody.Freeze = Freeze.None;
            v.vehicleRigidbody.Velocity = new Vector3(0, 0, 25);
        }
        var gap = 0f;
        for (var i = 0; i < 300; i++)
        {
            Stage.Steps(1);
            gap = MathF.Max(gap, rig.Gap);
        }
        Assert.True(gap < 0.1f);
        // The hull reaches 2.6 m ahead of the truck's origin, so against the thick wall, whose
        // face is at 79, it stops near 76.4.
        Assert.InRange(rig.Truck.vehicleRigidbody.Position.Z, 60, 78);
        Assert.True(Vector3.Transform(Vector3.UnitY, rig.Towed!.vehicleRigidbody.Rotation).Y > 0.98f);
    }
}
