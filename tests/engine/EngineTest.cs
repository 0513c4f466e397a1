namespace Haulvane.Engine.Tests;

/// <summary>Each test starts the engine anew and steps it by hand, without a window. What is logged as a failure lies in <see cref="Failures"/>.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> Failures = [];

    protected EngineTest()
    {
        PlatformLog.ToConsole = false;
        Services.ResetAll();
        PlatformLog.Written += (message, _, level) =>
        {
            if (level is LogLevel.Error or LogLevel.Exception or LogLevel.Assert) lock (Failures) Failures.Add(message);
        };
    }

    public virtual void Dispose() => Services.ResetAll();

    protected static void Step(int count, float seconds = 1f / 30)
    {
        for (var i = 0; i < count; i++) Loop.Step(seconds);
    }
}
