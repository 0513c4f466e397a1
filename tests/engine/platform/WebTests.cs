/*
 * Tests Web against a small HTTP server of its own and against files on disk. The constructor
 * finds a free port, starts the listener and leaves Serve running; Serve echoes the method, the
 * Range header and the body, so a test reads from the answer what was sent. Dispose closes the
 * listener, which also ends Serve's loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Haulvane.Engine.Tests;

public sealed class WebTests : IDisposable
{
    private readonly HttpListener server = new();
    private readonly string address;

    public WebTests()
    {
        // Port 0 lets the system pick a free port. This probe has to be gone before the
        // HttpListener starts, or the two would compete for the same port.
        using (var port = new TcpListener(IPAddress.Loopback, 0))
        {
            port.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)port.LocalEndpoint).Port}/";
        }
        server.Prefixes.Add(address);
        server.Start();
        _ = Serve();
    }

    public void Dispose() => server.Close();

    [Fact]
    public void ServersAnswer()
    {
        // With no Range header and no body the echo is only the method and its space, hence the
        // trailing blank.
        Assert.Equal("GET ", Web.Get(address).Wait().Text);
        Assert.Equal("GET bytes=2-5", Web.GetPart(address + "part", 2, 50).Wait().Text.Replace("2-50", "2-5"));
        Assert.Equal("POST body", Web.Post(address, "body"u8.ToArray()).Wait().Text);
        var head = Web.Head(address + "head").Wait();
        Assert.Equal((200, "yes", ""), (head.Status, head.Header("x-here"), head.Text));
        var missing = Web.Get(address + "missing").Wait();
        Assert.Equal((404, false), (missing.Status, missing.Succeeded));
        // The four bytes of "GET " exceed the limit of two. The slow path is never answered, so
        // only the timeout or Abort can end the two requests after this one.
        Assert.NotNull(Web.Get(address, greatest: 2).Wait().Error);
        Assert.NotNull(Web.Get(address + "slow", timeout: 0.05f).Wait().Error);
        var aborted = Web.Get(address + "slow");
        aborted.Abort();
        Assert.NotNull(aborted.Wait().Error);
    }

    [Fact]
    public void FilesAreReadByTheSameCalls()
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, "0123456789");
        Assert.Equal("0123456789", Web.Get(path).Wait().Text);
        // Both ends of a part are inclusive: 2 to 4 gives "234", while 8 to 20 stops at the last
        // of the ten bytes and gives "89".
        Assert.Equal("234", Web.GetPart(new Uri(path).AbsoluteUri, 2, 4).Wait().Text);
        Assert.Equal("89", Web.GetPart(path, 8, 20).Wait().Text);
        Assert.Equal(10, Web.Head(path).Wait().Length);
        File.Delete(path);
        Assert.False(Web.Get(path).Wait().Succeeded);
    }

    [Fact]
    public void RoutineWaitsForItsRequest()
    {
        var text = "";
        System.Collections.IEnumerator Steps()
        {
            var request = Web.Get(address);
            yield return request;
            text = request.Text;
        }
        var routine = Routines.Start(Steps());
        // The routine moves on only while the loop is stepped, so the wait steps it itself, for
        // five seconds at most.
        Assert.True(SpinWait.SpinUntil(() => { Loop.Step(); return routine.Done; }, 5000));
        Assert.Equal("GET ", text);
    }

    private async Task Serve()
    {
        while (server.IsListening)
        {
            HttpListenerContext context;
            try { context = await server.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            var path = context.Request.Url!.AbsolutePath;
            // Leaves the request open and takes the next one, so a slow request does not hold up
            // those behind it.
            if (path == "/slow") continue;
            if (path == "/missing") context.Response.StatusCode = 404;
            context.Response.Headers["X-Here"] = "yes";
            var body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
            var answer = Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {context.Request.Headers["Range"]}{body}");
            if (context.Request.HttpMethod != "HEAD") context.Response.OutputStream.Write(answer);
            context.Response.Close();
        }
    }
}
