namespace Haulvane.Game.Tests;

/// <summary>What the test program does as a process of its own, for tests that kill it.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments is not ["save-player", var folder, var tables]) return 2;
        Emulator.SaveTests.SaveForEver(folder, tables);
        return 0;
    }
}
