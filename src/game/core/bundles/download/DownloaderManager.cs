using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Core;

/// <summary>
/// Fetches files over several connections, in parts that a later run takes up where this one stopped.
/// Each run ends in exactly one of <see cref="Completed"/> and <see cref="Error"/>, on the main thread.
/// </summary>
public sealed class DownloaderManager : IDisposable
{
    private const int _connectionLimit = 4;
    private CancellationTokenSource? _cancellationTokenSource;
    private IDisposable? _disposables;
    private DownloaderFile[] _downloaderFiles = [];

    /// <summary>Once a second, the sums over all files.</summary>
    public event EventHandler<DownloadProgressChangedArgs>? ProgressChanged;
    public event EventHandler<DownloadCompletedArgs>? Completed;
    public event EventHandler<DownloadErrorArgs>? Error;

    /// <summary>To be called on the main thread. The task never fails: listen to the events.</summary>
    public async Task Download(params DownloaderFileInfo[] filesinfo)
    {
        StopDownload();
        var run = _cancellationTokenSource = new CancellationTokenSource();
        var files = _downloaderFiles = Array.ConvertAll(filesinfo, static info => new DownloaderFile(info));
        _disposables = Observable.Interval(TimeSpan.FromSeconds(1), Clocks.Unscaled).Subscribe(_ => OnDownloadProgressChanged());
        Exception? failure = null;
        try
        {
            await Task.Run(() => ForEach(files, static (file, stop) => file.DownloadSize(stop), run.Token));
            await Task.Run(() => ForEach(files, static (file, stop) => file.DownloadFile(stop), run.Token));
        }
        catch (Exception e) { failure = e; }
        if (run.IsCancellationRequested) failure ??= new OperationCanceledException();
        if (_cancellationTokenSource == run) StopDownload();
        if (failure == null) Completed?.Invoke(this, new());
        else Error?.Invoke(this, new(failure));
    }

    /// <summary>Ends a run; what has arrived stays for the next one.</summary>
    public void StopDownload()
    {
        _disposables?.Dispose();
        _cancellationTokenSource?.Cancel();
        (_disposables, _cancellationTokenSource, _downloaderFiles) = (null, null, []);
    }

    public void Dispose() => StopDownload();

    /// <summary>A few at a time; the first that fails ends the others.</summary>
    internal static Task ForEach<T>(IEnumerable<T> items, Func<T, CancellationToken, Task> work, CancellationToken stop) =>
        Parallel.ForEachAsync(items, new ParallelOptions { MaxDegreeOfParallelism = _connectionLimit, CancellationToken = stop }, (item, token) => new ValueTask(work(item, token)));

    private void OnDownloadProgressChanged() =>
        ProgressChanged?.Invoke(this, new(_downloaderFiles.Sum(f => f.TotalBytesRead), _downloaderFiles.Sum(f => f.FileSize)));
}
