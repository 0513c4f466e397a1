using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Words bent out of bright tubes or painted strokes, seen from +z.</summary>
internal static class NeonLetters
{
    /// <summary>Strokes between points of a field that is 4 wide and 6 high; each pair of digits is a point, a space lifts the pen.</summary>
    private static readonly Dictionary<char, string> strokes = new()
    {
        ['A'] = "002640 1232", ['C'] = "4536160501103041", ['D'] = "00062645412000", ['E'] = "46060040 0333", ['F'] = "460600 0333", ['G'] = "45361605011030414323", ['I'] = "2026 1030 1636",
        ['L'] = "060040", ['M'] = "0006234640", ['N'] = "00064046", ['O'] = "304145361605011030", ['R'] = "00063645443303 2340", ['S'] = "4536160504334241301001", ['T'] = "2026 0646",
    };

    public static void Write(MeshBuilder b, string word, Vector3 middle, float height, Rgba color, Surface surface = Surface.Lamp)
    {
        var unit = height / 6;
        b.Part((int)surface);
        for (var i = 0; i < word.Length; i++)
        {
            // Who looks along -z has -x on the right.
            var corner = middle + new Vector3(((word.Length - 1) / 2f - i) * 5.6f * unit + 2 * unit, -3 * unit, 0);
            foreach (var line in strokes[word[i]].Split(' '))
                for (var at = 0; at + 3 < line.Length; at += 2) b.Cylinder(P(line, at), P(line, at + 2), unit * 0.32f, unit * 0.32f, 4, color);

            Vector3 P(string line, int at) => corner + new Vector3(-(line[at] - '0') * unit, (line[at + 1] - '0') * unit, 0);
        }
    }
}
