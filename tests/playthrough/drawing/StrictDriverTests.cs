using System.Diagnostics;

namespace Haulvane.Playthrough.Drawing;

public sealed class StrictDriverTests
{
    /// <summary>Mesa can be held to what OpenGL 3.3 promises, and then names each call that it refuses. Other drivers say nothing.</summary>
    [WindowFact]
    public void ADriverThatKeepsToTheLetterRefusesNothing()
    {
        var picture = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        var start = new ProcessStartInfo("dotnet", [typeof(StrictDriverTests).Assembly.Location, "stage", "haul", "--size", "320x180", "--picture", picture]) { RedirectStandardError = true };
        (start.Environment["MESA_DEBUG"], start.Environment["MESA_GL_VERSION_OVERRIDE"], start.Environment["MESA_EXTENSION_OVERRIDE"]) = ("1", "3.3", "-GL_ARB_ES2_compatibility");
        using var process = Process.Start(start)!;
        var said = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.True(File.Exists(picture), said);
        File.Delete(picture);
        Assert.DoesNotContain("GL_INVALID", said);
    }
}
