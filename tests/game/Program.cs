namespace Haulvane.Game.Tests;

/// <summary>What the test program does as a process of its own, for tests that kill it.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        switch (arguments)
        {
            case ["save-player", var folder, var tables]: Emulator.SaveTests.SaveForEver(folder, tables); return 0;
            case ["save-settings", var folder]: Core.SettingsTests.SaveForEver(folder); return 0;
            default: return 2;
        }
    }
}
