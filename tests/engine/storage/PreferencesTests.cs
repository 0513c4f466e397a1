/*
 * Tests that Preferences keeps values and their types, and loses nothing when its file is damaged,
 * locked or being written as the process dies. Each test has a PersistentFolder of its own, and
 * Services.ResetAll stands for a restart: it drops the values in memory, so the next read goes to
 * disk. The last test uses real processes, started and killed by KillWhileSaving.
 */
using System.Diagnostics;

namespace Haulvane.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly PersistentFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void SavedValuesOutliveTheProcessAndKeepTheirType()
    {
        Preferences.SetInt("a", 1);
        Preferences.SetFloat("b", 1);
        Preferences.SetFloat("odd", float.NaN);
        Preferences.SetString("c", "1 \"ё\"\n");
        Preferences.SetInt("gone", 5);
        Preferences.Delete("gone");
        Preferences.Save();
        // Set after Save, so it must be lost at the reset: the file still says 1.
        Preferences.SetInt("a", 2);

        Services.ResetAll();

        Assert.Equal(1, Preferences.GetInt("a"));
        Assert.Equal(1f, Preferences.GetFloat("b"));
        Assert.True(float.IsNaN(Preferences.GetFloat("odd")));
        Assert.Equal("1 \"ё\"\n", Preferences.GetString("c"));
        // Values are not converted between types: "b" was saved as a float and "a" as an int, so
        // asking for another type gives the default.
        Assert.Equal(7, Preferences.GetInt("b", 7));
        Assert.Equal("x", Preferences.GetString("a", "x"));
        Assert.False(Preferences.Has("gone"));
    }

    /// <summary>
    /// A file cut short, a bare null, a missing section and a value of the wrong type: the middle
    /// two are valid JSON, so parsing alone does not reveal the damage.
    /// </summary>
    [Theory]
    [InlineData("{ \"Integers\": { \"a\": 1 }, ")]
    [InlineData("null")]
    [InlineData("{ \"Integers\": null }")]
    [InlineData("{ \"Integers\": { \"a\": \"text\" } }")]
    public void DamagedFileIsKeptAsideAndLogged(string content)
    {
        File.WriteAllText(folder.Path + "/preferences.json", content);
        var lines = new List<string>();
        // Must listen before the first Get, as that is what reads the file and logs the damage.
        PlatformLog.Written += (message, _, _) => lines.Add(message);

        Assert.Equal(3, Preferences.GetInt("a", 3));
        Preferences.SetInt("a", 4);
        Preferences.Save();

        Assert.Contains(lines, l => l.Contains("damaged"));
        Assert.Equal(content, File.ReadAllText(Directory.GetFiles(folder.Path, "*.damaged-*").Single()));
        Services.ResetAll();
        Assert.Equal(4, Preferences.GetInt("a"));
    }

    [Fact]
    public void FileThatCannotBeReadIsNotWrittenOver()
    {
        Preferences.SetInt("a", 5);
        Preferences.Save();
        var whole = File.ReadAllText(folder.Path + "/preferences.json");
        Services.ResetAll();
        if (OperatingSystem.IsWindows()) return;
        // The lock lasts through the whole read, so waiting does not help and the default 0 comes
        // back.
        using (new FileStream(folder.Path + "/preferences.json", FileMode.Open, FileAccess.Read, FileShare.None)) Assert.Equal(0, Preferences.GetInt("a"));
        Preferences.SetInt("b", 6);
        Preferences.Save();
        // The save after the lock is gone must not destroy the unread file: its old text is found
        // whole under another name.
        Assert.Equal(whole, File.ReadAllText(Directory.GetFiles(folder.Path, "*.damaged-*").Single()));
    }

    [Fact]
    public void LossOfFocusSaves()
    {
        // An earlier run that ended in the background must not count as "already left".
        Screen.IsFocused = false;
        Loop.Step();
        Services.ResetAll();

        Preferences.SetInt("a", 9);
        Screen.IsFocused = false;
        Loop.Step();
        Services.ResetAll();
        // No Save was called, so the 9 can only have been written on the loss of focus.
        Assert.Equal(9, Preferences.GetInt("a"));
    }

    [Fact]
    public void ProcessKilledWhileSavingLeavesAWholeFile()
    {
        Parallel.For(0, 50, new ParallelOptions { MaxDegreeOfParallelism = 8 }, KillWhileSaving);
        for (var i = 0; i < 50; i++)
        {
            Folders.Persistent = $"{folder.Path}/killed {i}";
            var first = Preferences.GetInt("value 0");
            Assert.True(first > 0);
            // All 2000 values must be equal, so a file mixed from two saves would show. Value 0
            // being above zero rules out a missing or empty file.
            for (var k = 1; k < 2000; k++) Assert.Equal(first, Preferences.GetInt($"value {k}"));
            Directory.Delete(Folders.Persistent, true);
        }
        Folders.Persistent = folder.Path;
    }

    private void KillWhileSaving(int number)
    {
        // Runs this test assembly as a program of its own, with a folder for each number, so that
        // parallel runs do not meet.
        var program = new ProcessStartInfo("dotnet", ["exec", typeof(PreferencesTests).Assembly.Location, "save-for-ever", $"{folder.Path}/killed {number}"]) { RedirectStandardOutput = true };
        using var process = Process.Start(program)!;
        // Waits for the child's word that it is saving, so the kill does not fall into its start.
        Assert.Equal("saving", process.StandardOutput.ReadLine());
        // Spreads the kills over 0 to 16 milliseconds, to hit different moments of a save; number
        // 20, for instance, waits 3.
        Thread.Sleep(number % 17);
        process.Kill();
        process.WaitForExit();
    }
}
