/*
 * Runs one update or download at a time as a routine, in builds whose mode is COMPLETE. The start
 * update loads both manifests, hands them to AssetManager, deletes unused bundles, copies packaged
 * archives, then downloads and unpacks what is listed; a later download relies on that
 * AssetManager state and does only the last step. Initialize has to come first, since its paths go
 * into the address and local path of the files. DownloaderManager answers through events, which
 * set _downloadComplete for the waiting routine or end the run. Completion and error events count
 * only if their sender is still _manager, which StopDownload clears.
 */
using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Brings downloaded content up to date, or fetches more of it. Each run ends in one of the two events.</summary>
public sealed class AssetBundleUpdater
{
    private const int ChunkSize = 1 << 20;

    private string _assetBundleServerPath = "", _assetBundleLocalPath = "", _assetBundleStreamingPath = "";
    private DownloaderManager? _manager;
    private IDisposable? _disposable;
    /// <summary>
    /// Values at the last progress change; the speed is measured against them.
    /// </summary>
    private long _totalBytesLast, _bytesReadLast;
    private double _timeLast;
    private bool _downloadComplete;

    public event Action<Exception>? UpdateError;
    public event Action? UpdateSuccess;

    /// <summary>
    /// The paths stand without a closing slash, because GetFileInfo puts one between path and name.
    /// </summary>
    public void Initialize(string assetBundlesServerPath, string assetBundlesLocalPath, string assetBundlesStreamingPath) =>
        (_assetBundleServerPath, _assetBundleLocalPath, _assetBundleStreamingPath) = (assetBundlesServerPath, assetBundlesLocalPath, assetBundlesStreamingPath);

    /// <summary>At every start. Only a build that downloads its content has anything to do.</summary>
    public void AssetBundleUpdate(AssetBundlesMode assetBundleMode)
    {
        Log.Temp("AssetBundleUpdater AssetBundleMode: " + assetBundleMode);
        Run(assetBundleMode, UpdateAssetBundle());
    }

    /// <summary>More content, by the ids of its packets; relies on the update at the start.</summary>
    public void AssetBundleDownload(AssetBundlesMode assetBundleMode, IEnumerable<int> dlcIds)
    {
        Log.Temp("AssetBundleDownload AssetBundleMode: " + assetBundleMode);
        Run(assetBundleMode, DownloadAssetBundle(dlcIds));
    }

    /// <summary>Ends the run without an event; what has arrived stays.</summary>
    public void StopDownload()
    {
        // The fields are emptied before the manager is cancelled, so the cancellation it then
        // reports no longer matches _manager and raises no UpdateError.
        var (manager, routine) = (_manager, _disposable);
        (_manager, _disposable) = (null, null);
        routine?.Dispose();
        manager?.StopDownload();
    }

    /// <summary>A size as the player reads it.</summary>
    public static string ConverSpeed(long totalByte)
    {
        // A speed can come out negative, when a part starts afresh and its count falls back to
        // zero.
        totalByte = Math.Max(0, totalByte);
        if (totalByte < 1024) return totalByte.ToString(Platform.Numbers) + Localization.GetText("loading.byte");
        // 1536 bytes give 1.5 in kilobytes; 3145728 give 3072 kilobytes and so 3 in megabytes.
        var kilobytes = totalByte / 1024f;
        return kilobytes < 1024 ? Rounded(kilobytes) + Localization.GetText("loading.kb") : Rounded(kilobytes / 1024) + Localization.GetText("loading.mb");

        static string Rounded(float value) => MathF.Round(value, 2, MidpointRounding.ToEven).ToString(Platform.Numbers);
    }

    private void Run(AssetBundlesMode mode, IEnumerator run)
    {
        // Other modes succeed within the call itself, so listeners have to be attached beforehand.
        if (mode != AssetBundlesMode.COMPLETE) { UpdateSuccess?.Invoke(); return; }
        StopDownload();
        _disposable = Routines.Start(run);
    }

    private IEnumerator UpdateAssetBundle()
    {
        Begin();
        var manifests = new ManifestManager(_assetBundleServerPath, _assetBundleLocalPath, ConfigureManager.AssetBundlesFolderName);
        yield return manifests.DownloadServerManifest();
        yield return manifests.DownloadLocalManifest();
        if (!manifests.LocalManifestIsLoaded || !manifests.ServerManifestIsLoaded)
        {
            DownloadError(new IOException("CAN'T LOAD ManifestManager"));
            yield break;
        }
        var packets = AssetManager.Instance;
        // DeleteUnusedAssets and GetAssetsForUpdate read the manifests that Initialization stores,
        // so it goes first.
        packets.Initialization(manifests);
        packets.DeleteUnusedAssets(_assetBundleLocalPath);
        var files = GetFileInfo(packets.GetAssetsForUpdate());
        // Comes before Download, which accepts a local .zip whose length equals the server's size
        // and fetches the rest.
        foreach (var file in files) yield return CopyFromPackagedAssets(file);
        yield return Download(files);
        // Comes after everything is fetched and unpacked. Download returns no result to check: its
        // failures dispose this routine through Fail.
        packets.SaveServerManifest();
        Succeed();
    }

    private IEnumerator DownloadAssetBundle(IEnumerable<int> dlcIds)
    {
        Begin();
        // Before the first update AssetManager holds no manifests; the list is then empty and
        // nothing is fetched.
        yield return Download(GetFileInfo(AssetManager.Instance.GetAssetsForDownload(dlcIds)));
        Succeed();
    }

