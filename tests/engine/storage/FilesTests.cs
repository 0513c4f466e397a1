/*
 * Tests how stored files fare when something else holds, hides or damages them. The tests write
 * through Preferences and Secrets, call Services.ResetAll so that the next read must come from
 * disk, and then block the files in different ways. Files.Patiently and Files.KeepAside are also
 * tested directly.
 */
namespace Haulvane.Engine.Tests;

public class FilesTests
{
    [Theory]
    [InlineData(3, true)]
    [InlineData(int.MaxValue, false)]
    public void A_change_waits_for_other_programs_but_not_for_ever(int refusals, bool succeeds)
    {
        var tries = 0;
        // With three refusals the first three calls throw and the fourth succeeds. With
        // int.MaxValue it refuses on every try, so Patiently must give up and pass the exception
        // on.
        void Change() { if (tries++ < refusals) throw new UnauthorizedAccessException(); }
        if (succeeds) Files.Patiently(Change);
        else Assert.Throws<UnauthorizedAccessException>(() => Files.Patiently(Change));
    }

    [Fact]
    public async Task What_another_program_holds_for_a_moment_is_not_taken_for_damaged()
    {
        using var folder = new PersistentFolder();
        Preferences.SetInt("a", 5);
        Preferences.Save();
        Secrets.Set("password", "x");
        Services.ResetAll();
        // FileShare.None shuts out other readers until the stream is disposed. Both files are
        // taken before the first read, and freed after about 100 and 200 milliseconds.
        var scanned = new[] { "preferences.json", "secrets" }.Select(name => new FileStream($"{folder.Path}/{name}", FileMode.Open, FileAccess.Read, FileShare.None)).ToArray();
        var scanner = Task.Run(async () =>
        {
            foreach (var file in scanned)
            {
                await Task.Delay(100);
                file.Dispose();
            }
        });
        Assert.Equal((5, "x"), (Preferences.GetInt("a"), Secrets.Get("password")));
        await scanner;
    }

    [Fact]
    public void What_nobody_could_look_at_is_read_later_and_not_written_over()
    {
        using var folder = new PersistentFolder();
        Preferences.SetInt("a", 5);
        Preferences.Save();
        Secrets.Set("password", "x");
        Services.ResetAll();
        // As in a shut folder, for root too: no file can be seen, and the system refuses to read one.
        string[] paths = [.. new[] { "preferences.json", "secrets" }.Select(name => $"{folder.Path}/{name}")];
        foreach (var path in paths)
        {
            File.Move(path, path + ".away");
            Directory.CreateDirectory(path);
        }
        // Unreadable is answered like missing, with 0 and null, but must not be remembered as
        // empty.
        Assert.Equal((0, null), (Preferences.GetInt("a"), Secrets.Get("password")));
        Preferences.SetInt("a", 1);
        Preferences.SetInt("b", 6);
        Preferences.Save();
        foreach (var path in paths)
        {
            Directory.Delete(path);
            File.Move(path + ".away", path);
        }
        Preferences.Save();
        Secrets.Set("other", "y");
        Services.ResetAll();
        // The stored 5 wins over the 1 set while the file was out of reach, and "b", which the
        // file lacked, is added to it.
        Assert.Equal((5, 6, "x", "y"), (Preferences.GetInt("a"), Preferences.GetInt("b"), Secrets.Get("password"), Secrets.Get("other")));
    }

    [Fact]
    public void Damaged_files_of_one_name_are_all_kept()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-files-").FullName;
        for (var i = 0; i < 50; i++)
        {
            File.WriteAllText(folder + "/save", "");
            Files.KeepAside(folder + "/save");
        }
        // Each round moves "save" away under a name of its own; a name used twice would leave
        // fewer than 50 files.
        Assert.Equal(50, Directory.GetFiles(folder).Length);
        Directory.Delete(folder, recursive: true);
    }
}
