using System.Net.Http.Headers;

namespace Haulvane.Engine;

/// <summary>Requests to servers; the same calls read local and packaged files.</summary>
public static class Web
{
    /// <summary>The one client of the process, with at most 4 connections to a server.</summary>
    public static HttpClient Client { get; } = new(new SocketsHttpHandler { MaxConnectionsPerServer = 4, PooledConnectionLifetime = TimeSpan.FromMinutes(5) })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <param name="location">An http, https or file address, or a plain path.</param>
    public static WebRequest Get(string location, float timeout = 100, long greatest = 1L << 30) => Send(HttpMethod.Get, location, null, null, timeout, greatest);

    /// <summary>A long answer: no limit for the whole, but it fails when nothing arrives for that many seconds.</summary>
    public static WebRequest GetLong(string location, float longestSilence = 60) => Send(HttpMethod.Get, location, null, null, longestSilence, 1L << 30, isLong: true);

    /// <summary>A part of a file, both ends included.</summary>
    public static WebRequest GetPart(string location, long from, long to, float timeout = 100) =>
        Send(HttpMethod.Get, location, null, new RangeHeaderValue(from, to), timeout, to - from + 1);

    /// <summary>The headers alone.</summary>
    public static WebRequest Head(string location, float timeout = 100) => Send(HttpMethod.Head, location, null, null, timeout, 0);

    public static WebRequest Post(string location, byte[] body, string contentType = "application/octet-stream", float timeout = 100, long greatest = 1L << 30)
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(contentType);
        return Send(HttpMethod.Post, location, content, null, timeout, greatest);
    }

    private static WebRequest Send(HttpMethod method, string location, HttpContent? body, RangeHeaderValue? part, float timeout, long greatest, bool isLong = false)
    {
        if (Uri.TryCreate(location, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
        {
            var message = new HttpRequestMessage(method, uri) { Content = body };
            message.Headers.Range = part;
            return new WebRequest(stop => WebRequest.Ask(message, greatest, isLong ? () => stop.CancelAfter(TimeSpan.FromSeconds(timeout)) : null, stop.Token), timeout);
        }
        return new WebRequest(stop => WebRequest.Read(uri is { IsFile: true } ? uri.LocalPath : location, method == HttpMethod.Head, part, stop.Token), timeout);
    }
}
