using System.Diagnostics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>The window of the process: opened once, drawn into by every frame while it is open.</summary>
public static class GameWindow
{
    /// <summary>Milliseconds for which a finished picture may wait for the next one.</summary>
    private const double LongestWait = 15;

    /// <summary>Milliseconds between frames while the window is put away: clocks go on, and it hears when it is called.</summary>
    private const int RestWhilePutAway = 80;

    private static long looked, begun, finished;
    private static double work;
    private static bool hadFocus, isWaiting, hasCard;

    /// <summary>Greatest number of frames a second; 0: as many as possible.</summary>
    public static int FrameRate { get; set; } = 30;

    /// <summary>False, after a clear line in the log, when there is no display.</summary>
    public static bool Open(string title, int width = 1280, int height = 720)
    {
        if (Screen.IsOpen) { WindowFrame.Request(width, height, false); return true; }
        if (!NativeWindow.Prepare()) return false;
        // Put away it would else stand still within the library: deaf to a second start and to the system's wish to stop.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) { LastWords.Say("No window could be opened."); return false; }
        Raylib.SetExitKey(KeyboardKey.Null);
        NativeWindow.Opened();
        NativeWindow.StayAwake();
        Screen.IsOpen = true;
        WindowFrame.Read();
        WindowFrame.MakeRoomForTitle();
        Platform.DotsPerInch = NativeWindow.DotsPerInch();
        Platform.GraphicsName = NativeWindow.GraphicsName();
        hasCard = !MachineInfo.DrawsInSoftware;
        Loop.Window += ReadWindow;
        Loop.Between += LookIn;
        Loop.Drawing += DrawIfDue;
        Renderer3D.BeforeWindow += Present;
        return true;
    }

    /// <summary>Runs frames until the program quits; answers the exit code.</summary>
    public static int Run()
    {
        var last = Stopwatch.GetTimestamp();
        var due = last;
        while (!Platform.HasEnded)
        {
            var now = Stopwatch.GetTimestamp();
            Loop.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            if (FrameRate <= 0) continue;
            // Unless a world is being loaded: it should be there when the player comes back.
            if (Raylib.IsWindowMinimized() && Stopwatch.GetElapsedTime(now).TotalMilliseconds < 10) { Thread.Sleep(RestWhilePutAway); continue; }
            // A late frame is not made up for by a hasty one.
            due = Math.Max(due + Stopwatch.Frequency / FrameRate, Stopwatch.GetTimestamp() - Stopwatch.Frequency / FrameRate);
            if (PictureTiming.ShowsAtOnce) Present();
            WaitUntil(due);
        }
        return Platform.ExitCode;
    }

    public static void Close()
    {
        if (!Screen.IsOpen) return;
        Screen.IsOpen = false;
        Loop.Window -= ReadWindow;
        Loop.Between -= LookIn;
        Loop.Drawing -= DrawIfDue;
        Renderer3D.BeforeWindow -= Present;
        Renderer3D.Forget();
        Raylib.CloseWindow();
        WindowFrame.Forget();
        (hadFocus, isWaiting) = (false, false);
    }

    /// <summary>Over the other windows of the desktop, also when it was put away.</summary>
    public static void ComeForward()
    {
        if (!Screen.IsOpen) return;
        if (Raylib.IsWindowMinimized()) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    /// <summary>Only every so many frames are drawn: tests play on, and look seldom.</summary>
    public static int DrawsEvery { get; set; } = 1;

    /// <summary>What there is to see now, as PNG. It is drawn again: a shown picture can't be read, and the first one of a new program may lack what that paints.</summary>
    internal static unsafe bool SavePicture(string path)
    {
        if (!Screen.IsOpen) return false;
        Draw();
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder) Directory.CreateDirectory(folder);
        var picture = Raylib.LoadImageFromScreen();
        var size = 0;
        byte* png;
        fixed (byte* kind = ".png"u8) png = Raylib.ExportImageToMemory(picture, (sbyte*)kind, &size);
        Raylib.UnloadImage(picture);
        // On Windows the library itself writes to no folder with letters beyond those of its code page.
        try { File.WriteAllBytes(path, new ReadOnlySpan<byte>(png, size)); }
        finally { Raylib.MemFree(png); }
        return size > 0;
    }

