/*
 * Tests the light car wheel on a box with four wheels, first for stability at the limit and then
 * through a whole drive from rest to rest. MakeCar hands out the front pair before the rear pair,
 * and the tests steer the first two and drive the last two. The car first settles on its springs
 * before any torque or speed is given.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public class SimpleWheelTests
{
    public SimpleWheelTests() => Stage.Clear();

    private static (Body Car, List<SimpleWheel> Wheels) MakeCar(float mass)
    {
        var car = Stage.Mass(new Vector3(0, 0.9f, 0), new Vector3(1.8f, 1, 4.2f), mass);
        // Puts the weight 0.3 m below the middle of the box.
        car.CenterOfMass = new Vector3(0, -0.3f, 0);
        var wheels = new List<SimpleWheel>();
        foreach (var z in new[] { 1.3f, -1.3f })
            foreach (var x in new[] { -0.75f, 0.75f }) wheels.Add(Stage.Put("Wheel", new Vector3(x, 0.35f, z), car.Transform).Add<SimpleWheel>());
        return (car, wheels);
    }

    /// <summary>
    /// Power and brakes are tried apart, and the bends go both ways.
    /// </summary>
    [Theory]
    [InlineData(1500, 0, 4)]
    [InlineData(0, 3000, 5)]
    [InlineData(0, 3000, -12)]
    public void A_car_keeps_its_nose_ahead_at_full_power_and_full_brakes_in_a_bend(float motor, float brake, float steer)
    {
        Stage.Ground(-400, -400, 800, (_, _) => 0);
        var (car, wheels) = MakeCar(1400);
        Stage.Steps(50);
        car.Velocity = new Vector3(0, 0, 16);
        Stage.Steps(20);
        foreach (var w in wheels) w.BrakeTorque = brake;
        foreach (var w in wheels[..2]) w.SteerAngle = steer;
        foreach (var w in wheels[2..]) w.MotorTorque = motor;
        // Ends below 3 m/s, where the direction of travel says little about a slide.
        for (var i = 0; i < 100 && car.Velocity.Length() > 3; i++)
        {
            Stage.Steps(1);
            // The angle between where the car moves and where it points; a spin would let it grow
            // far beyond 8 degrees.
            Assert.True(Num.Angle(car.Velocity, Vector3.Transform(Vector3.UnitZ, car.Rotation)) < 8);
        }
        // A positive steer angle leads towards positive X. This also rules out a car that just
        // slid straight on.
        Assert.True(MathF.Sign(car.Position.X) == MathF.Sign(steer));
    }

    /// <summary>
    /// Torque grows with mass, so the same speeds are expected of the light and the heavy car.
    /// </summary>
    [Theory]
    [InlineData(1500, 1500)]
    [InlineData(9000, 9000)]
    public void A_car_stands_drives_turns_and_stops(float mass, float torque)
    {
        Stage.Ground(-400, -400, 800, (_, _) => 0);
        var (car, wheels) = MakeCar(mass);
        Stage.Steps(200);
        Assert.Equal(0.9f, car.Position.Y, 0.02f);
        Assert.True(car.IsAsleep && wheels.TrueForAll(w => w.TouchesGround));

        // The car is asleep here, so the torque alone must wake it.
        foreach (var w in wheels[2..]) w.MotorTorque = torque / 2;
        Stage.Steps(150);
        var speed = car.Velocity.Z;
        Assert.InRange(speed, 5, 15);
        Assert.Equal(0, car.Position.X, 0.1f);

        foreach (var w in wheels[..2]) w.SteerAngle = 10;
        foreach (var w in wheels[2..]) w.MotorTorque = 0;
        Stage.Steps(50);
        // The angle is expected between 10 and 60 after 1 s; a turn to the left would read near
        // 360 and fail.
        Assert.InRange(car.Transform.Euler.Y, 10, 60);

        foreach (var w in wheels) w.BrakeTorque = torque;
        Stage.Steps(250);
        Assert.Equal(0, car.Velocity.Length(), 0.01f);
        Assert.True(car.IsAsleep);
    }
}
