/*
 * Checks that secrets outlast a reset of the services in a file of their own, and that a damaged
 * file gives null and a single log line without its words. xUnit builds the class anew for each
 * test, so each has its own folder, given back by Dispose.
 */
namespace Haulvane.Engine.Tests;

public sealed class SecretsTests : IDisposable
{
    private readonly PersistentFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void SecretsLastAndOnlyTheUserCanReadThem()
    {
        // Rights of a file that a crash left behind must not be taken over.
        File.WriteAllText(folder.Path + "/secrets.new", "");
        Secrets.Set("password", "hidden words");
        Secrets.Set("other", "x");
        Secrets.Delete("other");
        Preferences.SetInt("a", 1);
        Preferences.Save();

        Services.ResetAll();

        Assert.Equal("hidden words", Secrets.Get("password"));
        Assert.Null(Secrets.Get("other"));
        Assert.DoesNotContain("hidden", File.ReadAllText(folder.Path + "/preferences.json"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder.Path + "/secrets"));
    }

    [Fact]
    public void DamagedFileIsNotQuotedInTheLog()
    {
        // Without quotes the word makes the JSON invalid, and a parser's message might repeat it.
        File.WriteAllText(folder.Path + "/secrets", "{ \"password\": hidden }");
        var lines = new List<string>();
        PlatformLog.Written += (message, stack, _) => lines.Add(message + stack);
        Assert.Null(Secrets.Get("password"));
        Assert.DoesNotContain("hidden", Assert.Single(lines));
    }
}
