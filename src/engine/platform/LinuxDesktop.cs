using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Haulvane.Engine;

/// <summary>
/// Asks the desktop of a Linux machine to let the window fill its display, as desktops have agreed on it.
/// Of the library's two ways one changes the display's frequency; the other leaves out the border alone, and then bars lie over the window, or it never gets its border back.
/// </summary>
internal static unsafe partial class LinuxDesktop
{
    private const int ClientMessage = 33, ForManagers = 0x180000;

    /// <summary>False where nobody manages the windows.</summary>
    public static bool FillDisplay(bool fill)
    {
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0) return false;
            // Somebody else's window may close while it is asked, and would take the game with it.
            var handler = XSetErrorHandler(&Ignore);
            var root = XDefaultRootWindow(display);
            var own = Array.Find(Read(display, root, "_NET_CLIENT_LIST"), w => Read(display, w, "_NET_WM_PID") is [var process] && process == Environment.ProcessId);
            if (own != 0) Send(display, root, own, fill);
            XCloseDisplay(display);
            XSetErrorHandler(handler);
            return own != 0;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { return false; }
    }

    /// <summary>Whether somebody manages the windows, and puts titles on them.</summary>
    public static bool HasTitles()
    {
        try
        {
            var display = XOpenDisplay(0);
            if (display == 0) return false;
            var manager = Read(display, XDefaultRootWindow(display), "_NET_SUPPORTING_WM_CHECK");
            XCloseDisplay(display);
            return manager.Length > 0;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { return false; }
    }

    private static void Send(nint display, nint root, nint window, bool fill)
    {
        // The library reads as much as its largest event holds.
        var message = stackalloc nint[24];
        (message[0], message[4], message[5], message[6]) = (ClientMessage, window, Atom(display, "_NET_WM_STATE"), 32);
        (message[7], message[8], message[10]) = (fill ? 1 : 0, Atom(display, "_NET_WM_STATE_FULLSCREEN"), 1);
        XSendEvent(display, root, 0, ForManagers, message);
    }

    private static nint[] Read(nint display, nint window, string property)
    {
        if (XGetWindowProperty(display, window, Atom(display, property), 0, 4096, 0, 0, out _, out var bits, out var count, out _, out var values) != 0 || values == null) return [];
        var copy = bits == 32 ? new ReadOnlySpan<nint>(values, (int)count).ToArray() : [];
        XFree(values);
        return copy;
    }

    private static nint Atom(nint display, string name) => XInternAtom(display, Encoding.ASCII.GetBytes(name + '\0'), 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6")] private static partial delegate* unmanaged[Cdecl]<nint, nint, int> XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
    [LibraryImport("libX11.so.6")] private static partial nint XInternAtom(nint display, byte[] name, int onlyIfThere);
    [LibraryImport("libX11.so.6")] private static partial int XGetWindowProperty(nint display, nint window, nint property, nint offset, nint length, int delete, nint type, out nint actualType, out int bits, out nint count, out nint left, out nint* values);
    [LibraryImport("libX11.so.6")] private static partial int XFree(nint* data);
    [LibraryImport("libX11.so.6")] private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, nint* message);
}
