/*
 * Tests the audio calls by measuring the samples that the mixer produces. Play fills one buffer of
 * 20 ms after the other and steps the loop by the same time; Loudness, Sides and Hertz measure
 * what it returns. Bank builds the sounds, which the constructor offers through SoundBanks.Source,
 * so a test that wants sound loads the bank first. Measuring moves time on as well, so the order
 * of posts, changes and measurements matters.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

/// <summary>The mixer is asked for its sound by hand, in place of a device.</summary>
public sealed class AudioTests : IDisposable
{
    private readonly SceneObject truck;

    public AudioTests()
    {
        Services.ResetAll();
        Audio.Available = true;
        SoundBanks.Source = name => name == "Test" ? Bank() : null;
        truck = new SceneObject("truck");
    }

    public void Dispose()
    {
        Audio.Available = false;
        Services.ResetAll();
    }

    [Fact]
    public void WithoutADeviceAllCallsFailQuietly()
    {
        Audio.Available = false;
        // LoadBank returns 0 for success and another number for a failure.
        Assert.NotEqual(0, Audio.LoadBank("Test"));
        Assert.False(Audio.Post("Tone"));
        Audio.Stop("Tone");
        Audio.SetParameter("x", 1);
        Loop.Step();
    }

    [Fact]
    public void BanksAreCountedAndTheLastUnloadStopsTheirSounds()
    {
        Assert.NotEqual(0, Audio.LoadBank("Missing"));
        Assert.False(Audio.Post("Loop"));
        // The source knows the exact name alone, so the second load shows that a loaded bank is
        // found whatever the case, and is counted again. It takes two unloads to silence the loop.
        Assert.Equal((0, 0), (Audio.LoadBank("Test"), Audio.LoadBank("test")));
        Assert.True(Audio.Post("Test/Loop"));
        Audio.UnloadBank("Test");
        Assert.True(Loudness() > 0.1f);
        Audio.UnloadBank("Test");
        // The first measurement after a change may still hold the fade and is thrown away; the
        // next one must be silent. Other tests here do the same.
        Loudness();
        Assert.Equal(0, Loudness(), 1e-4f);
    }

    [Fact]
    public void EndIsToldOnceAfterTheLastFrameOrAStop()
    {
        Audio.LoadBank("Test");
        int once = 0, stopped = 0, broken = 0;
        Audio.Post("Once", truck, () => once++);
        Audio.Post("Loop", truck, () => stopped++);
        Audio.Post("Loop", null, () => broken++);
        Play(0.15f);
        Assert.Equal((1, 0, 0), (once, stopped, broken));
        Audio.Stop("Loop", truck);
        // Stop ends the truck's loop soon, while Break lets the other finish its round. At about
        // 0.18 s it is still in its second round of 0.1 s, so its end is told during the last
        // Play.
        Audio.Break("Loop");
        Play(0.02f);
        Assert.Equal((1, 1, 0), (once, stopped, broken));
        Play(0.2f);
        Assert.Equal((1, 1, 1), (once, stopped, broken));
    }

    [Fact]
    public void ParametersOfTheObjectGoBeforeGlobalOnesAndMoveThePitch()
    {
        Audio.LoadBank("Test");
        Audio.SetParameter("RPM", 600);
        Audio.Post("Loop", truck);
        Assert.InRange(Hertz(), 395, 405);
        Audio.SetParameter("RPM", 1200);
        Assert.InRange(Hertz(), 790, 810);
        // The global value is still 1200, which would give 800 Hz; the truck's own 300 halves the
        // tone to 200.
        Audio.SetParameter("rpm", 300, truck);
        Assert.InRange(Hertz(), 195, 205);
    }

    /// <summary>
    /// The parameter is no plain factor: 0.9 leaves a tenth of the amplitude, which is 20 dB less.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(0.9f, 0.1f)]
    [InlineData(0, 0)]
    public void EffectsVolumeIsALevel(float parameter, float gain)
    {
        Audio.LoadBank("Test");
        Audio.Post("Loop");
        var full = Loudness();
        Audio.SetParameter("sfxVolume", parameter);
        Loudness();
        Assert.Equal(gain, Loudness() / full, 0.01f);
    }

    [Fact]
    public void NothingIsHeardWhileTheWindowIsMinimised()
    {
        Audio.LoadBank("Test");
        Audio.Post("Loop");
        Assert.True(Loudness() > 0.1f);
        Screen.IsPutAway = true;
        Loudness();
        Assert.Equal(0, Loudness(), 1e-4f);
        Screen.IsPutAway = false;
        Loudness();
        Assert.True(Loudness() > 0.1f);
    }

    [Fact]
    public void SoundsFollowTheirObjectAndLoopsEndWithIt()
    {
        Audio.LoadBank("Test");
        new SceneObject("ears").Add<AudioListener>();
        truck.Transform.Position = new Vector3(5, 0, 0);
        Audio.Post("Loop", truck);
        Loudness();
        var (left, right) = Sides();
        Assert.True(right > left * 1.5f);
        // One metre past the Far of the sound, where nothing may be heard.
        truck.Transform.Position = new Vector3(0, 0, 101);
        Loudness();
        Assert.Equal(0, Loudness(), 1e-4f);
        truck.Transform.Position = default;
        Assert.True(Loudness() > 0.1f);
        Objects.Destroy(truck);
        Loudness();
        Assert.Equal(0, Loudness(), 1e-4f);
    }

    [Fact]
    public void StatesChangeTheSoundAndCanBeRead()
    {
        Audio.LoadBank("Test");
        Audio.Post("Loop");
        var before = Loudness();
        Audio.SetState("camera", "inside");
        Loudness();
        Assert.Equal(0.5f, Loudness() / before, 0.02f);
        // Compares ids because they ignore case, and the state may come back in another spelling.
        Assert.Equal(Audio.IdOf("INSIDE"), Audio.IdOf(Audio.GetState("Camera")));
        Assert.Equal("", Audio.GetState("unknown"));
    }

    [Fact]
    public void NothingClicksOrClips()
    {
        Audio.LoadBank("Test");
        // Six loops with a peak of 0.5 could add up to 3, so the mixer has to hold the sum within
        // 1.
        for (var i = 0; i < 6; i++) Audio.Post("Loop", truck);
        Play(0.1f);
        Audio.SetParameter("RPM", 900);
        Audio.EffectsVolume = 0.95f;
        var sound = Play(0.1f);
        Audio.Stop("Loop", truck);
        sound = [.. sound, .. Play(0.1f)];
        Assert.True(sound.Max(MathF.Abs) <= 1);
        // Two samples back is the same channel, as left and right alternate. A jump of 0.25 or
        // more would be heard as a click, be it from the changes of pitch and volume or from the
        // stop.
        for (var i = 4; i < sound.Length; i += 2) Assert.True(MathF.Abs(sound[i] - sound[i - 2]) < 0.25f);
        Assert.Equal(0, sound[^1]);
    }

    [Fact]
    public void ASampleWithoutSoundEndsAtOnce()
    {
        Audio.LoadBank("Test");
        var ended = 0;
        Assert.True(Audio.Post("Nothing", null, () => ended++));
        Play(0.02f);
        Assert.Equal(1, ended);
    }

    private static SoundBank Bank()
    {
        // 40 waves of 400 Hz in a tenth of a second.
        var tone = SoundSample.From("tone", [.. Enumerable.Range(0, 4410).Select(i => 0.5f * MathF.Sin(2 * MathF.PI * 400 * i / 44100))]);
        // Between keys the pitch runs in a straight line: 600 lies a third of the way from 300 to
        // 1200, so 0.5 + 1.5 / 3 = 1 and the tone keeps its 400 Hz.
        var pitch = new SoundCurve { Parameter = "RPM", Target = SoundTarget.Pitch, Keys = [new(0, 1), new(1, 1), new(300, 0.5f), new(1200, 2)] };
        return new SoundBank
        {
            Name = "Test",
            Events =
            [
                new SoundEvent { Name = "Once", Layers = [new SoundLayer { Sample = tone }] },
                new SoundEvent { Name = "Nothing", Layers = [new SoundLayer { Sample = new SoundSample() }] },
                new SoundEvent
                {
                    Name = "Loop", Near = 5, Far = 100,
                    Layers = [new SoundLayer { Sample = tone, Loops = true, Curves = [pitch], States = [new SoundState { Group = "camera", State = "inside", Gain = 0.5f }] }],
                },
            ],
        };
    }

    private static float[] Play(float seconds)
    {
        var all = new List<float>();
        // 882 frames of two channels are 20 ms at 44100 Hz. Time is rounded up to whole buffers,
        // so 0.15 s plays eight of them.
        var buffer = new float[882 * 2];
        for (var t = 0f; t < seconds; t += 0.02f)
        {
            Mixer.Fill(buffer);
            all.AddRange(buffer);
            Loop.Step(0.02f);
        }
        return [.. all];
    }

    private static float Loudness() => Play(0.1f).Max(MathF.Abs);

    private static (float Left, float Right) Sides()
    {
        var sound = Play(0.1f);
        return (sound.Where((_, i) => i % 2 == 0).Max(MathF.Abs), sound.Where((_, i) => i % 2 == 1).Max(MathF.Abs));
    }

    private static float Hertz()
    {
        // Lets the pitch settle before it is measured.
        Play(0.1f);
        var sound = Play(0.5f);
        var waves = 0;
        // Counts the left channel's rises through zero. 200 of them in half a second make 400 Hz.
        for (var i = 2; i < sound.Length; i += 2) if (sound[i - 2] <= 0 && sound[i] > 0) waves++;
        return waves / (sound.Length / 2 / 44100f);
    }
}
