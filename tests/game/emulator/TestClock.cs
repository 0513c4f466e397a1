using Haulvane.Game.Core;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>The device's clock. It stands still until a test moves it, so no test depends on the machine's speed, day or place.</summary>
public sealed class TestClock : TimeProvider
{
    private TimeZoneInfo zone = TimeZoneInfo.Utc;

    public DateTime Now { get; set; } = new(2026, 6, 17, 12, 0, 0, DateTimeKind.Utc);

    public override TimeZoneInfo LocalTimeZone => zone;
    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);

    public void Pass(TimeSpan time) => Now += time;
    public void Zone(int hours) => zone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(hours), "test", "test");

    /// <summary>Until the next reset of the services.</summary>
    public void Use() => DeviceClock.Source = this;
}
