using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The game's numbered log. Every operation may be called from any thread.</summary>
public static class Log
{
    private static readonly Lock Gate = new();
    private static long logNum;

    public static void Temp(string? message) => PrintLog(message, LogLevel.Info);
    public static void Temp(string format, params object?[] args) => Temp(Utility.Format(format, args));
    public static void Warning(string? message) => PrintLog(message, LogLevel.Warning);
    public static void Warning(string format, params object?[] args) => Warning(Utility.Format(format, args));
    public static void Error(string? message) => PrintLog(message, LogLevel.Error);
    public static void Error(string format, params object?[] args) => Error(Utility.Format(format, args));
    public static void Exception(Exception e) => PlatformLog.Exception(e);

    private static void PrintLog(string? message, LogLevel level)
    {
        if (string.IsNullOrEmpty(message)) return;

        // Numbered and written under one lock, so that the numbers stand in order.
        lock (Gate) PlatformLog.Write($"[{logNum++}]{message}", level);
    }
}
