/*
 * Runs the built program as a process of its own, with a temporary data folder, and judges it from
 * outside: by its exit code, its log and the picture it leaves. The second test claims the data
 * folder first and expects the program to end with code 1.
 */
using System.Diagnostics;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Playthrough.Road;

/// <summary>The program itself, as a build machine runs it: without hands and without sound.</summary>
public sealed class SmokeTests
{
    /// <summary>Waits without handing over: the window of the other tests belongs to this thread.</summary>
    [WindowFact]
    public void The_game_drives_out_of_the_garage_and_back_and_ends_with_code_0()
    {
        var data = Directory.CreateTempSubdirectory("haulvane-smoke-").FullName;
        var proof = data + "/proof/arizona.png";
        using var process = Start(data, "--haulvane-patch=Arizona", "--haulvane-arizona-proof=" + proof);
        var errors = new System.Text.StringBuilder();
        process.ErrorDataReceived += (_, line) => errors.AppendLine(line.Data);
        // Both outputs are redirected, so both must be read while the program runs: a full pipe
        // would block it until the time is up.
        process.BeginErrorReadLine();
        process.BeginOutputReadLine();
        if (!process.WaitForExit(TimeSpan.FromMinutes(5))) process.Kill();
        var log = File.ReadAllText(data + "/Logs/log.txt");
        Assert.True(process.ExitCode == 0, errors + log);
        Assert.Contains("ARIZONA_FREE_DRIVE_SMOKE: ROAD PASS", log);
        Assert.Contains("ARIZONA_FREE_DRIVE_SMOKE: RETURN PASS", log);

        using var picture = SKBitmap.Decode(proof);
        var (sky, road) = (picture.GetPixel(picture.Width / 3, 10), picture.GetPixel(picture.Width / 2, picture.Height - 40));
        // A sky of red 120 and blue 200 passes, as 200 is above 130 and 100; an even grey fails.
        Assert.True(sky.Blue > sky.Red + 10 && sky.Blue > 100, $"The sky is {sky}.");
        // Red and blue must lie close together, as in grey, and red between 20 and 200, so a black
        // or a white picture fails.
        Assert.True(Math.Abs(road.Red - road.Blue) < 60 && road.Red is > 20 and < 200, $"The road is {road}.");
        // Reached only when the checks have passed; after a failure the log and the picture stay
        // for a look.
        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public void A_run_whose_data_folder_is_in_use_fails()
    {
        var data = Directory.CreateTempSubdirectory("haulvane-taken-").FullName;
        // The claim is held until the process has ended, and let go before the folder is deleted.
        using (RunningGame.Claim(data))
        using (var process = Start(data))
        {
            var ended = process.WaitForExit(TimeSpan.FromMinutes(1));
            if (!ended) process.Kill();
            Assert.True(ended);
            Assert.Equal(1, process.ExitCode);
        }
        Directory.Delete(data, recursive: true);
    }

    private static Process Start(string data, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [Program(), "--HAULVANE-arizona-smoke", .. arguments]) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["HAULVANE_DATA"] = data;
        return Process.Start(start)!;
    }

    /// <summary>Built the same way as this test.</summary>
    private static string Program()
    {
        // The tests run from a folder such as bin/Release/net10.0, so its parent names the
        // configuration, here Release.
        var configuration = new DirectoryInfo(AppContext.BaseDirectory).Parent!.Name;
        // Climbs from the test's folder to the first one that holds src/desktop, so the depth of
        // the output folder does not matter.
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (Directory.Exists(d.FullName + "/src/desktop")) return $"{d.FullName}/src/desktop/bin/{configuration}/net10.0/Haulvane.dll";
        throw new DirectoryNotFoundException("src/desktop");
    }
}
