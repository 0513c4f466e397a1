namespace Haulvane.Engine;

public enum LogLevel { Error, Assert, Warning, Info, Exception }

/// <summary>The lowest log: every line of the process passes here. Safe from any thread.</summary>
public static class PlatformLog
{
    /// <summary>Subscribers that are being told on this thread.</summary>
    [ThreadStatic] private static List<Delegate>? telling;

    /// <summary>Message, stack, level; on the thread that logs. A subscriber that logs is not called for its own line.</summary>
    public static event Action<string, string, LogLevel>? Written;

    /// <summary>Whether warnings and errors also go to the console. Whoever wants to read everything listens.</summary>
    public static bool ToConsole { get; set; } = true;

    public static void Info(string message) => Write(message, LogLevel.Info);
    public static void Warning(string message) => Write(message, LogLevel.Warning);
    public static void Error(string message) => Write(message, LogLevel.Error);

    public static void Exception(Exception e, string? where = null) =>
        Write(where is null or "" ? $"{e.GetType().Name}: {e.Message}" : $"{where}: {e.GetType().Name}: {e.Message}", LogLevel.Exception, e.StackTrace ?? "");

    public static void Write(string message, LogLevel level, string stack = "")
    {
        if (ToConsole && level != LogLevel.Info) Console.Error.WriteLine(stack.Length > 0 ? $"{message}\n{stack}" : message);
        telling ??= [];
        foreach (var subscriber in Delegate.EnumerateInvocationList(Written))
        {
            if (telling.Contains(subscriber)) continue;
            telling.Add(subscriber);
            try { subscriber(message, stack, level); }
            catch (Exception e) { if (ToConsole) Console.Error.WriteLine(e); }
            finally { telling.Remove(subscriber); }
        }
    }

    internal static void Reset() => Written = null;
}
