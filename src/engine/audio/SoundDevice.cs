/*
 * Opens the loudspeaker through raylib and lets its stream fetch sound from Mixer.Fill whenever it
 * needs more. Open returns false, with the device closed again, when there is no real output;
 * Close belongs only after an Open that returned true. During Open the library's log passes
 * through OnTrace, which sets silent if the backend turns out to be the null one.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>The way out of the mixer.</summary>
internal static unsafe partial class SoundDevice
{
    private static AudioStream stream;
    private static bool silent;

    public static bool Open()
    {
        silent = false;
        if (OperatingSystem.IsLinux()) HushSystem();
        // Without a device the library plays into nothing and calls that a success; only its log tells.
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        // Listens only while the device is being opened; afterwards the callback is taken away and
        // the level raised again.
        Raylib.SetTraceLogCallback(&OnTrace);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (silent || !Raylib.IsAudioDeviceReady())
        {
            // The null backend also reports ready, so it has to be closed here.
            if (Raylib.IsAudioDeviceReady()) Raylib.CloseAudioDevice();
            PlatformLog.Warning($"No sound {(HasLibrary() ? "device" : "library (libasound or libpulse)")}: the game plays without sound.");
            return false;
        }
        // 32 bits and two channels must match the floats and the factor 2 in Fill.
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        return true;
    }

    public static void Close()
    {
        // Taken down in reverse order: the stream goes before the device it plays on.
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>Only Linux may be without.</summary>
    private static bool HasLibrary() =>
        !OperatingSystem.IsLinux() || NativeLibrary.TryLoad("libpulse.so.0", out _) || NativeLibrary.TryLoad("libasound.so.2", out _);

    /// <summary>The system's sound library writes two dozen lines about a missing card; ours says it in one.</summary>
    private static void HushSystem()
    {
        try { snd_lib_error_set_handler(&Ignore); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(sbyte* file, int line, sbyte* function, int error, sbyte* format) { }

    [LibraryImport("libasound.so.2")]
    private static partial int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<sbyte*, int, sbyte*, int, sbyte*, void> handler);

    /// <summary>
    /// Called from native code on the audio thread, so no exception may leave it. One frame is a
    /// left and a right value: 512 frames are 1024 floats.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => Mixer.Fill(new Span<float>(buffer, (int)frames * 2));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnTrace(int level, sbyte* text, sbyte* arguments)
    {
        var line = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (line.Contains("Backend:", StringComparison.Ordinal) && line.TrimEnd().EndsWith("Null", StringComparison.Ordinal)) silent = true;
    }
}
