/*
 * Finds the first key at or after the time and eases towards it from the key before, so keys must
 * rise in time.
 */
namespace Haulvane.Engine;

/// <summary>Keys with smooth ways between them, constant beyond the ends.</summary>
public sealed class Curve
{
    public List<(float At, float Value)> Keys = [];

    public float At(float t)
    {
        if (Keys.Count == 0) return 0;
        if (t <= Keys[0].At) return Keys[0].Value;
        for (var i = 1; i < Keys.Count; i++)
        {
            // From (0, 0) to (2, 10), t = 0.5 gives u = 0.25 and the value 1.5625.
            if (t > Keys[i].At) continue;
            var u = (t - Keys[i - 1].At) / MathF.Max(1e-6f, Keys[i].At - Keys[i - 1].At);
            return Keys[i - 1].Value + (Keys[i].Value - Keys[i - 1].Value) * u * u * (3 - 2 * u);
        }
        return Keys[^1].Value;
    }
}
