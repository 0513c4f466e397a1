/*
 * Searches the shader texts embedded in the engine's assembly for smoothstep calls and compares
 * their first two arguments.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Haulvane.Engine.Tests;

public sealed partial class ShaderTests
{
    /// <summary>With the larger edge first some drivers draw what was meant, and others anything.</summary>
    [Fact]
    public void Every_smooth_step_names_its_smaller_edge_first()
    {
        var files = typeof(Shader).Assembly.GetManifestResourceNames().Where(name => name.StartsWith("shaders/")).ToArray();
        var steps = files.SelectMany(name => Step().Matches(ShaderLibrary.Text(name["shaders/".Length..]))).ToArray();
        // Without a match the next check would pass without having looked at anything.
        Assert.NotEmpty(steps);
        Assert.DoesNotContain(steps, step => Edge(step, 1) >= Edge(step, 2));

        static float Edge(Match step, int which) => float.Parse(step.Groups[which].Value, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Only edges written as plain numbers match; calls with names or expressions there are passed
    /// over.
    /// </summary>
    [GeneratedRegex(@"smoothstep\((-?[\d.]+), (-?[\d.]+),")]
    private static partial Regex Step();
}
