namespace Haulvane.Engine;

/// <summary>Takes the sound of each frame and throws it away, so that sounds run their course where nobody listens.</summary>
internal static class SilentDevice
{
    private const int Rate = 44100, Channels = 2;
    private static float[] buffer = [];

    static SilentDevice()
    {
        Loop.FrameEnd += Listen;
        Services.OnReset(Close);
    }

    private static bool IsOpen { get; set; }

    public static void Open() => Audio.Available = IsOpen = true;

    private static void Close()
    {
        if (!IsOpen) return;
        Audio.Available = IsOpen = false;
    }

    private static void Listen()
    {
        if (!IsOpen) return;
        var length = (int)(Time.UnscaledDelta * Rate) * Channels;
        if (buffer.Length < length) buffer = new float[length];
        Mixer.Fill(buffer.AsSpan(0, length));
    }
}
