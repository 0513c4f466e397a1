/*
 * Downloads a file to its local path through part files that outlast a stop or a lost connection.
 * DownloaderManager runs DownloadSize for all files before DownloadFile, because size and version
 * decide how the file is cut and whether old parts still fit. DownloadFile drops parts of another
 * version, lets DownloaderPart complete the rest and joins them. Progress is read while workers
 * write the counts, hence the Interlocked and Volatile access.
 */
using System.Globalization;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>One file of a run: its size, then its parts side by side, then all of them in one.</summary>
internal sealed class DownloaderFile(DownloaderFileInfo info)
{
    public const long MAX_PART_SIZE = 32L << 20;

    private long fileSize;
    private bool _isDownloaded;
    private DownloaderPart[] _parts = [];
    private string version = "";

    public long FileSize => Interlocked.Read(ref fileSize);

    /// <summary>
    /// Rounds up: 70 MiB make three parts of 32, 32 and 6 MiB; an empty file has none.
    /// </summary>
    public int PartCount => (int)((FileSize + MAX_PART_SIZE - 1) / MAX_PART_SIZE);

    public long TotalBytesRead => Volatile.Read(ref _isDownloaded) ? FileSize : Volatile.Read(ref _parts).Sum(p => p.TotalBytesRead);

    public async Task DownloadSize(CancellationToken stop)
    {
        try
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
            limit.CancelAfter(DownloaderPart.LongestSilence);
            using var head = new HttpRequestMessage(HttpMethod.Head, info.Url);
            using var answer = await Web.Client.SendAsync(head, limit.Token);
            answer.EnsureSuccessStatusCode();
            Interlocked.Exchange(ref fileSize, answer.Content.Headers.ContentLength ?? throw new InvalidDataException("The server does not tell the size."));
            version = DownloaderPart.VersionOf(answer);
        }
        catch (Exception e)
        {
            Log.Error("Url: {0} Exeption {1} ", info.Url, e.Message);
            throw;
        }
    }

    public async Task DownloadFile(CancellationToken stop)
    {
        if (File.Exists(info.LocalPath))
        {
            // A .zip of the right length counts as finished, be it a packaged copy or an archive
            // still waiting to be unpacked.
            if (new FileInfo(info.LocalPath).Length == FileSize && Path.GetExtension(info.LocalPath) == ".zip")
            {
                Volatile.Write(ref _isDownloaded, true);
                return;
            }
            File.Delete(info.LocalPath);
        }
        Directory.CreateDirectory(Path.GetDirectoryName(info.LocalPath)!);
        // Has to precede the building of the parts, whose constructor takes the length of a part
        // file on disk as progress.
        DropPartsOfAnotherVersion();
        Volatile.Write(ref _parts, [.. Enumerable.Range(0, PartCount).Select(i => new DownloaderPart(info.Url, i * MAX_PART_SIZE, FileSize, version, PartPath(i)))]);
        try { await DownloaderManager.ForEach(_parts, static (part, token) => part.Download(token), stop); }
        catch (FileChangedException)
        {
            // Other failures skip this, and the next run goes on from the parts.
            DropParts();
            throw;
        }
        await CombinePart(stop);
        Volatile.Write(ref _isDownloaded, true);
    }

    private string PartPath(int index) => string.Create(CultureInfo.InvariantCulture, $"{info.LocalPath}.tmp{index}");

    /// <summary>Beside the parts stands which version of the file they belong to: parts of two would make a corrupt whole.</summary>
    private string VersionPath => info.LocalPath + ".tmp";

    private void DropPartsOfAnotherVersion()
    {
        var now = string.Create(CultureInfo.InvariantCulture, $"{FileSize} {version}");
        if (FileIOManager.FileConvertToString(VersionPath) == now) return;
        DropParts();
        File.WriteAllText(VersionPath, now);
    }

    private void DropParts()
    {
        // The version goes first: if deleting stops halfway, the parts left over match no version
        // and are dropped next time.
        File.Delete(VersionPath);
        foreach (var path in Directory.EnumerateFiles(Path.GetDirectoryName(info.LocalPath)!, Path.GetFileName(info.LocalPath) + ".tmp*")) File.Delete(path);
    }

    private async Task CombinePart(CancellationToken stop)
    {
        await using (var whole = new FileStream(info.LocalPath, FileMode.Create, FileAccess.Write))
        {
            for (var i = 0; i < PartCount; i++)
            {
                await using (var part = File.OpenRead(PartPath(i))) await part.CopyToAsync(whole, stop);
                // Deleting each part once it is copied keeps the extra disk space to about one
                // part. After an interruption the next run fetches the deleted parts again and
                // keeps the others.
                File.Delete(PartPath(i));
            }
            if (whole.Length != FileSize) throw new InvalidDataException($"{info.Url} has {FileSize} bytes, and {whole.Length} arrived.");
        }
        File.Delete(VersionPath);
    }
}
