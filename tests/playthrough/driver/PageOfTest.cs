using System.Net.WebSockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Haulvane.Playthrough.Driver;

/// <summary>Stands for a browser that has opened one of the game's pages.</summary>
internal sealed class PageOfTest : IDisposable
{
    private readonly ClientWebSocket socket = new();

    public PageOfTest(string address)
    {
        var page = new Uri(address);
        Html = Finish(async () =>
        {
            using var client = new HttpClient();
            return await client.GetStringAsync(page);
        });
        socket.Options.SetRequestHeader("Origin", page.GetLeftPart(UriPartial.Authority));
        Finish(async () => { await socket.ConnectAsync(new Uri(Regex.Match(Html, "\"(ws:[^\"]+)\"").Groups[1].Value), default); return 0; });
    }

    public string Html { get; }

    public void Dispose() => socket.Dispose();

    public void Send(params string[] messages)
    {
        foreach (var text in messages)
            Finish(async () => { await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default); return 0; });
    }

    /// <summary>The next script that the game runs in the page.</summary>
    public string Receive(InputDriver driver)
    {
        var buffer = new byte[4096];
        var next = Task.Run(async () => (await socket.ReceiveAsync(buffer, default)).Count);
        driver.WaitFor(() => next.IsCompleted, "a script");
        return Encoding.UTF8.GetString(buffer, 0, next.Result);
    }

    /// <summary>The browser is another program: nothing of it may come back to the game's main thread.</summary>
    private static T Finish<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
