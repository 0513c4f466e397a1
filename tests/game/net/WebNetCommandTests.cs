using System.Net;
using System.Net.Sockets;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

public sealed class WebNetCommandTests : GameFixture
{
    private readonly HttpListener _server = new();
    private readonly string _url;
    private readonly List<string> _outcomes = [];

    public WebNetCommandTests()
    {
        _url = $"http://127.0.0.1:{FreePort()}/deploy";
        _server.Prefixes.Add(_url + "/");
        _server.Start();
        HaulvanePrivateConfig.Values = new() { commandSecret = "hush" };
    }

    public override void Dispose()
    {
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
        Assert.Equal(["file_name", "file", "version", "ts", "sig", "pf"], members.Keys);
        Assert.Equal(Md5.Sum($"{members["ts"]}hush"), members["sig"]);
        Answer(context, new() { Properties = { ["status"] = 0, ["deploy_version"] = "5" } });

        RunUntil(() => _outcomes.Count > 0);
        Assert.Equal(["success 5"], _outcomes);
        Assert.DoesNotContain(Lines, line => line.Contains("hush") || line.Contains((string)members["sig"]!));
    }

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
            (_ => { }, "True TimeOut 0"),
        ];

        foreach (var (answer, outcome) in cases)
        {
            _outcomes.Clear();
            var command = Command();
            command.maxSendTime = outcome.Contains("TimeOut") ? 0.2f : 5;
            command.Send();
            answer(Receive());
            RunUntil(() => _outcomes.Count > 0);
            Assert.Equal([outcome], _outcomes);
        }

        var impossible = Command();
        impossible.AddData("long", 5L);
        impossible.Send();
        Assert.Equal(2, _outcomes.Count);
    }

    [Fact]
    public void ACommandThatResendsSignsAnewAndGoesOn()
    {
        var command = Command();
        command.resend = true;
        command.resendTime = 0.05f;
        command.Send();

        Answer(Receive(), new());
        HttpListenerContext? second = null;
        _server.BeginGetContext(result => second = _server.EndGetContext(result), null);
        RunUntil(() => second != null);
        Answer(second!, new() { Properties = { ["status"] = 0 } });

        RunUntil(() => _outcomes.Count > 0);
        Assert.Equal(["success "], _outcomes);
    }

    private static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private static void Answer(HttpListenerContext context, AmfObject answer) =>
        context.Response.Close(AmfHelper.Write(answer), willBlock: true);

    private HttpListenerContext Receive()
    {
        var context = _server.GetContextAsync();
        Assert.True(context.Wait(5000), "No request came.");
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
