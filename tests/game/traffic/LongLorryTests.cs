/*
 * Drives one traffic lorry and its trailer over flat ground, first straight on and then with
 * steering, and reads the outcome from the simulated bodies. The controls are handed over again
 * before each engine step, so both legs run through the same local loop. The services are static
 * and therefore reset before and after the test.
 */
using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests;

/// <summary>The lorry of the traffic that pulls a trailer.</summary>
public sealed class LongLorryTests : IDisposable
{
    public LongLorryTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void It_draws_its_trailer_round_a_bend()
    {
        GameLayers.Define();
        var ground = new SceneObject("Ground") { Layer = GameLayers.Road }.Add<BoxCollider>();
        (ground.Size, ground.Center, ground.Grip) = (new(2000, 2, 2000), new(0, -1, 0), 0.6f);
        var lorry = TrafficSamples.Make("LorryTrailer");
        lorry.Transform.Position = new Vector3(0, 0.1f, 0);
        var drive = lorry.Get<SimpleCarPhysics>()!;
        drive.InitializeCarModel(new TrafficCarModel { weight = 8000, acceleration = 12000, braking = 9000, max_speed = 50 });
        // With a step of 1/30, eight seconds make about 240 rounds. The controls go in first, so
        // that the step which follows already works with them.
        void Run(float seconds, float steering, float throttle)
        {
            for (var t = 0f; t < seconds; t += 1f / 30)
            {
                drive.OnUpdateAi(steering, throttle, 0);
                Loop.Step();
            }
        }

        Run(8, 0, 0.6f);
        var trailer = lorry.Child("Trailer")!;
        var speed = lorry.Get<Body>()!.Velocity.Length();
        Assert.True(speed > 5, $"It only reaches {speed} m/s.");
        // Exactly one of the trailer bodies may be active; none fails as well as two.
        Assert.Single(trailer.Get<TruckBotTrailerSelect>()!.TrailersBodys, body => body.ActiveSelf);
        Run(8, 6, 0.1f);
        var joint = trailer.Get<Coupling>()!;
        Assert.True(joint.Holds && joint.Gap < 0.05f, $"The coupling gapes by {joint.Gap} m.");
        var bend = Num.Angle(trailer.Transform.Forward, lorry.Transform.Forward);
        // The lower bound proves that the trailer lags behind the turning lorry, the upper one
        // that it doesn't fold against it.
        Assert.True(bend is > 5 and < 60, $"It bends by {bend} degrees.");
        Assert.True(trailer.Transform.Up.Y > 0.98f && lorry.Transform.Up.Y > 0.98f, "It tips over.");
    }
}
