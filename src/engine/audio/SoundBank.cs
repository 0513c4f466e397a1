using System.Numerics;
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Events that are loaded together, found in the packaged content under "Sounds/" and its name.</summary>
public sealed class SoundBank : Asset
{
    public List<SoundEvent> Events = [];
}

/// <summary>What is heard when its name is posted.</summary>
public sealed class SoundEvent
{
    public string Name = "";
    public List<SoundLayer> Layers = [];

    /// <summary>Up to this distance in metres it is heard in full, from <see cref="Far"/> on not at all. With Far at 0 distance and direction don't matter.</summary>
    public float Near = 5, Far;
    public bool IsMusic;

    /// <summary>Another event that ends when this one is posted, and how fast.</summary>
    public string Stops = "";
    public float StopMilliseconds;
}

/// <summary>One sample of an event, and what moves it.</summary>
public sealed class SoundLayer
{
    public SoundSample? Sample;
    public bool Loops;
    public float Gain = 1;
    public List<SoundCurve> Curves = [];
    public List<SoundState> States = [];
}

public enum SoundTarget { Gain, Pitch, LowPass }

/// <summary>How a parameter moves a layer: gain and pitch as factors, the low pass in hertz.</summary>
public sealed class SoundCurve
{
    public string Parameter = "";
    public SoundTarget Target;

    /// <summary>Value of the parameter and result; linear in between, constant beyond the ends.</summary>
    public List<Vector2> Keys = [];

    /// <summary>Seconds in which it follows most of a change, for values that are set in steps.</summary>
    public float Lag;

    public float At(float value)
    {
        if (Keys.Count == 0) return 1;
        if (value <= Keys[0].X) return Keys[0].Y;
        for (var i = 1; i < Keys.Count; i++)
            if (value <= Keys[i].X) return Num.Lerp(Keys[i - 1].Y, Keys[i].Y, Num.InverseLerp(Keys[i - 1].X, Keys[i].X, value));
        return Keys[^1].Y;
    }
}

/// <summary>How a layer sounds while a state holds.</summary>
public sealed class SoundState
{
    public string Group = "", State = "";
    public float Gain = 1;

    /// <summary>In hertz; 0: all is let through.</summary>
    public float LowPass;
}

/// <summary>Recorded or computed sound: one channel of 16 bits.</summary>
public sealed class SoundSample : Asset
{
    public int Rate = 44100;
    public byte[] Pcm = [];

    /// <summary>Where a loop goes on after its end, in frames: what lies before is heard once.</summary>
    public int LoopStart;

    [NotScene] private float[]? frames;

    /// <summary>-1 to 1.</summary>
    public float[] Frames => frames ??= Decode();

    public static SoundSample From(string name, ReadOnlySpan<float> frames, int loopStart = 0, int rate = 44100)
    {
        var pcm = new short[frames.Length];
        for (var i = 0; i < pcm.Length; i++) pcm[i] = (short)MathF.Round(Math.Clamp(frames[i], -1, 1) * 32767);
        return new SoundSample { Name = name, Rate = rate, LoopStart = loopStart, Pcm = MemoryMarshal.AsBytes(pcm.AsSpan()).ToArray() };
    }

    private float[] Decode()
    {
        var pcm = MemoryMarshal.Cast<byte, short>(Pcm);
        var decoded = new float[pcm.Length];
        for (var i = 0; i < decoded.Length; i++) decoded[i] = pcm[i] / 32767f;
        return decoded;
    }
}
