/*
 * Measures generated sounds instead of listening to them. One test makes each sound bank anew from
 * its path and checks level, balance and ends of its samples; looped samples go to AssertJoins,
 * which judges the joint by the curvature that Bend returns. The other uses Strength, a Fourier
 * sum at one frequency, to see whether the engine sounds at its ignition rate.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Tests;

/// <summary>The sounds are listened to by measurement.</summary>
public sealed class SoundTests
{
    public static TheoryData<string> Banks => [.. SoundItems.All.Select(i => i.Path)];

    [Theory]
    [MemberData(nameof(Banks))]
    public void EverySampleIsHeardWithoutClippingOrClicks(string path)
    {
        var bank = (SoundBank)SoundItems.All.Single(i => i.Path == path).Make();
        Assert.Equal(path, "Sounds/" + bank.Name);
        foreach (var e in bank.Events)
        {
            // An event without layers is still of use if it stops something.
            Assert.True(e.Layers.Count > 0 || e.Stops.Length > 0, $"{e.Name} does nothing");
            foreach (var layer in e.Layers)
            {
                var frames = layer.Sample!.Frames;
                // The peak has an upper and a lower bound, so both a clipped and a nearly silent
                // sample fail. The next two lines do the same for the effective level and keep the
                // wave centred on zero.
                Assert.InRange(frames.Max(MathF.Abs), 0.6f, 0.72f);
                Assert.InRange(MathF.Sqrt(frames.Average(x => x * x)), 0.02f, 0.55f);
                Assert.InRange(frames.Average(), -0.02f, 0.02f);
                if (layer.Loops) AssertJoins(e.Name, frames, layer.Sample.LoopStart);
                else Assert.True(MathF.Abs(frames[0]) < 0.01f && MathF.Abs(frames[^1]) < 0.01f, $"{e.Name} clicks at an end");
            }
        }
    }

    [Theory]
    [InlineData(600)]
    [InlineData(1200)]
    [InlineData(2000)]
    public void EngineIgnitesThreeTimesInATurn(int rpm)
    {
        var frames = new DieselEngine().At(rpm).Frames;
        // Three ignitions a turn at rpm / 60 turns a second make rpm / 20 hertz: 600 rpm gives 30.
        var ignition = rpm / 20f;
        var own = Strength(frames, ignition) + Strength(frames, ignition * 2);
        // These factors lie off the whole multiples of the ignition rate, at 41.1 and 72.9 hertz
        // for 600 rpm, where little should sound.
        var between = Strength(frames, ignition * 1.37f) + Strength(frames, ignition * 2.43f);
        Assert.True(own > 8 * between, $"{own} at the ignitions, {between} in between");
    }

    /// <summary>The bend over the joint is no sharper than elsewhere in the loop.</summary>
    private static void AssertJoins(string name, float[] frames, int start)
    {
        var sharpest = 0f;
        for (var i = 2; i < frames.Length; i++) sharpest = MathF.Max(sharpest, Bend(frames[i - 2], frames[i - 1], frames[i]));
        // Playback goes from the last frame to the loop start, so just two triples of neighbours
        // span the joint.
        var joint = MathF.Max(Bend(frames[^2], frames[^1], frames[start]), Bend(frames[^1], frames[start], frames[start + 1]));
        Assert.True(joint <= sharpest * 1.01f + 0.001f, $"{name} clicks at its joint: {joint} against {sharpest}");
    }

    /// <summary>
    /// The second difference is 0 on a straight line, whatever its slope; 0, 0.5, 0 gives 1.
    /// </summary>
    private static float Bend(float a, float b, float c) => MathF.Abs(a - 2 * b + c);

    private static double Strength(float[] frames, float hertz)
    {
        double re = 0, im = 0;
        for (var i = 0; i < frames.Length; i++)
        {
            var (sin, cos) = Math.SinCos(2 * Math.PI * hertz * i / Wave.Rate);
            re += frames[i] * cos;
            im += frames[i] * sin;
        }
        // Dividing by the length makes samples of different lengths comparable.
        return Math.Sqrt(re * re + im * im) / frames.Length;
    }
}
