/*
 * Serves byte arrays over HTTP on the loopback interface so that tests can watch and disturb
 * downloads. One background thread accepts connections and gives each its own thread, where Answer
 * reads the request, logs it, calls Asked, and then looks up and sends the file. Tests change
 * Files and the switches while these threads run, which is why Files and Requests are concurrent
 * collections. Dispose closes the listener and thereby ends the accepting loop.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Haulvane.Game.Tests.Core;

/// <summary>A web server for files with ranges, and with the moods of real ones. One request for each connection.</summary>
internal sealed class FileServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public FileServer()
    {
        listener.Start();
        // Port 0 lets the system pick a free port, which can be read only after Start.
        Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Address { get; }

    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    /// <summary>"HEAD /a.zip", "GET /a.zip bytes=0-99".</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    public bool KnowsRanges { get; set; } = true;
    public bool AnswersHeads { get; set; } = true;

    /// <summary>How many bytes an answer brings before its connection breaks.</summary>
    public int CutAfter { get; set; } = int.MaxValue;

    /// <summary>Comes before each answer, with its method.</summary>
    public Action<string> Asked { get; set; } = _ => { };

    public List<string> Gets => [.. Requests.Where(r => r.StartsWith("GET"))];

    public void Dispose() => listener.Dispose();

    private void Serve()
    {
        while (true)
        {
            TcpClient client;
            try { client = listener.AcceptTcpClient(); }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException) { return; }
            new Thread(() =>
            {
                using (client)
                {
                    try { Answer(client); }
                    catch (Exception e) when (e is IOException or ObjectDisposedException) { }
                }
            })
            { IsBackground = true }.Start();
        }
    }

    private void Answer(TcpClient client)
    {
        var stream = client.GetStream();
        using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
        // A connection closed without a request gives null, which fails the pattern just as a line
        // without exactly three parts does.
        if (reader.ReadLine()?.Split(' ') is not [var method, var path, _]) return;
        string? asked = null;
        while (reader.ReadLine() is { Length: > 0 } line)
            if (line.StartsWith("Range:", StringComparison.OrdinalIgnoreCase)) asked = line[6..].Trim();
        Requests.Enqueue($"{method} {path} {asked}".TrimEnd());
        // Runs after the request is logged and before the file is looked up, so a handler can
        // still swap the file or hold the answer back.
        Asked(method);

        // && binds tighter than ||: a missing file gives 404 for every method, and AnswersHeads
        // affects HEAD alone.
        if (!Files.TryGetValue(path, out var file) || method == "HEAD" && !AnswersHeads)
        {
            stream.Write("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8);
            return;
        }
        var (from, end, status, place) = (0, file.Length, "200 OK", "");
        if (asked != null && KnowsRanges)
        {
            // Only the first range counts, and it needs both ends. The header's last byte is
            // inclusive while end is exclusive: bytes=0-99 of a 5000-byte file gives from 0, end
            // 100 and "bytes 0-99/5000". An end beyond the file is cut to its length.
            var range = RangeHeaderValue.Parse(asked).Ranges.First();
            (from, end) = ((int)range.From!.Value, (int)Math.Min(range.To!.Value + 1, end));
            (status, place) = ("206 Partial Content", $"Content-Range: bytes {from}-{end - 1}/{file.Length}\r\n");
        }
        // The tag is the MD5 of the content, so a swapped file of equal size still gets a new one.
        // Content-Length gives the full length even when CutAfter shortens the body, and so the
        // client can tell that bytes are missing.
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\n{place}ETag: \"{Convert.ToHexString(MD5.HashData(file))}\"\r\nContent-Length: {end - from}\r\nConnection: close\r\n\r\n"));
        if (method != "HEAD") stream.Write(file, from, Math.Min(end - from, CutAfter));
        // An orderly end on this side: whatever has been sent still arrives.
        client.Client.Shutdown(SocketShutdown.Send);
        // Reads until the client closes its side; only then does the caller dispose the
        // connection.
        while (stream.ReadByte() >= 0) { }
    }
}
