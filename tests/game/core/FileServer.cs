using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace Haulvane.Game.Tests.Core;

/// <summary>A web server for files with ranges, and with the moods of real ones.</summary>
internal sealed class FileServer : IDisposable
{
    private readonly HttpListener listener = new();

    public FileServer()
    {
        using (var port = new TcpListener(IPAddress.Loopback, 0))
        {
            port.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)port.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Address { get; }

    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    /// <summary>"HEAD /a.zip", "GET /a.zip bytes=0-99".</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    public bool KnowsRanges { get; set; } = true;
    public bool TellsVersions { get; set; } = true;
    public bool AnswersHeads { get; set; } = true;

    /// <summary>How many bytes an answer brings before its connection breaks.</summary>
    public int CutAfter { get; set; } = int.MaxValue;

    /// <summary>Comes before each answer.</summary>
    public Action<HttpListenerRequest> Asked { get; set; } = _ => { };

    public List<string> Gets => [.. Requests.Where(r => r.StartsWith("GET"))];

    public void Dispose() => listener.Close();

    private void Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try { context = listener.GetContext(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException) { return; }
            ThreadPool.QueueUserWorkItem(_ =>
            {
                try { Answer(context); }
                catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or IOException or InvalidOperationException) { }
            });
        }
    }

    private void Answer(HttpListenerContext context)
    {
        var (request, answer) = (context.Request, context.Response);
        var asked = request.Headers["Range"];
        Requests.Enqueue($"{request.HttpMethod} {request.Url!.AbsolutePath} {asked}".TrimEnd());
        Asked(request);
        if (!Files.TryGetValue(request.Url.AbsolutePath, out var file) || request.HttpMethod == "HEAD" && !AnswersHeads)
        {
            answer.StatusCode = 404;
            answer.Close();
            return;
        }
        var (from, to) = (0L, file.Length - 1L);
        if (TellsVersions) answer.Headers["ETag"] = $"\"{Convert.ToHexString(MD5.HashData(file.AsSpan(0, Math.Min(1000, file.Length))))}\"";
        if (asked != null && KnowsRanges)
        {
            var range = RangeHeaderValue.Parse(asked).Ranges.First();
            (from, to) = (range.From!.Value, Math.Min(range.To!.Value, to));
            answer.StatusCode = 206;
            answer.Headers["Content-Range"] = $"bytes {from}-{to}/{file.Length}";
        }
        answer.ContentLength64 = to - from + 1;
        if (request.HttpMethod != "HEAD")
        {
            var count = (int)Math.Min(to - from + 1, CutAfter);
            answer.OutputStream.Write(file, (int)from, count);
            if (count < to - from + 1)
            {
                answer.OutputStream.Flush();
                // What has been sent arrives before the connection breaks.
                Thread.Sleep(50);
                answer.Abort();
                return;
            }
        }
        answer.Close();
    }
}
