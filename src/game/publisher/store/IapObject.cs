/*
 * Holds what shall happen when a purchase is paid or fails. OnBuy and OnError set the callbacks in
 * a chain, each replacing the one before.
 */
namespace Haulvane.Game.Publisher;

public delegate void IAPCallback();

/// <summary>A purchase that has been asked for. Each callback runs at most once.</summary>
public class IapObject
{
    public IAPCallback? onError, onFinished;

    public void Finished() => Run(ref onFinished);

    public void Error() => Run(ref onError);

    private static void Run(ref IAPCallback? callback)
    {
        var run = callback;
        // Cleared before the call, so a callback that buys again can set a new one without losing
        // it.
        callback = null;
        run?.Invoke();
    }
}

public static class IAPExtention
{
    public static T OnBuy<T>(this T t, IAPCallback action) where T : IapObject
    {
        t.onFinished = action;
        return t;
    }

    public static T OnError<T>(this T t, IAPCallback action) where T : IapObject
    {
        t.onError = action;
        return t;
    }
}
