/*
 * Supplies a shader that colours letters as steel and lets a band of light pass over them. The
 * pixel colour comes from the second texture coordinate, the letter's shape from the alpha of the
 * main texture, and three uniforms steer reveal, sweep and opacity.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Polished steel for letters: a bright sky, a dark horizon and the ground in it, and a light that runs across.</summary>
internal static class TitleSteel
{
    /// <summary>
    /// A texCoord2.y of 0 or more means the face; below that, -1 to -2 stands for 0 to 1 on the
    /// darker part, so -1.25 gives 0.25. The light is centred where x, leaning slightly with y,
    /// equals _Sweep. At a distance of 0.1 the narrow light has fallen to about 0.07 and the halo
    /// to 0.80. With _Reveal at 0 the halo alone lets letters through, up to 0.85.
    /// </summary>
    private const string Source = """
        uniform float _Reveal = 0.0;
        uniform float _Sweep = 0.0;
        uniform float _Opacity = 1.0;

        float grain(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }

        vec3 face(float x, float y)
        {
            vec3 ground = mix(vec3(0.20, 0.22, 0.26), vec3(0.66, 0.69, 0.74), smoothstep(0.0, 0.44, y));
            vec3 sky = mix(vec3(0.36, 0.39, 0.45), vec3(0.97, 0.98, 1.0), smoothstep(0.50, 0.94, y));
            vec3 steel = mix(ground, sky, smoothstep(0.45, 0.50, y));
            return steel * (0.95 + 0.10 * grain(vec2(floor(y * 160.0), floor(x * 6.0))));
        }

        vec4 flat_color()
        {
            // Letters are drawn small and shown large: their edge is sharpened here.
            float cover = texture(_MainTex, texCoord).a;
            float soft = clamp(fwidth(cover), 0.02, 0.5);
            float shape = smoothstep(0.5 - soft, 0.5 + soft, cover);

            bool isFace = texCoord2.y >= 0.0;
            float x = texCoord2.x, y = isFace ? texCoord2.y : -1.0 - texCoord2.y;
            vec3 color = isFace ? face(x, y) : mix(vec3(0.05, 0.06, 0.08), vec3(0.17, 0.18, 0.21), y);

            float distance = x + (y - 0.5) * 0.05 - _Sweep;
            float light = exp(-distance * distance * 260.0);
            float halo = exp(-distance * distance * 22.0);
            color += isFace ? vec3(1.0, 0.93, 0.82) * light * 0.9 + vec3(0.45, 0.55, 0.75) * halo * 0.22 : vec3(0.55, 0.42, 0.28) * halo * 0.5;

            // Before the word is there, only the light shows its letters.
            float seen = max(_Reveal, halo * 0.85);
            return vec4(color, shape * seen * _Opacity * tint.a);
        }
        """;

    public static Shader Make() => new() { Name = "Publisher/PellmarkSteel", FragmentSource = Source, Blending = Blending.Alpha, Queue = 3000 };
}
