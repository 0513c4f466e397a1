namespace Haulvane.Engine;

/// <summary>A bundle being opened, read on another thread.</summary>
public sealed class BundleOperation : Operation
{
    private readonly Task<Bundle?> work;

    internal BundleOperation(Func<Bundle?> open) => work = Task.Run(open);

    public Bundle? Bundle { get; private set; }

    internal override void Step()
    {
        if (IsOver(work)) Finish((Bundle = work.Result) != null);
    }
}

/// <summary>An asset being made out of its bundle's data, on another thread.</summary>
public sealed class AssetOperation<T> : Operation where T : class
{
    private readonly Task<T?> work;

    internal AssetOperation(Func<T?> load) => work = Task.Run(load);

    public T? Asset { get; private set; }

    internal override void Step()
    {
        if (IsOver(work)) Finish((Asset = work.Result) != null);
    }
}
