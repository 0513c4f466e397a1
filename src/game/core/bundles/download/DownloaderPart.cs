using System.Net;
using System.Net.Http.Headers;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The file on the server is not the one that this run began with.</summary>
internal sealed class FileChangedException(string url) : IOException($"{url} has changed on the server.");

/// <summary>One stretch of a file, kept in a file of its own until the whole is there.</summary>
internal sealed class DownloaderPart
{
    private const int MAX_BUFFER_SIZE = 1 << 20;

    /// <summary>A connection that brings nothing for so long is given up.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(60);

    private static readonly SemaphoreSlim connections = new(4);
    private readonly string url, version, localPath;
    private readonly long start, length, fileSize;
    private long totalBytesRead;

    /// <summary>Goes on from what an earlier run has left.</summary>
    public DownloaderPart(string url, long start, long fileSize, string version, string localPath)
    {
        (this.url, this.start, this.fileSize, this.version, this.localPath) = (url, start, fileSize, version, localPath);
        length = Math.Min(DownloaderFile.MAX_PART_SIZE, fileSize - start);
        using var file = new FileStream(localPath, FileMode.OpenOrCreate);
        if (file.Length > length) file.SetLength(0);
        totalBytesRead = file.Length;
    }

    /// <summary>The end of a last part that is not full lies one beyond the file; servers answer up to the last byte.</summary>
    private long To => Math.Min(start + DownloaderFile.MAX_PART_SIZE - 1, fileSize);

    public long TotalBytesRead => Interlocked.Read(ref totalBytesRead);

    /// <summary>What tells one version of a file from another; empty when the server says nothing.</summary>
    public static string VersionOf(HttpResponseMessage answer) => answer.Headers.ETag?.Tag ?? answer.Content.Headers.LastModified?.ToString("R") ?? "";

    public async Task Download(CancellationToken stop)
    {
        if (TotalBytesRead == length) return;
        // Whoever waits for a free connection is not silent.
        await connections.WaitAsync(stop);
        try { await Fetch(stop); }
        finally { connections.Release(); }
    }

    private async Task Fetch(CancellationToken stop)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
        limit.CancelAfter(LongestSilence);
        var from = start + TotalBytesRead;
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        request.Headers.Range = new RangeHeaderValue(from, To);
        request.Headers.ConnectionClose = true;
        using var answer = await Web.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
        answer.EnsureSuccessStatusCode();
        var unwanted = Check(answer, from);
        await using var body = await answer.Content.ReadAsStreamAsync(limit.Token);
        await using var file = new FileStream(localPath, FileMode.Append);
        await Receive(body, file, unwanted, limit);
    }

    /// <summary>How many bytes of the answer lie before the ones that are missing.</summary>
    private long Check(HttpResponseMessage answer, long from)
    {
        var range = answer.Content.Headers.ContentRange;
        var size = answer.StatusCode == HttpStatusCode.PartialContent ? range?.Length : answer.Content.Headers.ContentLength;
        if (size != fileSize || VersionOf(answer) is { Length: > 0 } now && now != version) throw new FileChangedException(url);
        if (answer.StatusCode != HttpStatusCode.PartialContent)
        {
            // The server knows no ranges and sends the whole file: this part starts afresh.
            File.WriteAllBytes(localPath, []);
            Interlocked.Exchange(ref totalBytesRead, 0);
            return start;
        }
        return range?.From == from ? 0 : throw new InvalidDataException($"{url} answers with another range than asked for.");
    }

    private async Task Receive(Stream body, Stream file, long unwanted, CancellationTokenSource limit)
    {
        var buffer = new byte[MAX_BUFFER_SIZE];
        while (TotalBytesRead < length)
        {
            var most = unwanted > 0 ? unwanted : length - TotalBytesRead;
            var count = await body.ReadAsync(buffer.AsMemory(0, (int)Math.Min(most, buffer.Length)), limit.Token);
            if (count == 0) throw new EndOfStreamException($"{url} ended too early.");
            limit.CancelAfter(LongestSilence);
            if (unwanted > 0) { unwanted -= count; continue; }
            await file.WriteAsync(buffer.AsMemory(0, count), limit.Token);
            Interlocked.Add(ref totalBytesRead, count);
        }
    }
}
