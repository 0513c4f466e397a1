/*
 * Tests WebView by playing the browser's part over real HTTP and WebSocket connections. The
 * constructor replaces Links.Browser, so the address the view wants opened lands in page; Begin
 * starts the view, Fetch gets the page, and Connect opens the socket whose address stands in that
 * page. What the view calls back is collected in reports, which fills while WaitFor steps the
 * loop. Dispose puts the real browser hook back.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Haulvane.Engine.Tests;

/// <summary>The test is the browser.</summary>
public sealed class WebViewTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the hook as it was
    /// before the test replaced it.
    /// </summary>
    private readonly Action<Uri> before = Links.Browser;
    private readonly List<string> reports = [];
    private readonly WebView view;
    private Uri page = null!;

    public WebViewTests()
    {
        Services.ResetAll();
        Links.Browser = uri => page = uri;
        view = new SceneObject("page").Add<WebView>();
    }

    public void Dispose()
    {
        Services.ResetAll();
        Links.Browser = before;
    }

    [Fact]
    public void PageAndGameTalkUntilTheGameEndsIt()
    {
        Begin();
        var html = Fetch(page)!;
        using var socket = new ClientWebSocket();
        Assert.StartsWith("<!DOCTYPE html><base href=\"https://example.org/a/\">", html);
        Connect(socket, html);
        // The first letter tells the kind of message: "l" reports the page as loaded, and "m"
        // passes the rest on as text, so "mready ё" arrives as "ready ё".
        Send(socket, "l");
        Send(socket, "mready ё");
        WaitFor(2);
        Assert.Equal(["loaded", "message ready ё"], reports);

        view.Run("first()");
        view.Run("second()");
        Assert.Equal("first() second()", $"{Receive(socket)} {Receive(socket)}");

        Objects.DestroyNow(view.Object);
        // Destroying the object closes the socket from the game's side, which Receive shows as
        // null.
        Assert.Null(Receive(socket));
    }

    [Fact]
    public void KeysOpenOnceAndOnlyForThePageItself()
    {
        Begin();
        Assert.Null(Fetch(new Uri(page, "/")));
        var html = Fetch(page);
        Assert.Null(Fetch(page));
        // A foreign origin is refused without using up the key, since the right origin still
        // connects afterwards. Once that has happened, the same key is refused too.
        Assert.Throws<WebSocketException>(() => Connect(new ClientWebSocket(), html!, "http://example.org"));
        using var socket = new ClientWebSocket();
        Connect(socket, html!);
        Assert.Throws<WebSocketException>(() => Connect(new ClientWebSocket(), html!));
    }

    [Fact]
    public void ClosedPageIsAnError()
    {
        Begin();
        // The socket is disposed without a closing handshake, as when the user shuts the page.
        using (var socket = new ClientWebSocket()) Connect(socket, (Fetch(page))!);
        WaitFor(1);
        Assert.StartsWith("error", reports[0]);
    }

    [Fact]
    public void TransparentPageFailsToStart()
    {
        Assert.False(view.Begin(_ => { }, reports.Add, transparent: true));
        // The failure is told twice: by the result of Begin, and by one error report that must be
        // there after a step.
        Loop.Step();
        Assert.Single(reports);
    }

    private void Begin()
    {
        // With game time stopped, the view must still load and report.
        Time.Scale = 0;
        Assert.True(view.Begin(text => reports.Add("message " + text), text => reports.Add("error " + text), () => reports.Add("loaded")));
        view.LoadText("<!DOCTYPE html><body>Hello</body>", "https://example.org/a/");
    }

    /// <summary>
    /// Reports are counted only after a step, and a report that never comes fails the test after
    /// five seconds instead of hanging it.
    /// </summary>
    private void WaitFor(int count) => Assert.True(SpinWait.SpinUntil(() => { Loop.Step(); return reports.Count >= count; }, 5000));

    private static string? Fetch(Uri address) => Finish(async () =>
    {
        using var client = new HttpClient();
        using var answer = await client.GetAsync(address);
        return answer.StatusCode == HttpStatusCode.OK ? await answer.Content.ReadAsStringAsync() : null;
    });

    private void Connect(ClientWebSocket socket, string html, string? origin = null)
    {
        socket.Options.SetRequestHeader("Origin", origin ?? page.GetLeftPart(UriPartial.Authority));
        // The socket's address is taken from the page's own text, as a browser would find it, so a
        // page without one fails here.
        var address = new Uri(Regex.Match(html, "\"(ws:[^\"]+)\"").Groups[1].Value);
        Finish(async () => { await socket.ConnectAsync(address, default); return 0; });
    }

    private static void Send(ClientWebSocket socket, string text) =>
        Finish(async () => { await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default); return 0; });

    private static string? Receive(ClientWebSocket socket) => Finish(async () =>
    {
        var buffer = new byte[1000];
        // A message that never comes cancels the read after five seconds. One call reads at most
        // 1000 bytes, enough for the short scripts sent here.
        using var patience = new CancellationTokenSource(5000);
        var result = await socket.ReceiveAsync(buffer, patience.Token);
        return result.MessageType == WebSocketMessageType.Close ? null : Encoding.UTF8.GetString(buffer, 0, result.Count);
    });

    /// <summary>The browser is another program: nothing of it may come back to the game's main thread.</summary>
    private static T Finish<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
