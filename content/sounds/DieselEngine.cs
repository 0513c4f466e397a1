namespace Haulvane.Content;

/// <summary>
/// A heavy diesel of six cylinders: each ignition is a push through the exhaust, whose pipes ring, and a knock of the block.
/// The cylinders differ a little, which gives the idle its lope.
/// </summary>
internal sealed class DieselEngine
{
    private static readonly float[] cylinders = [1, 0.84f, 1.1f, 0.91f, 1.06f, 0.88f];

    /// <summary>Resonances of the exhaust, times this: a longer pipe sounds deeper.</summary>
    public float Pipes = 1;
    public float Knocking = 1;
    public float Whistle = 1;
    public float Seconds = 3.6f;
    public int Seed = 1;

    /// <summary>What it adds under load: the pipes roar where small speakers still play.</summary>
    public Wave Roar(int rpm)
    {
        var (cycle, cycles, seconds) = Turns(rpm);
        var pushes = Wave.Loop(seconds);
        Ignite(pushes, Wave.Loop(seconds), cycle, cycles);
        return Wave.Loop(seconds)
            .Add(pushes.Copy().BandPass(340 * Pipes, 1.6f), 1.2f)
            .Add(pushes.Copy().BandPass(620 * Pipes, 1.8f), 1.8f)
            .Add(pushes.Copy().BandPass(1050 * Pipes, 1.8f), 1.8f)
            .Add(pushes.Copy().BandPass(1700 * Pipes, 1.6f), 1.1f)
            .Level(1)
            .Drive(2.6f)
            .HighPass(230)
            .LowPass(3200)
            .Level();
    }

    /// <summary>A loop of whole working cycles at a steady speed.</summary>
    public Wave At(int rpm)
    {
        var (cycle, cycles, seconds) = Turns(rpm);
        var speed = rpm / 2000f;
        var pushes = Wave.Loop(seconds);
        var knocks = Wave.Loop(seconds);
        Ignite(pushes, knocks, cycle, cycles);
        var exhaust = Wave.Loop(seconds)
            .Add(pushes.Copy().BandPass(90 * Pipes, 1.1f), 0.8f)
            .Add(pushes.Copy().BandPass(210 * Pipes, 2), 1.3f)
            .Add(pushes.Copy().BandPass(480 * Pipes, 2.2f), 3.4f)
            .Add(pushes.Copy().BandPass(950 * Pipes, 2), 2.8f);
        var block = Wave.Loop(seconds)
            .Add(knocks.Copy().BandPass(1250, 1.2f))
            .Add(knocks.Copy().BandPass(2300, 1.6f), 0.8f)
            .Add(knocks.Copy().BandPass(3900, 2), 0.5f);
        // Air rushes in six times in a cycle.
        var intake = Wave.Loop(seconds).Noise(Seed + 7).BandPass(700, 0.4f).Times(t => 0.6f + 0.4f * MathF.Cos(2 * MathF.PI * t * 6 / cycle));
        return Wave.Loop(seconds)
            .Add(exhaust.Level(1))
            .Add(block.Level(Knocking), 0.5f - 0.15f * speed)
            .Add(intake.Level(1), 0.08f + 0.26f * speed)
            .HighPass(28)
            .Drive(1.5f)
            .Tone(t => (1500 + 2700 * speed) * (1 + 0.004f * MathF.Sin(2 * MathF.PI * t / seconds * 3)), Form.Sine, 0.01f * speed * Whistle)
            .LowPass(7000)
            .HighPass(25)
            .Level();
    }

    private (float Cycle, int Count, float Seconds) Turns(int rpm)
    {
        var cycle = 120f / rpm;
        var count = (int)MathF.Round(Seconds / cycle);
        return (cycle, count, count * cycle);
    }

    private void Ignite(Wave pushes, Wave knocks, float cycle, int cycles)
    {
        var random = new Random(Seed);
        for (var i = 0; i < cycles * 6; i++)
        {
            var strength = cylinders[i % 6] * (1 + 0.12f * (random.NextSingle() - 0.5f));
            var late = 0.012f * random.NextSingle() * cycle / 6;
            var at = i * cycle / 6 + late;
            pushes.Add(Push(cycle), strength, at);
            knocks.Add(Wave.Once(0.02f).Noise(Seed * 1000 + i).Strike(0.0006f, 0.012f), strength, at);
        }
    }

    /// <summary>Pressure that rises fast and flows off; shorter the faster the engine turns.</summary>
    private static Wave Push(float cycle)
    {
        var width = MathF.Min(0.0016f, cycle / 70);
        return Wave.Once(width * 10).Add(t => t / width * MathF.Exp(1 - t / width));
    }
}
