/*
 * Reckons two cube maps from formulas, one pixel at a time. Make lists six functions that turn a
 * place on a face, from -1 to 1 each way, into a direction, and Side asks the scene for the colour
 * seen that way. These directions are not of unit length, so Road normalizes them and Garage
 * stretches them onto its box.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What paint and chrome mirror: the open road by day, and the garage with its high windows.</summary>
internal static class Mirrored
{
    private const int Size = 128;

    public static CubeMap Road() => Make("WorldCubeMap", direction =>
    {
        var d = Vector3.Normalize(direction);
        var around = MathF.Atan2(d.X, d.Z);
        // Hills and trees stand all round; the road runs ahead and behind.
        var skyline = 0.07f + 0.035f * MathF.Sin(around * 3 + 0.7f) + 0.02f * MathF.Sin(around * 11) + 0.012f * MathF.Sin(around * 37);
        if (d.Y < 0)
        {
            // Distance aside for each unit of height above the ground: X 0.3 and Y -0.2 give 1.5,
            // which is road. The 0.05 keeps the division finite near the horizon.
            var aside = MathF.Abs(d.X) / MathF.Max(0.05f, -d.Y);
            return aside < 2.2f ? Rgba.Hex("#5c5a57") : Rgba.Lerp(Rgba.Hex("#5d6a3a"), Rgba.Hex("#7f8f52"), MathF.Min(1, aside / 12));
        }
        if (d.Y < skyline) return Rgba.Lerp(Rgba.Hex("#35452f"), Rgba.Hex("#5f7656"), d.Y / skyline);
        // Dividing by height crowds the clouds towards the horizon, and taking off 0.25 leaves
        // clear sky between them.
        var cloud = MathF.Max(0, MathF.Sin(d.X / (d.Y + 0.3f) * 2.3f + 1) * MathF.Sin(d.Z / (d.Y + 0.3f) * 1.9f) - 0.25f);
        return Rgba.Lerp(Rgba.Lerp(Rgba.Hex("#d4dfe4"), Rgba.Hex("#5f93c6"), MathF.Pow(d.Y, 0.6f)), Rgba.Hex("#f3f2ee"), cloud * 1.2f);
    });

    public static CubeMap Garage() => Make("LobbyCubeMap", direction =>
    {
        // On the walls of a box: windows in a row under the roof, an orange band, a smooth floor.
        var d = direction / MathF.Max(MathF.Abs(direction.X), MathF.Max(MathF.Abs(direction.Y) * 1.6f, MathF.Abs(direction.Z)));
        // After the division Y lies within 0.625 either way, since straight up gives 1 / 1.6; the
        // limits for floor and roof must stay inside that.
        if (d.Y < -0.55f) return Rgba.Hex("#5a544e");
        if (d.Y > 0.6f) return MathF.Abs(d.X) is > 0.25f and < 0.40f ? Rgba.Hex("#f7efe0") : Rgba.Hex("#2e2823");
        var along = MathF.Abs(d.X) > MathF.Abs(d.Z) ? d.Z : d.X;
        // Windows repeat every 0.25 along the wall, each 0.21 wide with 0.04 between.
        if (d.Y is > 0.28f and < 0.52f && MathF.Abs(along * 4 - MathF.Round(along * 4)) < 0.42f) return Rgba.Hex("#f2e9d4");
        return d.Y is > -0.20f and < -0.14f ? Rgba.Hex("#b85427") : Rgba.Hex("#4b423a");
    });

    private static CubeMap Make(string name, Func<Vector3, Rgba> seen)
    {
        // The order is +X, -X, +Y, -Y, +Z, -Z, and v grows downwards on the four upright faces.
        Func<float, float, Vector3>[] sides = [(u, v) => new(1, -v, -u), (u, v) => new(-1, -v, u), (u, v) => new(u, 1, v), (u, v) => new(u, -1, -v), (u, v) => new(u, -v, 1), (u, v) => new(-u, -v, -1)];
        return new CubeMap { Name = name, Sides = [.. sides.Select((place, i) => Side($"{name} {i}", place, seen))] };
    }

    private static Texture Side(string name, Func<float, float, Vector3> place, Func<Vector3, Rgba> seen)
    {
        var pixels = new byte[Size * Size * 4];
        // Half a pixel is added to sample at pixel centres, from -0.992 to 0.992.
        for (var i = 0; i < Size * Size; i++)
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), seen(place((i % Size + 0.5f) * 2 / Size - 1, (i / Size + 0.5f) * 2 / Size - 1)).Pack());
        return Texture.FromPixels(name, Size, Size, pixels);
    }
}
