using System.Globalization;
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Distances on the ground, angles, curves.</summary>
public static class MyUtils
{
    public static readonly DateTime epochStart = DateTime.UnixEpoch;
    private static readonly Dice dice = new(Environment.TickCount + 6);

    /// <summary>Milliseconds since 1970 by the device's clock.</summary>
    public static long getTime() => getTimeMiliSec(DeviceClock.UtcNow);

    public static long getTimeMiliSec(DateTime time) => (long)(time - epochStart).TotalMilliseconds;
    public static DateTime getTimeMiliSec(long milliseconds) => epochStart.AddMilliseconds(milliseconds);
    public static long getTimeSec() => getTime() / 1000;
    public static long getDeltaTime(long milliseconds) => getTime() - milliseconds;

    /// <summary>The hour on the player's clock, from 0 to 23.</summary>
    public static string GetTimeToHour() => DeviceClock.Source.GetLocalNow().Hour.ToString(CultureInfo.InvariantCulture);

    /// <summary>One line that is like no other: the device, the time and a random number.</summary>
    public static string GenerateToken() => FormattableString.Invariant(
        $"deviceUniqueIdentifier: {Platform.DeviceId}deviceModel: {MachineInfo.Model}deviceName: {Environment.MachineName}deviceType: DesktopgraphicsDeviceID: {MachineInfo.GraphicsDevice}graphicsDeviceVendorID: {MachineInfo.GraphicsVendor}") +
        FormattableString.Invariant($"processorType: {MachineInfo.Processor}processorCount: {Environment.ProcessorCount}processorFrequency: {MachineInfo.ProcessorFrequency}systemMemorySize: {Platform.MemoryMegabytes}") +
        FormattableString.Invariant($"Now: {getTime()}Random: {dice.Next(float.MinValue / 2, float.MaxValue / 2)}");

    /// <summary>Days, hours, minutes and seconds, without units.</summary>
    public static string MSecToString(long milliseconds)
    {
        var time = TimeSpan.FromMilliseconds(milliseconds);
        return $"{time.Days} {time.Hours} {time.Minutes} {time.Seconds}";
    }

    /// <summary>The square of the distance, heights left out.</summary>
    public static float getDistanceXZ(Vector3 a, Vector3 b) => (a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z);

    public static float getDistanceXZ(Transform a, Transform b) => getDistanceXZ(a.Position, b.Position);

    /// <summary>The square of a way's length, its height left out.</summary>
    public static float getDistanceXZ(Vector3 v) => getDistanceXZ(v, default);

    /// <summary>Seen from above; by the number of edges that a line to the side crosses.</summary>
    public static bool PointInPoligon(Vector3 point, IReadOnlyList<Vector3> polygon)
    {
        var isInside = false;
        for (int i = 0, j = polygon.Count - 1; i < polygon.Count; j = i++)
        {
            Vector3 a = polygon[i], b = polygon[j];
            if (point.Z >= a.Z != point.Z >= b.Z && point.X > a.X + (point.Z - a.Z) * (b.X - a.X) / (b.Z - a.Z)) isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>The earlier of equally near points; zero when there is none.</summary>
    public static Vector3 GetNear(Vector3 position, IEnumerable<Vector3> points) => points.DefaultIfEmpty().MinBy(p => Vector3.DistanceSquared(p, position));

    /// <summary>On the ground, at a distance between the two.</summary>
    public static Vector3 GetRandomPoint(float minR, float maxR)
    {
        var r = dice.Next(minR, maxR);
        var x = dice.Next(minR, r);
        return new(x, 0, MathF.Sqrt(r * r - x * x));
    }

    /// <summary>The signed angle from one direction to another as seen along an axis.</summary>
    public static float AngleAroundAxis(Vector3 dirA, Vector3 dirB, Vector3 axis)
    {
        Vector3 a = Flatten(dirA, axis), b = Flatten(dirB, axis);
        var length = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        var angle = length < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / length, -1, 1)) * 57.29578f;
        return angle * (Vector3.Dot(axis, Vector3.Cross(a, b)) < 0 ? -1 : 1);
    }

    /// <summary>About the vertical axis; positive to the right.</summary>
    public static float AngleAroundAxisZ(Vector3 dirA, Vector3 dirB) => AngleAroundAxis(dirA, dirB, Vector3.UnitY);

    /// <summary>Samples of one bend; the end point itself is never among them.</summary>
    public static List<Vector3> GetBezie(Vector3 p0, Vector3 p1, Vector3 p2, float step)
    {
        var samples = new List<Vector3>();
        for (var t = 0f; t < 1; t += step) samples.Add((1 - t) * (1 - t) * p0 + 2 * t * (1 - t) * p1 + t * t * p2);
        return samples;
    }

    /// <summary>A smooth line along points. The join of two bends stands twice.</summary>
    public static List<Vector3> GetBezie(IReadOnlyList<Vector3>? points, float step)
    {
        if (points == null || points.Count < 2) return [];
        if (points.Count == 2) return [.. points];
        var line = new List<Vector3>();
        for (var k = 0; k <= points.Count - 3; k++)
        {
            var (start, bend) = line.Count < 2 ? (points[k], points[k + 1]) : (line[^2], line[^1]);
            if (line.Count > 0) line.RemoveAt(line.Count - 1);
            line.AddRange(GetBezie(start, bend, points[k + 2], step));
        }
        return line;
    }

    /// <summary>The line resampled at a fixed spacing; a rest is carried into the next stretch.</summary>
    public static List<Vector3> GetPointsWithDistance(IReadOnlyList<Vector3>? points, float distance)
    {
        if (points == null || points.Count == 0) return [];
        var result = new List<Vector3> { points[0] };
        var current = points[0];
        for (var i = 1; i < points.Count; i++)
        {
            var way = points[i] - current;
            var length = way.Length();
            var direction = length > 1e-5f ? way / length : Vector3.Zero;
            var quotient = MathF.Floor(length / distance);
            if (!float.IsFinite(quotient)) continue;
            for (var n = 1; n <= (int)quotient; n++) result.Add(current + direction * distance * n);
            current = result[^1];
        }
        return result;
    }

    /// <summary>A change with its sign; nothing for none.</summary>
    public static string GetString(float value) =>
        value == 0 ? "" : (value > 0 ? "+" : "") + value.ToString("F1", CultureInfo.InvariantCulture);

    public static string GetString(int value) =>
        value == 0 ? "" : (value > 0 ? "+" : "") + value.ToString(CultureInfo.InvariantCulture);

    private static Vector3 Flatten(Vector3 v, Vector3 axis)
    {
        var square = Vector3.Dot(axis, axis);
        return square < float.Epsilon ? v : v - axis * (Vector3.Dot(v, axis) / square);
    }
}
