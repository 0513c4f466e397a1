using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Numbers on signs, seen from -z, put together from bars.</summary>
internal static class Digits
{
    // Top, upper left, upper right, middle, lower left, lower right, bottom.
    private static readonly int[] bars = [0b1110111, 0b0010010, 0b1011101, 0b1011011, 0b0111010, 0b1101011, 0b1101111, 0b1010010, 0b1111111, 0b1111011];

    public static void Write(MeshBuilder b, string number, Vector3 middle, float height, Rgba color)
    {
        var (width, thick) = (height * 0.5f, height * 0.15f);
        var step = width + thick * 1.2f;
        for (var i = 0; i < number.Length; i++)
        {
            // Who looks along +z has +x on the right.
            var at = middle + new Vector3((i - (number.Length - 1) / 2f) * step, 0, 0);
            var lit = bars[number[i] - '0'];
            Bar(0b1000000, 0, height / 2, width, thick);
            Bar(0b0100000, -width / 2, height / 4, thick, height / 2 + thick);
            Bar(0b0010000, width / 2, height / 4, thick, height / 2 + thick);
            Bar(0b0001000, 0, 0, width, thick);
            Bar(0b0000100, -width / 2, -height / 4, thick, height / 2 + thick);
            Bar(0b0000010, width / 2, -height / 4, thick, height / 2 + thick);
            Bar(0b0000001, 0, -height / 2, width, thick);

            void Bar(int which, float x, float y, float w, float h)
            {
                if ((lit & which) == 0) return;
                b.Quad(at + new Vector3(x - w / 2, y - h / 2, 0), at + new Vector3(x + w / 2, y - h / 2, 0), at + new Vector3(x + w / 2, y + h / 2, 0), at + new Vector3(x - w / 2, y + h / 2, 0), color, -Vector3.UnitZ);
            }
        }
    }
}
