/*
 * Serves an HTML page to a browser over loopback HTTP, then exchanges text with it through a
 * WebSocket. The constructor begins to listen and writes a script with the socket's address into
 * the page; requests are answered after Start. One request takes the page, a second one from that
 * page becomes the conversation in Talk, which sends the scripts queued by Run and listens at the
 * same time. What the page says comes out through Message, Loaded and Lost, called on threads of
 * the pool and not on that of the game.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;

namespace Haulvane.Engine;

/// <summary>
/// Hands one page to one browser on this machine, and keeps a socket to it. The port is random; the page and the socket
/// each answer once to a secret of their own, so that no other page or program can talk with the game.
/// </summary>
internal sealed class PageServer : IDisposable
{
    private const int LongestRequest = 16 << 10, LongestMessage = 1 << 20;
    /// <summary>
    /// Time for a request to be read and answered. The conversation in Talk is not bound by it and
    /// lasts until either side ends it.
    /// </summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Ends all waiting when cancelled, and is also the lock that guards the two keys.
    /// </summary>
    private readonly CancellationTokenSource stop = new();
    private readonly Channel<string> scripts = Channel.CreateUnbounded<string>();
    private readonly string html;
    /// <summary>
    /// Null once used. A null socketKey also ends the loop in Accept.
    /// </summary>
    private string? pageKey = NewKey(), socketKey = NewKey();

    public PageServer(string html, string? baseAddress)
    {
        // Must come before the addresses are made: the system picks the port now, and until then
        // LocalEndpoint says 0.
        listener.Start();
        Address = new Uri($"http://{listener.LocalEndpoint}/{pageKey}");
        var bridge = Bridge.Replace("ADDRESS", $"ws://{listener.LocalEndpoint}/{socketKey}");
        var head = baseAddress == null ? "" : $"<base href=\"{WebUtility.HtmlEncode(baseAddress)}\">";
        // A document type must stay in front, else the browser lays the page out like one of the last century.
        var start = html.StartsWith("<!doctype", StringComparison.OrdinalIgnoreCase) ? html.IndexOf('>') + 1 : 0;
        // With "<!doctype html><html>" start is 15, so base and script go in right before
        // "<html>". That early, window.host is there before the page's own scripts run, and the
        // base holds for the links after it.
        this.html = $"{html[..start]}{head}<script>{bridge}</script>{html[start..]}";
    }

    public required Action<string> Message { get; init; }
    public required Action Loaded { get; init; }

    /// <summary>The page was closed, or something is wrong with it.</summary>
    public required Action<string> Lost { get; init; }

    public Uri Address { get; }

    /// <summary>
    /// Texts to the game begin with "m", and a lone "l" says that the page has loaded; Listen tells
    /// them apart. What is sent before the socket opens waits and keeps its order. The indirect
    /// eval runs a script in the global scope, so functions it declares are there for later
    /// scripts.
    /// </summary>
    private const string Bridge = """
        (() => {
          const waiting = [], socket = new WebSocket("ADDRESS");
          const send = text => socket.readyState === 1 ? socket.send(text) : waiting.push(text);
          window.host = { send: text => send("m" + text) };
          socket.onopen = () => waiting.splice(0).forEach(text => socket.send(text));
          socket.onmessage = e => { try { (0, eval)(e.data) } catch (x) { console.error(x) } };
          socket.onclose = () => { document.documentElement.innerHTML = ""; window.close() };
          window.addEventListener("load", () => send("l"));
        })();
        """;

    public void Start() => _ = Task.Run(Accept);

    /// <summary>
    /// Scripts wait in order until the page has connected. After Dispose or a lost page the queue
    /// is complete, and they are dropped.
    /// </summary>
    public void Run(string script) => scripts.Writer.TryWrite(script);

    public void Dispose()
    {
        // The socket says goodbye by itself once the last script is sent.
        scripts.Writer.TryComplete();
        // A second for the remaining scripts and the browser's own goodbye; after that, reads and
        // writes that still hang are cancelled.
        stop.CancelAfter(TimeSpan.FromSeconds(1));
        listener.Stop();
    }

    private static string NewKey() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>Each key opens once.</summary>
    private bool Take(ref string? key, string given)
    {
        // Requests are served side by side: without the lock two of them could both find the key
        // unused.
        lock (stop)
        {
            if (key == null || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(given))) return false;
            key = null;
            return true;
        }
    }

    private async Task Accept()
    {
        try
        {
            while (socketKey != null)
            {
                var client = await listener.AcceptTcpClientAsync(stop.Token);
                // Not awaited, since a connection that sends nothing would else hold up the others
                // until its patience ends.
                _ = Serve(client);
            }
            // Whoever still knocks is turned away, not left waiting.
            listener.Stop();
        }
        catch (Exception e) when (e is OperationCanceledException or SocketException or InvalidOperationException) { }
    }

    private async Task Serve(TcpClient client)
    {
        using var _ = client;
        try
        {
            var stream = client.GetStream();
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
            limit.CancelAfter(patience);
            var request = await ReadRequest(stream, limit.Token);
            // The origin is checked before the key is taken, so a request from elsewhere doesn't
            // use the key up. A path that fits neither key gets the 404.
            if (Take(ref pageKey, request.Path)) await Answer(stream, "200 OK", html, limit.Token);
            else if (IsFromPage(request) && Take(ref socketKey, request.Path)) await Talk(stream, request.Headers["Sec-WebSocket-Key"]);
            else await Answer(stream, "404 Not Found", "", limit.Token);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or SocketException or InvalidDataException) { }
    }

    /// <summary>
    /// Browsers set Origin themselves, a page's script can't. The second check lets Serve read that
    /// header without its being missing.
    /// </summary>
    private bool IsFromPage(Request request) =>
        request.Headers.GetValueOrDefault("Origin") == Address.GetLeftPart(UriPartial.Authority) && request.Headers.ContainsKey("Sec-WebSocket-Key");

    private static async Task<Request> ReadRequest(NetworkStream stream, CancellationToken limit)
    {
        var bytes = new byte[LongestRequest];
        var length = 0;
        // The head may come in several pieces; a blank line ends it, and a GET brings no body
        // after it.
        while (!bytes.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
        {
            if (length == bytes.Length) throw new InvalidDataException("The request is too long.");
            var count = await stream.ReadAsync(bytes.AsMemory(length), limit);
            if (count == 0) throw new IOException("The browser hung up.");
            length += count;
        }
        var lines = Encoding.ASCII.GetString(bytes, 0, length).Split("\r\n");
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var line in lines.Skip(1))
            if (line.IndexOf(':') is var colon and > 0) headers[line[..colon]] = line[(colon + 1)..].Trim();
        // "GET /ab12 HTTP/1.1" gives "ab12". Anything of another form gives "", which equals no
        // key.
        return new Request(lines[0].Split(' ') is ["GET", ['/', .. var path], _] ? path : "", headers);
    }

    private static async Task Answer(NetworkStream stream, string status, string body, CancellationToken limit)
    {
        var bytes = Encoding.UTF8.GetBytes(body);
        // The length counts bytes, not letters: "é" is two. Without a referrer the page's key
        // doesn't travel on to other sites.
        var head = $"HTTP/1.1 {status}\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: {bytes.Length}\r\nCache-Control: no-store\r\nReferrer-Policy: no-referrer\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), limit);
        await stream.WriteAsync(bytes, limit);
    }

    private async Task Talk(NetworkStream stream, string key)
    {
        // The browser drops the connection unless it gets this answer to its key, as the WebSocket
        // standard lays down.
        var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"), stop.Token);
        using var socket = WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
        var sending = SendScripts(socket);
        try { await Listen(socket); }
        catch (Exception e) when (e is WebSocketException or IOException) { }
        // Asked before the queue is completed below, else an end from the page's side would look
        // like one from Dispose. Completing it then lets SendScripts finish.
        if (!scripts.Reader.Completion.IsCompleted && !stop.IsCancellationRequested) Lost("The page was closed.");
        scripts.Writer.TryComplete();
        await sending;
    }

    private async Task Listen(WebSocket socket)
    {
        var buffer = new byte[4096];
        var text = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), stop.Token);
            if (part.MessageType == WebSocketMessageType.Close) return;
            // Parts are gathered as bytes and decoded when whole, since a letter of several bytes
            // may be split between two. More than LongestMessage ends the conversation, and Talk
            // reports it as lost.
            text.Write(buffer, 0, part.Count);
            if (text.Length > LongestMessage) return;
            if (!part.EndOfMessage) continue;
            var message = Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
            text.SetLength(0);
            if (message.StartsWith('m')) Message(message[1..]);
            else if (message == "l") Loaded();
        }
    }

    private async Task SendScripts(WebSocket socket)
    {
        try
        {
            await foreach (var script in scripts.Reader.ReadAllAsync(stop.Token))
                await socket.SendAsync(Encoding.UTF8.GetBytes(script).AsMemory(), WebSocketMessageType.Text, true, stop.Token);
            // Says goodbye without waiting for the reply: Listen is already receiving, and gets it
            // as a Close.
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop.Token);
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException) { }
    }

    private readonly record struct Request(string Path, Dictionary<string, string> Headers);
}
