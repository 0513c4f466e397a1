using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Across a lane, for the traffic to read.</summary>
public sealed class SpeedLimitSign : Component
{
    /// <summary>From km/h to m/s.</summary>
    private const float KhToMs = 0.278f;

    [Scene] private int _speedLimit = 60;

    /// <summary>In m/s. It is set in km/h.</summary>
    public float SpeedLimit => _speedLimit * KhToMs;

    public void Set(int kilometresAnHour) => _speedLimit = kilometresAnHour;
}
