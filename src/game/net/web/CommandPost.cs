using System.Net.Http.Headers;
using Haulvane.Engine;

namespace Haulvane.Game.Net;

/// <summary>One POST that goes on in the background and is looked at from the main loop.</summary>
internal sealed class CommandPost : IDisposable
{
    private const int LargestAnswer = 16 << 20;

    private readonly CancellationTokenSource _abort = new();
    private readonly Task<byte[]> _answer;

    public CommandPost(string url, byte[] body)
    {
        var abort = _abort.Token;
        _answer = Task.Run(() => PostAsync(url, body, abort), CancellationToken.None);
    }

    public bool IsDone => _answer.IsCompleted;

    public string? Error => _answer.Exception?.InnerException?.Message;

    public byte[] Answer => _answer.Result;

    /// <summary>Ends it, if it still runs.</summary>
    public void Dispose() => _abort.Cancel();

    private static async Task<byte[]> PostAsync(string url, byte[] body, CancellationToken abort)
    {
        using var content = new ByteArrayContent(body);

        // The server expects this type, although the body is binary.
        content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = content };
        using var response = await Web.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, abort);
        response.EnsureSuccessStatusCode();
        await response.Content.LoadIntoBufferAsync(LargestAnswer, abort);
        return await response.Content.ReadAsByteArrayAsync(abort);
    }
}
