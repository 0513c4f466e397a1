namespace Haulvane.Engine;

/// <summary>Takes the sound of each frame without a loudspeaker, so that sounds run their course where nobody listens, or somebody writes them down.</summary>
internal static class SilentDevice
{
    private const int Channels = 2;
    private static float[] buffer = [];
    private static SoundListener? listener;

    static SilentDevice()
    {
        Loop.FrameEnd += Listen;
        Services.OnReset(Close);
    }

    private static bool IsOpen { get; set; }

    public static void Open(SoundListener? heard)
    {
        listener = heard;
        Audio.Available = IsOpen = true;
    }

    private static void Close()
    {
        if (!IsOpen) return;
        Audio.Available = IsOpen = false;
        listener = null;
    }

    private static void Listen()
    {
        if (!IsOpen) return;
        var length = (int)(Time.UnscaledDelta * Mixer.Rate) * Channels;
        if (buffer.Length < length) buffer = new float[length];
        Mixer.Fill(buffer.AsSpan(0, length));
        listener?.Invoke(buffer.AsSpan(0, length));
    }
}

/// <summary>Gets what would be heard in one frame: left, right, left, right.</summary>
public delegate void SoundListener(ReadOnlySpan<float> heard);
