namespace Haulvane.Engine;

/// <summary>Keeps a second game from the same saves. Whoever starts it again gets the first one's window.</summary>
public sealed class RunningGame : IDisposable
{
    private const float LookEvery = 0.5f;
    private readonly FileStream held;
    private readonly string call;
    private float waited;

    private RunningGame(FileStream held, string call)
    {
        (this.held, this.call) = (held, call);
        File.Delete(call);
        Loop.Input += Listen;
    }

    /// <summary>Another start asked for the game.</summary>
    public event Action? Called;

    /// <summary>Null when a game runs on that folder already; it has been called to the front then.</summary>
    /// <exception cref="IOException">Nothing can be written there. Or an <see cref="UnauthorizedAccessException"/>.</exception>
    public static RunningGame? Claim(string folder)
    {
        var call = folder + "/running.call";
        try { return new(new(folder + "/running", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), call); }
        catch (IOException e) when (IsTaken(e))
        {
            File.WriteAllText(call, "");
            return null;
        }
    }

    public void Dispose()
    {
        Loop.Input -= Listen;
        held.Dispose();
    }

    // As each system says that somebody else holds the file.
    private static bool IsTaken(IOException e) => e.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsLinux() ? 11 : 35);

    private void Listen()
    {
        if ((waited += Time.UnscaledDelta) < LookEvery) return;
        waited = 0;
        if (!File.Exists(call)) return;
        File.Delete(call);
        Called?.Invoke();
    }
}
