/*
 * Runs one web request or file read on the thread pool and keeps its outcome for others to look
 * at. The constructor starts Run at once, and Run awaits the work that Web.Send chose: Ask for
 * http and https, Read for files. Either gives back an Answer, while an exception ends up as text
 * in Error. Done is set last, so the results count only after it, or after Completion or Wait.
 */
using System.Net.Http.Headers;

namespace Haulvane.Engine;

/// <summary>One request under way: yield it from a routine, await <see cref="Completion"/>, look at <see cref="Operation.Done"/>, or <see cref="Wait"/>.</summary>
public sealed class WebRequest : Operation
{
    private readonly CancellationTokenSource stop;
    /// <summary>
    /// Replaced only when the work returns. After an exception, even for an answer that was too
    /// long, Status stays 0, Length -1 and Bytes empty.
    /// </summary>
    private Answer answer = new();

    internal WebRequest(Func<CancellationTokenSource, Task<Answer>> work, float timeout)
    {
        // Must be set before Run starts, which hands it to the work. The countdown begins here,
        // and Abort cancels the same source.
        stop = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        Completion = Task.Run(() => Run(work));
    }

    /// <summary>Never fails: look at <see cref="Error"/>.</summary>
    public Task Completion { get; }

    /// <summary>Null when all went well.</summary>
    public string? Error { get; private set; }

    /// <summary>The server's code; 200 for a file that was read, 0 without an answer.</summary>
    public int Status => answer.Status;

    public byte[] Bytes => answer.Bytes;

    public string Text => System.Text.Encoding.UTF8.GetString(answer.Bytes);

    /// <summary>The length that the server names, or -1; also for headers alone.</summary>
    public long Length => answer.Length;

    public string? Header(string name) => answer.Headers.GetValueOrDefault(name);

    public void Abort() { if (!Done) stop.Cancel(); }

    /// <summary>Holds the calling thread until the request is done.</summary>
    public WebRequest Wait()
    {
        Completion.GetAwaiter().GetResult();
        return this;
    }

    /// <summary>
    /// Nothing to do per frame, since Run sets Done itself from its own thread.
    /// </summary>
    internal override void Step() { }

    internal static async Task<Answer> Ask(HttpRequestMessage message, long greatest, Action? received, CancellationToken stop)
    {
        using var _ = message;
        using var response = await Web.Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, stop).ConfigureAwait(false);
        var answer = new Answer { Status = (int)response.StatusCode, Length = response.Content.Headers.ContentLength ?? -1 };
        foreach (var (name, values) in response.Headers.Concat(response.Content.Headers)) answer.Headers[name] = string.Join(", ", values);
        // Must come before the check of the length: Web.Head allows 0 bytes, so any named length
        // above that would throw.
        if (message.Method == HttpMethod.Head) return answer;
        // Refuses early by the named length; an unnamed one is -1, passes, and is counted in
        // ReadUpTo.
        if (answer.Length > greatest) throw new HttpRequestException("The answer is too long.");
        await using var stream = await response.Content.ReadAsStreamAsync(stop).ConfigureAwait(false);
        answer.Bytes = await ReadUpTo(stream, greatest, received, stop).ConfigureAwait(false);
        return answer;
    }

    internal static async Task<Answer> Read(string path, bool lengthOnly, RangeHeaderValue? part, CancellationToken stop)
    {
        await using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, 4096, useAsync: true);
        var answer = new Answer { Status = 200, Length = file.Length };
        if (lengthOnly) return answer;
        // Both ends are included, and the last is cut to the file: bytes 4 to 100 of a 10-byte
        // file become 4 to 9, so 6 bytes. A start beyond the end gives none.
        var (from, to) = part?.Ranges.First() is { } range ? (range.From ?? 0, Math.Min(range.To ?? long.MaxValue, file.Length - 1)) : (0, file.Length - 1);
        answer.Bytes = new byte[Math.Max(0, to - from + 1)];
        file.Position = from;
        await file.ReadExactlyAsync(answer.Bytes, stop).ConfigureAwait(false);
        return answer;
    }

    private static async Task<byte[]> ReadUpTo(Stream stream, long greatest, Action? received, CancellationToken stop)
    {
        var bytes = new MemoryStream();
        var buffer = new byte[81920];
        int count;
        while ((count = await stream.ReadAsync(buffer, stop).ConfigureAwait(false)) > 0)
        {
            if (bytes.Length + count > greatest) throw new HttpRequestException("The answer is too long.");
            bytes.Write(buffer, 0, count);
            // For a long request this starts the countdown anew, so only a silence ends it.
            received?.Invoke();
        }
        return bytes.ToArray();
    }

    private async Task Run(Func<CancellationTokenSource, Task<Answer>> work)
    {
        try
        {
            answer = await work(stop).ConfigureAwait(false);
            // The answer is kept, so the body of an error page can still be read.
            if (Status >= 400) Error = $"HTTP/1.1 {Status}";
        }
        catch (OperationCanceledException) { Error = "The request was ended or took too long."; }
        catch (Exception e) { Error = e.Message; }
        Succeeded = Error == null;
        // The main thread looks at this one first; all else must be there by then.
        Thread.MemoryBarrier();
        Done = true;
    }

    internal sealed class Answer
    {
        public int Status;
        public long Length = -1;
        public byte[] Bytes = [];
        public Dictionary<string, string> Headers = new(StringComparer.OrdinalIgnoreCase);
    }
}
