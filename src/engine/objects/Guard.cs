namespace Haulvane.Engine;

/// <summary>One failing callback is logged with its stack and hurts no other.</summary>
internal static class Guard
{
    public static void Run(Action action, Entity? whose = null)
    {
        try { action(); }
        catch (Exception e) { PlatformLog.Exception(e, whose?.Name); }
    }

    /// <summary>With a static lambda it makes no garbage.</summary>
    public static void Run<T>(T x, Action<T> action, Entity? whose = null)
    {
        try { action(x); }
        catch (Exception e) { PlatformLog.Exception(e, whose?.Name); }
    }

    /// <summary>Each listener for itself, in the order of adding.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { PlatformLog.Exception(e); }
        }
    }

    /// <inheritdoc cref="Raise(Action?)"/>
    public static void Raise<T>(Action<T>? listeners, T argument, Entity? whose = null)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(argument); }
            catch (Exception e) { PlatformLog.Exception(e, whose?.Name); }
        }
    }
}
