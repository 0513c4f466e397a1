using System.Text;
using Haulvane.Engine;

namespace Haulvane.Game.Admin;

/// <summary>
/// The log on the disk: a header, the entries, and an end marker behind the newest. Once it is full it begins again below its header;
/// older text then stands behind the marker. The file of the run before lies beside it.
/// </summary>
internal sealed class LogFile(string header)
{
    /// <summary>Where it begins again.</summary>
    public const int MAX_BYTES_COUNT = 5 << 20;

    private static readonly byte[] separatorBytes = "\r\n####\r\n\r\n"u8.ToArray();
    private static bool filesChanged;
    private readonly byte[] helloBytes = Encoding.UTF8.GetBytes(header);
    private readonly Lock gate = new();
    private FileStream? fileStream;
    private long position;

    static LogFile() => Services.OnReset(static () => filesChanged = false);

    public static string FilePath => Folders.Persistent + "/Logs/log.txt";
    private static string FilePathPrev => Folders.Persistent + "/Logs/prev_log.txt";

    /// <summary>What can't be written is lost: to report it would be to log again.</summary>
    public void WriteToFile(string message)
    {
        lock (gate)
        {
            try
            {
                if (!filesChanged) ChangeFiles();
                Write(message);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        }
    }

    public void Close()
    {
        lock (gate)
        {
            // A full disk refuses what still waits, and the closed stream would refuse all that comes.
            var stream = fileStream;
            fileStream = null;
            try { stream?.Dispose(); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        }
    }

    private void ChangeFiles()
    {
        filesChanged = true;
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
        if (File.Exists(FilePath)) File.Move(FilePath, FilePathPrev, overwrite: true);
        position = 0;
        Write(header);
    }

    private void Write(string text)
    {
        // Others may read it meanwhile: an upload does.
        fileStream ??= new FileStream(FilePath, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite);
        position = position >= MAX_BYTES_COUNT ? helloBytes.Length : position >= separatorBytes.Length ? position - separatorBytes.Length : position;
        fileStream.Position = position;
        fileStream.Write([.. Encoding.UTF8.GetBytes(text + "\r\n"), .. separatorBytes]);
        fileStream.Flush();
        position = fileStream.Position;
    }
}
