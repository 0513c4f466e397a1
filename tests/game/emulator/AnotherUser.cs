using System.Runtime.InteropServices;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>Root may read and write everything. Until this ends, this thread touches files as somebody who may not; whoever isn't root stays himself.</summary>
internal sealed partial class AnotherUser : IDisposable
{
    private const int Nobody = 65534;
    private readonly int before = Environment.IsPrivilegedProcess ? setfsuid(Nobody) : -1;

    /// <summary>Rights as Linux knows them.</summary>
    public static bool CanBe => OperatingSystem.IsLinux();

    public void Dispose()
    {
        if (before >= 0) _ = setfsuid(before);
    }

    [LibraryImport("libc")]
    private static partial int setfsuid(int user);
}
