namespace Haulvane.Game.Core;

/// <summary>One file to fetch.</summary>
/// <param name="StreamingPath">A copy that the program may carry; for the caller.</param>
public sealed record DownloaderFileInfo(string Url, string LocalPath, string StreamingPath = "");

public sealed class DownloadProgressChangedArgs(long totalBytesRead, long totalBytes) : EventArgs
{
    public long TotalBytesRead { get; } = totalBytesRead;
    public long TotalBytes { get; } = totalBytes;
}

public sealed class DownloadCompletedArgs : EventArgs;

public sealed class DownloadErrorArgs(Exception error) : EventArgs
{
    public Exception Error { get; } = error;
}
