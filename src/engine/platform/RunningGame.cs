namespace Haulvane.Engine;

/// <summary>Keeps a second game from the same saves. Whoever starts it again gets the first one's window.</summary>
public sealed class RunningGame : IDisposable
{
    private const float LookEvery = 0.5f;
    private readonly string mark, call;
    private FileStream? held;
    private float waited;

    private RunningGame(string folder) => (mark, call) = (folder + "/running", folder + "/running.call");

    /// <summary>Another start asked for the game.</summary>
    public event Action? Called;

    /// <summary>
    /// Nothing could be written in the folder, and once that was mended another game was quicker. The saves are that one's now:
    /// whoever hears this ends at once, and writes nothing more.
    /// </summary>
    public event Action? Overtaken;

    /// <summary>Null when a game runs on that folder already; it has been called to the front then. Where nothing can be written yet, each frame begins with another try.</summary>
    public static RunningGame? Claim(string folder)
    {
        var game = new RunningGame(folder);
        if (game.IsTaken()) return null;
        if (game.held == null) PlatformLog.Error($"Nothing can be written to {folder}.");
        Loop.Input += game.Listen;
        return game;
    }

    public void Dispose()
    {
        Loop.Input -= Listen;
        held?.Dispose();
    }

    private bool IsTaken()
    {
        try
        {
            held = Hold();
            File.Delete(call);
        }
        catch (IOException e) when (IsHeldElsewhere(e))
        {
            CallOther();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return false;
    }

    /// <summary>Who may only read another user's file can hold it too.</summary>
    private FileStream Hold()
    {
        try { return new(mark, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (UnauthorizedAccessException) { return new(mark, FileMode.Open, FileAccess.Read, FileShare.None); }
    }

    // As each system says that somebody else holds the file.
    private static bool IsHeldElsewhere(IOException e) => e.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsLinux() ? 11 : 35);

    private void CallOther()
    {
        try { File.WriteAllText(call, ""); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { PlatformLog.Error($"The running game can't be called: {e.Message}"); }
    }

    private void Listen()
    {
        if (held == null && IsTaken())
        {
            Loop.Input -= Listen;
            Overtaken?.Invoke();
            return;
        }
        if ((waited += Time.UnscaledDelta) < LookEvery) return;
        waited = 0;
        if (File.Exists(call) && IsAnswered()) Called?.Invoke();
    }

    /// <summary>A call that can't be taken away would never end.</summary>
    private bool IsAnswered()
    {
        try { File.Delete(call); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
        return true;
    }
}
