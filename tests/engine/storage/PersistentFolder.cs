namespace Haulvane.Engine.Tests;

/// <summary>A folder for saves of its own, gone with the test.</summary>
internal sealed class PersistentFolder : IDisposable
{
    private readonly string before = Folders.Persistent;

    public PersistentFolder()
    {
        Folders.Persistent = Directory.CreateTempSubdirectory("haulvane-test-").FullName;
        Path = Folders.Persistent;
        Services.ResetAll();
    }

    public string Path { get; }

    public void Dispose()
    {
        Folders.Persistent = before;
        Services.ResetAll();
        Directory.Delete(Path, true);
    }
}