    private static void Begin()
    {
        Header("assetbundle.update");
        TruckAnalytics.Instance.LogEvent("APP_DOWNLOADER_STARTED");
    }

    private void Succeed()
    {
        Header("assetbundle.success");
        TruckAnalytics.Instance.LogEvent("APP_DOWNLOADER_COMPLETED");
        // The run is closed before the event, since a listener may start the next one, which a
        // later StopDownload would end.
        StopDownload();
        UpdateSuccess?.Invoke();
    }

    private DownloaderFileInfo[] GetFileInfo(IEnumerable<string> names) =>
        [.. names.Select(name => new DownloaderFileInfo($"{_assetBundleServerPath}/{name}", $"{_assetBundleLocalPath}/{name}", $"{_assetBundleStreamingPath}/{name}"))];

    /// <summary>An archive that came with the program needs no download; a little of it in each frame.</summary>
    private static IEnumerator CopyFromPackagedAssets(DownloaderFileInfo file)
    {
        // A copy cut short also counts as existing here; its length is wrong, so DownloaderFile
        // deletes it and downloads the archive.
        if (File.Exists(file.LocalPath) || Path.GetExtension(file.LocalPath) != ".zip") yield break;
        var request = Web.Get(file.StreamingPath);
        yield return request;
        // A packaged copy that can't be read is no failure: the archive is downloaded instead.
        if (request.Error != null) yield break;
        // An archive of 2.5 MiB takes three rounds, of 1, 1 and 0.5 MiB.
        for (var at = 0; at < request.Bytes.Length; at += ChunkSize)
        {
            if (!Append(file.LocalPath, request.Bytes.AsSpan(at, Math.Min(ChunkSize, request.Bytes.Length - at)))) yield break;
            yield return null;
        }
    }

    /// <summary>
    /// Opens and closes the file for each chunk, so that a run disposed between two frames leaves
    /// no handle open. False ends the copying, not the run.
    /// </summary>
    private static bool Append(string path, ReadOnlySpan<byte> bytes)
    {
        try
        {
            using var file = new FileStream(path, FileMode.Append);
            file.Write(bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"A packaged archive can't be copied to {path}: {e.Message}");
            return false;
        }
    }

    private IEnumerator Download(DownloaderFileInfo[] files)
    {
        (_totalBytesLast, _bytesReadLast, _timeLast, _downloadComplete) = (0, 0, Time.RealTime, false);
        // Set before Download starts, as the handlers compare the sender with it. An empty list
        // completes too, so the wait below ends.
        _manager = new DownloaderManager();
        _manager.ProgressChanged += OnDownloadProgressChanged;
        _manager.Completed += OnDownloadComplete;
        _manager.Error += OnDownloadError;
        _ = _manager.Download(files);
        yield return null;
        while (!_downloadComplete) yield return null;
        foreach (var file in files)
        {
            if (!File.Exists(file.LocalPath) || Path.GetExtension(file.LocalPath) != ".zip") continue;
            Header("assetbundle.unpacking");
            // Unpacking blocks until the archive is done; this frame lets the header show first.
            yield return null;
            if (Unpack(file.LocalPath) is not { } failure) continue;
            // Goes to Fail and not through DownloadError, whose header would replace this one.
            Header("assetbundle.unpacking.error");
            Fail(failure);
            yield break;
        }
        GC.Collect();
    }

    /// <summary>Null when all went well. A useless archive goes, so that the next run fetches it anew; one that only met a full disk stays.</summary>
    private static Exception? Unpack(string archive)
    {
        try
        {
            // The inner block closes the stream before the archive is deleted; Windows refuses to
            // delete a file held open this way.
            using (var file = File.OpenRead(archive)) Archives.Unpack(file, Path.GetDirectoryName(archive)!);
            File.Delete(archive);
            return null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            if (e is InvalidDataException) File.Delete(archive);
            return e;
        }
    }

    private void OnDownloadComplete(object? sender, DownloadCompletedArgs args) => _downloadComplete |= sender == _manager;

    private void OnDownloadError(object? sender, DownloadErrorArgs args)
    {
        // A run that was ended from here has no more to say.
        if (sender == _manager) DownloadError(args.Error);
    }

    private void OnDownloadProgressChanged(object? sender, DownloadProgressChangedArgs args)
    {
        // The total grows while the sizes of the files come in.
        if (args.TotalBytes != _totalBytesLast)
        {
            _totalBytesLast = args.TotalBytes;
            CanvasLoading.instance.SetHeader(Localization.Format("assetbundle.size", ConverSpeed(args.TotalBytes)));
        }
        if (args.TotalBytesRead == _bytesReadLast) return;
        // Measured since the count last changed, pauses included: 3 MiB more after 2 seconds gives
        // 1.5 MiB a second.
        var speed = (long)((args.TotalBytesRead - _bytesReadLast) / (Time.RealTime - _timeLast));
        (_bytesReadLast, _timeLast) = (args.TotalBytesRead, Time.RealTime);
        CanvasLoading.instance.SetHeader(Localization.Format("assetbundle.loading", ConverSpeed(args.TotalBytesRead), ConverSpeed(args.TotalBytes), ConverSpeed(speed)));
    }

    private void DownloadError(Exception e)
    {
        Log.Temp("OnDownloadError:" + e.Message);
        Header("assetbundle.loading.error");
        Fail(e);
    }

    private void Fail(Exception e)
    {
        StopDownload();
        UpdateError?.Invoke(e);
    }

    private static void Header(string key) => CanvasLoading.instance.SetHeader(Localization.GetText(key));
}
