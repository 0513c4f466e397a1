/*
 * Runs WebNetCommand against a local HttpListener and checks the signed request, the reported
 * outcome and the resending. Command builds a command whose callbacks write one line each into
 * _outcomes, and Receive and Answer play the server. Time limits and answers are handled while
 * RunUntil steps the engine, so a test must step frames before it looks for an outcome.
 */
using System.Net;
using System.Net.Sockets;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public sealed class WebNetCommandTests : GameFixture
{
    private readonly List<string> _outcomes = [];
    private HttpListener _server = new();
    private string _url = "";

    public WebNetCommandTests()
    {
        while (!TryListen())
        {
            // Somebody else was given the port meanwhile.
        }

        HaulvanePrivateConfig.Values = new() { commandSecret = "hush" };
    }

    public override void Dispose()
    {
        // The config is shared by the whole process and would otherwise carry the secret into
        // other tests.
        HaulvanePrivateConfig.Reset();
        _server.Close();
        base.Dispose();
    }

    [Fact]
    public void ARequestIsSignedAndItsAnswerDelivered()
    {
        var command = Command();
        command.AddData("file_name", "log.zip");
        command.AddData("file", new byte[] { 1, 2 });
        command.AddData("version", "7.1");
        command.Send();

        var context = Receive();
        Assert.Equal(("POST", "application/x-www-form-urlencoded"), (context.Request.HttpMethod, context.Request.ContentType));
        using var body = new MemoryStream();
        context.Request.InputStream.CopyTo(body);
        var members = AmfHelper.ReadDictionary(body.ToArray());
        // The command's own members follow the caller's, in this order.
        Assert.Equal(["file_name", "file", "version", "ts", "sig", "pf"], members.Keys);
        // The signature is the MD5 of the timestamp with the secret right behind it.
        Assert.Equal(Md5.Sum($"{members["ts"]}hush"), members["sig"]);
        Answer(context, new() { Properties = { ["status"] = 0, ["error"] = null, ["deploy_version"] = "5" } });

        RunUntil(() => _outcomes.Count > 0);
        Assert.Equal(["success 5"], _outcomes);
        Assert.DoesNotContain(Lines, line => line.Contains("hush") || line.Contains((string)members["sig"]!));
    }

    /// <summary>
    /// The first word tells whether the request itself failed (True) or the server answered with an
    /// error status (False). A status must be an integer: the text "3" is a ParseError, and the
    /// number reported is then 0. The large answer announces 16777217 bytes, one over the limit,
    /// and is refused though only one byte is sent.
    /// </summary>
    [Fact]
    public void EveryFailureIsReported()
    {
        (Action<HttpListenerContext> Answer, string Outcome)[] cases =
        [
            (context => Answer(context, new() { Properties = { ["status"] = 3, ["error"] = "full" } }), "False full 3"),
            (context => Answer(context, new() { Properties = { ["status"] = 3 } }), "False EmptyError 3"),
            (context => Answer(context, new() { Properties = { ["status"] = "3" } }), "True ParseError 0"),
            (context => Answer(context, new() { Properties = { ["other"] = 1 } }), "True StatusError 0"),
            (context => Answer(context, new()), "True ParseError 0"),
            (context => context.Response.Close([1, 2, 3], true), "True ParseError 0"),
            (context => { context.Response.StatusCode = 500; context.Response.Close(); }, "True Response status code does not indicate success: 500 (Internal Server Error). 0"),
            (context => { context.Response.ContentLength64 = (16 << 20) + 1; context.Response.OutputStream.Write([10]); },
                "True Cannot write more bytes to the buffer than the configured maximum buffer size: 16777216. 0"),
            (_ => { }, "True TimeOut 0"),
        ];

        foreach (var (answer, outcome) in cases)
        {
            _outcomes.Clear();
            var command = Command();
            // Only the case without an answer gets a short limit; the others must not run into it
            // on a slow machine.
            command.maxSendTime = outcome.Contains("TimeOut") ? 0.2f : TestServer.Patience;
            command.Send();
            answer(Receive());
            RunUntil(() => _outcomes.Count > 0);
            Assert.Equal([outcome], _outcomes);
        }

        var impossible = Command();
        impossible.AddData("long", 5L);
        impossible.Send();
        // The list still holds the timeout of the last case. The second entry has to be there as
        // soon as Send returns, as no frame is stepped in between.
        Assert.Equal(2, _outcomes.Count);
    }

    [Fact]
    public void ACommandThatResendsSignsAnewAndGoesOn()
    {
        var command = Command();
        command.resend = true;
        command.resendTime = 0.05f;
        command.Send();

        // An empty answer is a ParseError for a plain command, but with resend set it only leads
        // to another request. The single "success " at the end shows that no error was reported.
        Answer(Receive(), new());
        Answer(ReceiveLater(), new() { Properties = { ["status"] = 0 } });

        RunUntil(() => _outcomes.Count > 0);
        Assert.Equal(["success "], _outcomes);
    }

    private bool TryListen()
    {
        // Borrows a free port from the system and gives it back before HttpListener takes it.
        // Another program can grab it in that gap; Start then throws and the constructor tries
        // again with a new port.
        using (var port = new TcpListener(IPAddress.Loopback, 0))
        {
            port.Start();
            _url = $"http://{port.LocalEndpoint}/deploy";
        }

        // HttpListener accepts only prefixes that end in a slash.
        _server = new HttpListener { Prefixes = { _url + "/" } };
        try
        {
            _server.Start();
            return true;
        }
        catch (HttpListenerException)
        {
            return false;
        }
    }

    private static void Answer(HttpListenerContext context, AmfObject answer) =>
        context.Response.Close(AmfHelper.Write(answer), willBlock: true);

    private HttpListenerContext Receive()
    {
        // Blocks without stepping frames, which is enough for a request that Send has already
        // started.
        var context = _server.GetContextAsync();
        Assert.True(context.Wait(TestServer.Patience), "No request came.");
        return context.Result;
    }

    private HttpListenerContext ReceiveLater()
    {
        var context = _server.GetContextAsync();
        // A resend waits for game time to pass, so frames have to run until it arrives.
        RunUntil(() => context.IsCompleted);
        return context.Result;
    }

    private WebNetCommand Command() => new()
    {
        url = _url,
        sendTs = true,
        sigType = 1,
        sendPlatform = true,
        callbackSuccess = (answer, _) => _outcomes.Add("success " + answer.GetValueOrDefault("deploy_version")),
        callbackError = (web, error, status) => _outcomes.Add($"{web} {error} {status}"),
    };
}
