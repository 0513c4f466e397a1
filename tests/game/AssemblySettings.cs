using System.Runtime.CompilerServices;

// The engine's services are process-wide, so tests of one assembly run one after the other.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]

namespace Haulvane.Game.Tests;

internal static class AssemblySettings
{
    private const string Name = "haulvane-tests";

    /// <summary>Texts and numbers look the same on every machine, and nobody's own game is touched.</summary>
    [ModuleInitializer]
    internal static void StandOnNeutralGround()
    {
        Environment.SetEnvironmentVariable("LC_ALL", "en_US.UTF-8");
        // A process that a test starts shares the ground of its parent.
        if (Path.GetFileName(Environment.GetEnvironmentVariable("HAULVANE_DATA"))?.StartsWith(Name) == true) return;
        var data = Directory.CreateTempSubdirectory(Name);
        Environment.SetEnvironmentVariable("HAULVANE_DATA", data.FullName);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => data.Delete(recursive: true);
    }
}
