namespace Haulvane.Engine.Tests;

public class FilesTests
{
    [Theory]
    [InlineData(3, true)]
    [InlineData(int.MaxValue, false)]
    public void A_change_waits_for_other_programs_but_not_for_ever(int refusals, bool succeeds)
    {
        var tries = 0;
        void Change() { if (tries++ < refusals) throw new UnauthorizedAccessException(); }
        if (succeeds) Files.Patiently(Change);
        else Assert.Throws<UnauthorizedAccessException>(() => Files.Patiently(Change));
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
        Assert.Equal(50, Directory.GetFiles(folder).Length);
        Directory.Delete(folder, recursive: true);
    }
}
