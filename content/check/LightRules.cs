/*
 * Samples the cycles of the traffic lights and reports each pair that is open at the same moment.
 * Check stops early if a light has no running time, then steps through time for every pair and
 * asks IsOpen about both lights. The phases are read directly from the JSON, so each needs a
 * duration and all three section fields.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>The two ways across a crossing never have their green together, however long one watches.</summary>
internal static class LightRules
{
    private const float Step = 0.25f;
    private static readonly string[] sections = ["left_section_status", "forward_section_status", "right_section_status"];

    public static void Check(CheckedTables tables)
    {
        var lights = tables.Rows("traffic_lights").ToList();
        foreach (var light in lights)
            if (Length(light) <= 0) light.Report("duration", "the light stands still");
        // The loop below needs positive lengths: in IsOpen, a remainder by 0 would be NaN and no
        // phase would ever match.
        if (lights.Any(light => Length(light) <= 0)) return;
        foreach (var (first, second) in lights.SelectMany((light, i) => lights.Skip(i + 1).Select(other => (light, other))))
        {
            // Cycles of different lengths drift: every meeting is seen after one has gone through all places of the other.
            var watch = Length(first) == Length(second) ? Length(first) : Length(first) * Length(second) / Step;
            // Lengths of 20 and 30 s give 20 * 30 / 0.25 = 2400 s, or 9600 samples. The first
            // clash ends the pair, so it is reported once.
            for (var t = 0f; t < watch; t += Step)
                if (IsOpen(first, t) && IsOpen(second, t))
                {
                    second.Report("traffic_light_phases", $"is open together with {first.Key} after {t} s");
                    break;
                }
        }
    }

    private static float Length(CheckedRow light) => light.List("traffic_light_phases").Sum(Duration);

    private static float Duration(JsonNode? phase) => phase!["duration"]!.GetValue<float>();

    private static bool IsOpen(CheckedRow light, float time)
    {
        time %= Length(light);
        foreach (var phase in light.List("traffic_light_phases"))
        {
            // Time is used up phase by phase until it turns negative. With phases of 10, 3 and 12
            // s, second 11 leaves 1 and then -2, so the second phase holds; second 10 leaves 0 and
            // also belongs to the second.
            time -= Duration(phase);
            if (time < 0) return sections.Any(section => phase![section]!.ToString() is "G" or "Gb" or "Y");
        }
        return false;
    }
}
