namespace Haulvane.Engine.Tests;

/// <summary>A folder for saves of its own, gone with the test.</summary>
internal sealed class PersistentFolder : IDisposable
{
    private readonly string before = Folders.Persistent;

    public PersistentFolder()
    {
        Folders.Persistent = Directory.CreateTempSubdirectory("haulvane-test-").FullName;
        Services.ResetAll();
    }

    public string Path => Folders.Persistent;

    public void Dispose()
    {
        var folder = Path;
        Folders.Persistent = before;
        Services.ResetAll();
        Directory.Delete(folder, true);
    }
}
