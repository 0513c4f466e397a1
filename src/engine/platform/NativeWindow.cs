using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>What the window needs from the system beside the window library.</summary>
internal static unsafe partial class NativeWindow
{
    private static readonly string noDisplay = "No display: the game needs a desktop session."
        + (OperatingSystem.IsLinux() ? " Without one, start it under a virtual screen: xvfb-run -s \"-screen 0 1280x720x24\" ./play" : "");
    private static readonly string noGraphics = "No picture: the graphics driver offers no OpenGL 3.3. A newer driver may help."
        + (OperatingSystem.IsLinux() ? " On Debian and its kin the package libgl1-mesa-dri draws without one." : "");

    /// <summary>There is no OpenGL, not this version, or not for a window. The window library would go on without a window, and crash.</summary>
    private static readonly string[] graphicsErrors = ["GLFW: Error: 65542 ", "GLFW: Error: 65543 ", "GLFW: Error: 65545 ", "GLFW: Error: 65544 Description: WGL: "];
    private static nint display;
    private static bool canFlush = OperatingSystem.IsLinux();

    /// <summary>To be called before a window is opened: opening one without a display ends the process without a word.</summary>
    public static bool Prepare()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&OnTrace);
        if (!OperatingSystem.IsLinux()) return true;
        try { KeepFreedMemory(); } catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
        try
        {
            display = XOpenDisplay(0);
            if (display != 0) return true;
            PlatformLog.Error(noDisplay);
        }
        catch (DllNotFoundException) { PlatformLog.Error("No display: the library libX11 is missing (package libx11-6)."); }
        return false;
    }

    /// <summary>From here on the library writes its own warnings, with their details.</summary>
    public static void Opened()
    {
        Raylib.SetTraceLogCallback(null);
        LetCompose(false);
    }

    /// <summary>Chinese, Japanese and Korean letters are put together from several keys, which Windows else keeps for itself: W, A, S and D among them.</summary>
    public static void LetCompose(bool composes)
    {
        if (!OperatingSystem.IsWindows() || !Raylib.IsWindowReady()) return;
        const uint AsItWas = 0x10;
        try { ImmAssociateContextEx((nint)Raylib.GetWindowHandle(), 0, composes ? AsItWas : 0); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    /// <summary>Whether a Mac's window fills its display, in a space of its own.</summary>
    public static bool HasOwnSpace => (Tell("styleMask") & 1 << 14) != 0;

    /// <summary>What the green button of a Mac's window does.</summary>
    public static void ToggleOwnSpace() => Tell("toggleFullScreen:");

    public static void StayAwake()
    {
        try
        {
            if (OperatingSystem.IsLinux())
            {
                XScreenSaverSuspend(display, 1);
                // Nothing else is ever said on this connection that would send it.
                XFlush(display);
            }
            else if (OperatingSystem.IsWindows()) SetThreadExecutionState(0x80000003);
            else if (OperatingSystem.IsMacOS()) System.Diagnostics.Process.Start("caffeinate", ["-d", "-w", Environment.ProcessId.ToString()]);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException or System.ComponentModel.Win32Exception) { }
    }

    /// <summary>Software drawing then works on what it has got so far while the rest of the picture is being put together.</summary>
    public static void StartDrawing()
    {
        if (!canFlush) return;
        try { glFlush(); }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { canFlush = false; }
    }

    /// <summary>0 when the display doesn't say.</summary>
    public static float DotsPerInch()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        return millimetres > 0 ? Raylib.GetMonitorWidth(monitor) * 25.4f / millimetres : 0;
    }

    public static string GraphicsName() => "OpenGL " + (Rlgl.GetVersion() switch { GlVersion.OpenGl43 => "4.3", GlVersion.OpenGl33 => "3.3", var v => v.ToString() });

    /// <summary>Software drawing frees and takes its buffers at every draw; given back to the system each time, frames stutter.</summary>
    private static void KeepFreedMemory()
    {
        mallopt(-1, 512 << 20);
        mallopt(-2, 64 << 20);
        mallopt(-3, 32 << 20);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnTrace(int level, sbyte* text, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (message.Contains("GLFW: Failed to initialize")) End(noDisplay);
        if (Array.Exists(graphicsErrors, message.Contains)) End($"{noGraphics}\n{message}");
        if (level >= (int)TraceLogLevel.Error) PlatformLog.Error("Window: " + message);
    }

    private static nint Tell(string selector) => objc_msgSend((nint)Raylib.GetWindowHandle(), sel_registerName(selector), 0);

    private static void End(string reason)
    {
        LastWords.Say(reason);
        Environment.Exit(1);
    }

    [LibraryImport("libc")] private static partial int mallopt(int parameter, int value);
    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XFlush(nint display);
    [LibraryImport("libGL.so.1")] private static partial void glFlush();
    [LibraryImport("libXss.so.1")] private static partial void XScreenSaverSuspend(nint display, int suspend);
    [LibraryImport("/usr/lib/libobjc.A.dylib", StringMarshalling = StringMarshalling.Utf8)] private static partial nint sel_registerName(string name);
    [LibraryImport("/usr/lib/libobjc.A.dylib")] private static partial nint objc_msgSend(nint receiver, nint selector, nint argument);
    [LibraryImport("kernel32")] private static partial uint SetThreadExecutionState(uint flags);
    [LibraryImport("imm32")] private static partial int ImmAssociateContextEx(nint window, nint context, uint flags);
}
