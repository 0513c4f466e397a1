/*
 * Starts this assembly as a program of its own with DISPLAY removed, and checks its exit code and
 * what it printed.
 */
using System.Diagnostics;

namespace Haulvane.Playthrough.Drawing;

public sealed class NoDisplayTests
{
    [LinuxFact]
    public void WithoutADisplayAProgramSaysSoAndEndsWithCode1()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(NoDisplayTests).Assembly.Location, "stage", "boxes"]) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment.Remove("DISPLAY");
        using var process = Process.Start(start)!;
        var said = process.StandardError.ReadToEnd() + process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(1, process.ExitCode);
        Assert.Contains("No display", said);
        // Lines of a .NET stack trace begin this way, so the message must come without one.
        Assert.DoesNotContain("   at ", said);
    }

    private sealed class LinuxFactAttribute : FactAttribute
    {
        /// <summary>
        /// A null Skip lets the test run; a text skips it and gives the reason.
        /// </summary>
        public LinuxFactAttribute() => Skip = OperatingSystem.IsLinux() ? null : "Only Linux runs without a display.";
    }
}
