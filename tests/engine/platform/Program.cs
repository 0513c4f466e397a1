namespace Haulvane.Engine.Tests;

/// <summary>What the test program does as a process of its own, for tests that kill it.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments is not ["save-for-ever", var folder]) return 2;
        Folders.Persistent = folder;
        for (var round = 1; ; round++)
        {
            for (var i = 0; i < 2000; i++) Preferences.SetInt($"value {i}", round);
            Preferences.Save();
            if (round == 1) Console.WriteLine("saving");
        }
    }
}
