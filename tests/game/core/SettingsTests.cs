/*
 * Checks that SettingsData survives its round trip to disk and shows distances in the player's
 * units. The file is read by a plain format decoder and by the former settings types, cut short,
 * and written by processes that are killed. Each test gets a fresh temporary folder as
 * Folders.Persistent, and log collects platform messages of any level. The settings are static, so
 * services are reset before and after each test.
 */
using System.Diagnostics;
using System.Formats.Nrbf;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.Truck;
using Former = global::Game.Settings.SettingsData;

namespace Haulvane.Game.Tests.Core;

public sealed class SettingsTests : IDisposable
{
    private readonly string before = Folders.Persistent;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("haulvane-settings");
    private readonly List<string> log = [];

    public SettingsTests()
    {
        Services.ResetAll();
        RealTables.Use(RealTables.Packed);
        Folders.Persistent = folder.FullName;
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, _) => log.Add(message);
    }

    /// <summary>
    /// Where SettingsData puts its file below Folders.Persistent. The name hides System.IO.Path
    /// inside this class.
    /// </summary>
    private string Path => folder.FullName + "/settings/settings.bin";

    public void Dispose()
    {
        Services.ResetAll();
        Folders.Persistent = before;
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Other_readers_and_writers_of_the_format_understand_the_file()
    {
        Set();
        SettingsData.BinSerialize();
        using (var file = File.OpenRead(Path))
        {
            // NrbfDecoder creates none of the types named in the file, so the names and members
            // checked here are those that were really written.
            var root = (ClassRecord)NrbfDecoder.Decode(file);
            Assert.Equal("Game.Settings.SettingsData+SettingsDataSave", root.TypeName.FullName);
            // Both names and order are compared, so renaming, adding or moving a member fails
            // here.
            Assert.Equal(["InputType", "SoundVolume", "MusicVolume", "Language", "Scale", "Quality", "NavigationArrowEnable"], root.MemberNames);
            Assert.Equal("Truck.MobileInputManager+InputType", root.GetClassRecord("InputType")!.TypeName.FullName);
            // An enum is stored as a record of its own with its number in value__. Very_High,
            // chosen by Set, is 3.
            Assert.Equal(3, root.GetClassRecord("Quality")!.GetInt32("value__"));
        }
        var former = FormerSaves.Read<Former.SettingsDataSave>(Path);
        Assert.Equal((0.25f, 0.5f, Former.Languages.DE, Former.Qualities.Very_High, false),
            (former.SoundVolume, former.MusicVolume, former.Language, former.Quality, former.NavigationArrowEnable));

        // Now the other way round: these two change only on disk. In memory they are still 0.25
        // and DE, so 1 and SV below can only come from the file.
        former.SoundVolume = 1;
        former.Language = Former.Languages.SV;
        FormerSaves.Write(Path, former);
        SettingsData.DeserializeLanguage();
        SettingsData.Deserialize();
        Assert.Equal((1f, SettingsData.Languages.SV, MobileInputManager.InputType.SteeringWheel), (SettingsData.SoundVolume.Value, SettingsData.Language.Value, SettingsData.InputType.Value));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(200)]
    public void A_damaged_file_is_kept_aside_and_the_defaults_stand(int length)
    {
        Set();
        SettingsData.BinSerialize();
        // Length 0 leaves an empty file, 200 one that breaks off inside. The range throws if a
        // full save is shorter than 200 bytes.
        File.WriteAllBytes(Path, File.ReadAllBytes(Path)[..length]);
        SettingsData.DeserializeLanguage();
        SettingsData.Deserialize();
        // Set chose 0.25, 0.5 and false, so values merely left in memory would fail here.
        Assert.Equal((0.8f, 0.7f, true), (SettingsData.SoundVolume.Value, SettingsData.MusicVolume.Value, SettingsData.NavigationArrowEnable.Value));
        Assert.Contains(log, line => line.Contains("settings can't be read"));
        // Two reads were made, but only one copy may be put aside.
        Assert.Single(Directory.GetFiles(folder.FullName + "/settings"), file => file.Contains(".damaged-"));
    }

    [Fact]
    public void Kills_while_it_is_written_leave_a_whole_file()
    {
        var random = new Random(3);
        var victims = Enumerable.Range(0, 10).Select(i =>
        {
            // Runs this test assembly again as a separate process, which can be killed without
            // ending the test. Each gets a folder of its own, so the ten never share a file.
            var program = new ProcessStartInfo("dotnet", ["exec", typeof(SettingsTests).Assembly.Location, "save-settings", $"{folder.FullName}/{i}"]) { RedirectStandardOutput = true };
            return Process.Start(program)!;
        }).ToArray();
        // The line comes after a victim's first save, so each folder holds a complete file before
        // any kill.
        foreach (var victim in victims) Assert.Equal("saving", victim.StandardOutput.ReadLine());
        for (var i = 0; i < victims.Length; i++)
        {
            // Waits 0 to 11 ms, so that the kills fall at different points of the endless saving.
            Thread.Sleep(random.Next(12));
            victims[i].Kill();
            victims[i].WaitForExit();
            victims[i].Dispose();
            Folders.Persistent = $"{folder.FullName}/{i}";
            SettingsData.Deserialize();
            // The victims save equal volumes. Unequal ones would mean a mixed file or the
            // defaults, 0.8 and 0.7, which the range below also shuts out.
            Assert.Equal(SettingsData.SoundVolume.Value, SettingsData.MusicVolume.Value);
            Assert.InRange(SettingsData.SoundVolume.Value, 0.01f, 0.5f);
        }
        // A file found damaged would have been logged, so this covers the ten reads together.
        Assert.Empty(log);
    }

    /// <summary>The victim: both volumes always rise together.</summary>
    internal static void SaveForEver(string folder)
    {
        Folders.Persistent = folder;
        // Counts 1 to 50 and begins again, since 50 % 50 + 1 is 1; the volumes stay between 0.01
        // and 0.5.
        for (var number = 1; ; number = number % 50 + 1)
        {
            SettingsData.SoundVolume.Value = SettingsData.MusicVolume.Value = number / 100f;
            SettingsData.BinSerialize();
            // Must follow the save, because the waiting test takes this line as proof that a file
            // exists.
            if (number == 1) Console.WriteLine("saving");
        }
    }

    [Theory]
    [InlineData(SettingsData.ScaleOfNotation.KMH, 250, "2.50 km")]
    [InlineData(SettingsData.ScaleOfNotation.KMH, 12345, "123 km")]
    [InlineData(SettingsData.ScaleOfNotation.KMH, 9999.8f, "100 km")]
    [InlineData(SettingsData.ScaleOfNotation.KMH, 101, "1.01 km")]
    [InlineData(SettingsData.ScaleOfNotation.KMH, 100, "1000 m")]
    [InlineData(SettingsData.ScaleOfNotation.MPH, 1000, "6.20 mi")]
    [InlineData(SettingsData.ScaleOfNotation.MPH, 150, "1641 yard")]
    public void Distances_keep_their_scale(SettingsData.ScaleOfNotation scale, float distance, string text)
    {
        // One unit of distance is 10 m, so 250 gives 2.50 km. Metres reach up to and including 100
        // units, 1000 m, and 101 is already 1.01 km. Large values lose their decimals: 99.998
        // becomes 100 km. 1000 units are 6.20 miles, which fits a factor of 0.62.
        SettingsData.Scale.Value = scale;
        Assert.Equal(text, SettingsData.GetDistanceString(distance));
    }

    /// <summary>Tables without a length say all of it in the name.</summary>
    [Theory]
    [InlineData(SettingsData.ScaleOfNotation.KMH, "4x2", 3.7f, "4x2, 3.7 m")]
    [InlineData(SettingsData.ScaleOfNotation.MPH, "4x2", 3.7f, "4x2, 12.1 ft")]
    [InlineData(SettingsData.ScaleOfNotation.MPH, "4x2, 3.7 m", 0, "4x2, 3.7 m")]
    public void A_wheelbase_is_told_in_the_players_units(SettingsData.ScaleOfNotation scale, string name, float length, string text)
    {
        // 3.7 m times about 3.28 gives 12.1 ft. A length of 0 adds nothing, so the metres within
        // the name stay even under MPH.
        SettingsData.Scale.Value = scale;
        Assert.Equal(text, new WheelBaseTemplate { name = name, length = length }.GetText());
    }

    [Fact]
    public void Where_nothing_can_be_written_the_game_goes_on()
    {
        // A plain file now holds the name the settings folder needs, so the folder can't be
        // created. The save must log that and not throw.
        File.WriteAllText(folder.FullName + "/settings", "no folder");
        SettingsData.BinSerialize();
        Assert.Contains(log, line => line.Contains("settings can't be written"));
    }

    /// <summary>
    /// The volumes and the arrow get values that differ from their defaults, so a test can tell a
    /// loaded value from a default one.
    /// </summary>
    private static void Set()
    {
        (SettingsData.SoundVolume.Value, SettingsData.MusicVolume.Value, SettingsData.NavigationArrowEnable.Value) = (0.25f, 0.5f, false);
        (SettingsData.Language.Value, SettingsData.Quality.Value) = (SettingsData.Languages.DE, SettingsData.Qualities.Very_High);
        SettingsData.InputType.Value = MobileInputManager.InputType.SteeringWheel;
    }
}
