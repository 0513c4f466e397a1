/*
 * Synthesizes the short sounds of the bank "UI" by formula. Make names the events and gives each
 * one a Wave, mixed from the pieces in Instruments and the private methods here; Event then levels
 * that wave and wraps it as a single layer. Noise and chance run from fixed seeds, so the same
 * numbers give the same sound at each build.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The bank "UI": what the screens answer with.</summary>
internal static class InterfaceSounds
{
    /// <summary>Heard over the idling engine.</summary>
    private const float Gain = 0.6f;

    // Notes, in hertz.
    private const float C4 = 261.6f, E4 = 329.6f, G4 = 392, A4 = 440, C5 = 523.3f, E5 = 659.3f, G5 = 784, C6 = 1046.5f;

    public static SoundBank Make() => new()
    {
        Name = "UI",
        Events =
        [
            Event("ClickPanel", Instruments.Click(1200, 15, 1, 0.8f)),
            Event("Click1", Instruments.Click(2000, 11, 2)),
            Event("Click2", Instruments.Click(2600, 8, 3, 0.35f)),
            Event("Error", Wave.Once(0.24f).Add(Buzz(330)).Add(Buzz(247), 1, 0.11f)),
            Event("Engine", EngineStart()),
            Event("Coins", Instruments.Coins(6, 10)),
            Event("BigPurchase", Purchase(20, 1)),
            Event("BigPurchasePricep", Purchase(30, 0.89f).Add(Clank(), 0.7f, 0.12f)),
            Event("LicensePurchase", Purchase(40, 1.122f).Add(Stamp(), 1.2f, 0.05f)),
            Event("AcceptSimple", Wave.Once(0.5f).Add(Instruments.Bell(C5, 0.35f)).Add(Instruments.Bell(E5, 0.4f), 1, 0.09f)),
            Event("AcceptPositive", Wave.Once(0.65f).Add(Instruments.Bell(C5, 0.4f)).Add(Instruments.Bell(G5, 0.55f), 1, 0.1f)),
            Event("PageTurn", PageTurn()),
            Event("Victory", Victory()),
            Event("InstallTuning", InstallTuning()),
            Event("Fuel", Fuel()),
            Event("Durability", Hammer()),
            Event("Energy", Cup()),
        ],
    };

    /// <summary>
    /// Level comes after the mixing and scales the loudest frame to 0.7, so gains inside a wave
    /// only weigh its parts against each other, and Gain sets the loudness for the whole bank.
    /// Level also eases the ends, so a tail cut off by Add doesn't click.
    /// </summary>
    private static SoundEvent Event(string name, Wave wave) =>
        new() { Name = name, Layers = [new SoundLayer { Sample = wave.Level().Sample("interface " + name), Gain = Gain }] };

    /// <summary>
    /// The envelope opens within 8 ms, closes over the 8 ms before 0.09 s and stays shut until 0.12
    /// s; at 0.086 s it stands at 0.5. Without the Max the last 30 ms would come back upside down
    /// and growing.
    /// </summary>
    private static Wave Buzz(float hertz) =>
        Wave.Once(0.12f).Tone(_ => hertz, Form.Square).LowPass(1500).Times(t => MathF.Min(1, MathF.Min(t, MathF.Max(0, 0.09f - t)) / 0.008f));

    private static Wave EngineStart()
    {
        var idle = Wave.Once(1.5f).Add(new DieselEngine { Seconds = 2 }.At(600)).Times(t => MathF.Sin(MathF.PI * MathF.Min(1, t / 1.5f)));
        var starter = Wave.Once(0.7f)
            .Tone(t => 190 + 40 * MathF.Sin(2 * MathF.PI * 7 * t), Form.Saw, 0.5f)
            .Add(Wave.Once(0.7f).Noise(11).BandPass(1100, 1.5f), 0.6f)
            .Times(t => MathF.Min(1, t / 0.03f) * MathF.Min(1, (0.7f - t) / 0.15f) * (0.7f + 0.3f * MathF.Sin(2 * MathF.PI * 7 * t)))
            .LowPass(2800);
        return Wave.Once(1.95f).Add(starter, 0.7f).Add(idle, 1.2f, 0.45f);
    }

    /// <summary>
    /// The key shifts the whole chord: 0.89 is a whole tone below 1 and 1.122 a whole tone above,
    /// which takes C4 to about 233 or 294 Hz. The coins keep their pitch range.
    /// </summary>
    private static Wave Purchase(int seed, float key) =>
        Wave.Once(1.5f)
            .Add(Instruments.Chord(seed, 1.4f, C4 * key, E4 * key, G4 * key, C5 * key))
            .Add(Instruments.Coins(5, seed + 9), 0.22f, 0.18f);

    private static Wave Clank() =>
        Wave.Once(0.5f).Add(Instruments.Metal(420, 0.45f, 33), 0.6f).Add(Instruments.Metal(610, 0.3f, 34), 0.5f, 0.07f)
            .Add(Wave.Once(0.1f).Tone(_ => 90, Form.Sine).Strike(0.001f, 0.1f));

    private static Wave Stamp() =>
        Wave.Once(0.25f).Tone(t => 75 + 60 * MathF.Exp(-t * 60), Form.Sine).Strike(0.001f, 0.18f)
            .Add(Wave.Once(0.05f).Noise(43).LowPass(2500).Strike(0.0005f, 0.03f), 0.8f);

    private static Wave PageTurn()
    {
        // Paper: a band of noise that slides down.
        var page = Wave.Once(0.16f);
        for (var i = 0; i < 12; i++)
        {
            // Bands peak 10 ms apart but are 30 ms wide, so neighbours overlap and the slide has
            // no gaps. The last one, i = 11, peaks at 0.12 s around 1000 Hz, a quarter of the
            // first.
            var middle = i * 0.01f + 0.01f;
            page.Add(Wave.Once(0.16f).Noise(50 + i).BandPass(4000 * MathF.Pow(0.25f, i / 11f), 1.4f).Times(t => MathF.Max(0, 1 - MathF.Abs(t - middle) / 0.015f)));
        }
        return page;
    }

    private static Wave Victory()
    {
        var wave = Wave.Once(1.7f);
        var at = 0f;
        foreach (var (note, length) in new[] { (G4, 0.13f), (C5, 0.13f), (E5, 0.13f), (G5, 1.2f) })
        {
            wave.Add(Brass(note, length + 0.12f), 0.5f, at).Add(Instruments.Bell(note * 2, 0.9f), 0.25f, at);
            at += length;
        }
        // The chord joins the fourth note: 0.39 s is the sum of the three short steps above and
        // has to move when they do.
        return wave.Add(Brass(C5, 1.2f), 0.35f, 0.39f).Add(Brass(E5, 1.2f), 0.35f, 0.39f).Add(Instruments.Bell(C6 * 2, 1.2f), 0.15f, 0.5f);
    }

    /// <summary>
    /// The filter sits at 4.5 times the pitch, so high and low notes keep the same colour. The
    /// vibrato grows in over a third of a second, and the last factor closes the final 80 ms.
    /// </summary>
    private static Wave Brass(float hertz, float seconds) =>
        Wave.Once(seconds).Tone(t => hertz * (1 + 0.004f * MathF.Sin(2 * MathF.PI * 5.5f * t) * MathF.Min(1, t * 3)), Form.Saw)
            .LowPass(hertz * 4.5f).Times(t => MathF.Min(1, t / 0.025f) * MathF.Exp(-1.8f * t / seconds) * MathF.Min(1, (seconds - t) / 0.08f));

    private static Wave InstallTuning()
    {
        var wave = Wave.Once(1.1f);
        for (var i = 0; i < 9; i++) wave.Add(Instruments.Click(2300 + 60 * i, 7, 60 + i, 0.25f), 0.8f, i * 0.052f);
        return wave.Add(Instruments.Metal(1350, 0.55f, 70), 0.45f, 0.52f);
    }

    private static Wave Fuel()
    {
        var random = new Random(80);
        var wave = Wave.Once(1.1f).Add(Wave.Once(1.1f).Noise(81).BandPass(500, 1.2f).Times(t => 0.5f * MathF.Sin(MathF.PI * t / 1.1f)));
        // Bubbles start 30 to 80 ms apart, the last before 0.95 s, so its 70 ms still fit. Each
        // takes pitch, strength and step from one random sequence; another draw in between changes
        // all that follow.
        for (var t = 0.05f; t < 0.95f; t += 0.03f + 0.05f * random.NextSingle())
        {
            // A bubble: a short tone that rises.
            var pitch = 260 + 420 * random.NextSingle();
            wave.Add(Wave.Once(0.07f).Tone(x => pitch * (1 + 6 * x), Form.Sine).Strike(0.004f, 0.06f), 0.5f + 0.3f * random.NextSingle(), t);
        }
        return wave;
    }

    private static Wave Hammer()
    {
        var wave = Wave.Once(1);
        foreach (var (at, strength) in new[] { (0f, 0.8f), (0.2f, 0.9f), (0.4f, 1f) })
            wave.Add(Instruments.Metal(980, 0.4f, 90), 0.5f * strength, at).Add(Instruments.Click(1500, 10, 91, 1), 0.7f * strength, at);
        return wave;
    }

    /// <summary>
    /// In order: a clink, a sip of noise from 0.2 s that flutters 28 times a second, a swallow at
    /// 0.6 s falling from 240 to 150 Hz, and a soft bell.
    /// </summary>
    private static Wave Cup() =>
        Wave.Once(0.9f)
            .Add(Instruments.Bell(2350, 0.25f), 0.5f)
            .Add(Wave.Once(0.35f).Noise(95).BandPass(1700, 2).Times(t => MathF.Pow(MathF.Sin(MathF.PI * t / 0.35f), 2) * (1 + 0.5f * MathF.Sin(2 * MathF.PI * 28 * t))), 1.4f, 0.2f)
            .Add(Wave.Once(0.1f).Tone(t => 240 - 900 * t, Form.Sine).Strike(0.01f, 0.09f), 0.9f, 0.6f)
            .Add(Instruments.Bell(A4 * 4, 0.3f), 0.2f, 0.7f);
}