    private static void ReadWindow()
    {
        begun = Stopwatch.GetTimestamp();
        // First what the system has to say: it takes a new window's full screen back otherwise.
        Poll(isNewFrame: true);
        if (WindowFrame.IsAsked)
        {
            Present();
            WindowFrame.Apply();
            WindowFrame.Read();
        }
        Screen.IsPutAway = Raylib.IsWindowMinimized();
        if (SyntheticInput.IsAlone) return;
        // Without a window manager a window never hears of its focus: until it does, it has it.
        var focused = Raylib.IsWindowFocused() && !Screen.IsPutAway;
        hadFocus |= focused;
        if (!hadFocus || focused == Screen.IsFocused) return;
        Screen.IsFocused = focused;
        Loop.TellFocus(focused);
    }

    /// <summary>A quick click goes down and up within one slow frame: only a look in between sees it.</summary>
    private static void LookIn()
    {
        if (isWaiting && Stopwatch.GetElapsedTime(finished).TotalMilliseconds > LongestWait) Present();
        if (Stopwatch.GetElapsedTime(looked).TotalMilliseconds > 5) Poll();
    }

    /// <summary>Each poll forgets what the one before it reported.</summary>
    private static void Poll(bool isNewFrame = false)
    {
        looked = Stopwatch.GetTimestamp();
        if (!SyntheticInput.IsAlone) WindowInput.Prepare();
        Raylib.PollInputEvents();
        // The pointer is counted from the lower edge, so the size comes first; it stays the same for the whole frame.
        if (isNewFrame) WindowFrame.Read();
        if (!SyntheticInput.IsAlone) WindowInput.Read();
        if (Raylib.WindowShouldClose()) Platform.Quit();
    }

    /// <summary>The world as it stands, without time going on.</summary>
    public static void DrawAgain()
    {
        Draw();
        Present();
    }

    private static void DrawIfDue()
    {
        if (Time.FrameCount % DrawsEvery != 0 || Raylib.IsWindowMinimized()) return;
        Draw();
        if (hasCard) Present();
    }

    private static void Draw()
    {
        try { Renderer3D.DrawFrame(); }
        finally
        {
            // What was thrown may come back in each frame: the last picture would stay for ever.
            if (Renderer3D.IsWindowStarted)
            {
                NativeWindow.StartDrawing();
                (isWaiting, finished) = (true, Stopwatch.GetTimestamp());
                work = Stopwatch.GetElapsedTime(begun, finished).TotalMilliseconds;
            }
        }
    }

    /// <summary>
    /// Waits until the last picture is painted, and shows it. Software drawing paints on while the next frame is prepared, so this comes as late as can be:
    /// when the window is needed for the next picture. Whoever has time left shows it at once.
    /// </summary>
    private static void Present()
    {
        if (!isWaiting) return;
        isWaiting = false;
        using var part = FrameProfile.In(FramePart.Showing);
        var asked = Stopwatch.GetTimestamp();
        Raylib.SwapScreenBuffer();
        // Not the time between: a picture may wait on purpose.
        PictureTiming.Add(work + Stopwatch.GetElapsedTime(asked).TotalMilliseconds, 1000.0 / FrameRate);
    }

    private static void WaitUntil(long due)
    {
        while (true)
        {
            var left = (due - Stopwatch.GetTimestamp()) * 1000.0 / Stopwatch.Frequency;
            if (left <= 0) return;
            // Sleeping is only exact to a millisecond or two; the rest is waited for.
            if (left <= 2) { Thread.SpinWait(200); continue; }
            Thread.Sleep((int)Math.Min(left - 1.5, 5));
            LookIn();
        }
    }
}
