/*
 * Makes a material whose pixels get a grey hashed from their place on the screen, shifted 24 times
 * a second so that the specks dance.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Dancing specks over a picture, as on old film.</summary>
internal static class FilmGrain
{
    private const string Source = """
        uniform float _UnscaledTime = 0.0;
        uniform float _TransparentKoef = 0.0;

        float speck(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

        vec4 flat_color()
        {
            vec2 grain = floor(gl_FragCoord.xy) + floor(_UnscaledTime * 24.0) * vec2(17.0, 31.0);
            return vec4(vec3(speck(mod(grain, 997.0))), _TransparentKoef * 0.5);
        }
        """;

    /// <summary>
    /// _TransparentKoef starts at 0, so nothing shows until it is set; 1 makes the specks half
    /// opaque.
    /// </summary>
    public static Material Make()
    {
        var shader = new Shader { Name = "FilmGrain", FragmentSource = Source, Blending = Blending.Alpha, Queue = 3000 };
        return new Material { Name = "FilmGrain", Shader = shader, Queue = 3000 };
    }
}
