/*
 * Writes the 44 bytes of a RIFF header and then the samples, whose channels take turns in the
 * list.
 */
namespace Haulvane.Playthrough.Sounds;

/// <summary>Two channels of 16 bits, for any player.</summary>
internal static class WaveFile
{
    private const int Rate = 44100;

    public static void Save(string path, List<float> frames)
    {
        using var file = new BinaryWriter(File.Create(path));
        var length = frames.Count * 2;
        file.Write("RIFF"u8);
        file.Write(36 + length);
        file.Write("WAVEfmt "u8);
        // Two 16-bit fields share one number, the lower first: 1 | 2 << 16 is PCM with two
        // channels.
        foreach (var part in new[] { 16, 1 | 2 << 16, Rate, Rate * 4, 4 | 16 << 16 }) file.Write(part);
        file.Write("data"u8);
        file.Write(length);
        foreach (var f in frames) file.Write((short)MathF.Round(Math.Clamp(f, -1, 1) * 32767));
    }
}
