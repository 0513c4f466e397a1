/*
 * Makes the garage's materials from three fragment shaders: a mirroring floor, the surfaces of the
 * room and a glowing backdrop. Each source fills in surface(), which changes the colour, glow and
 * other values that the Surface arrives with. The shader objects are made once and shared, while
 * the public members wrap them in a new Material at each call, so a value set on one material
 * leaves its siblings alone. The floor also needs a mirror picture and its matrix as uniforms, and
 * turns that picture back into light before adding it as glow.
 */
using Haulvane.Engine;

namespace Haulvane.Content.Garage;

/// <summary>How the surfaces of the garage take its light.</summary>
internal static class GarageShaders
{
    /// <summary>Polished concrete with painted lines: it mirrors what stands on it, the more the flatter one looks.</summary>
    private const string Floor = """
        uniform mat4 _MirrorView;
        uniform sampler2D _MirrorTex;
        uniform vec4 _Middle = vec4(7.3, 0.0, 4.0, 0.0);

        // Back from the colour on the screen to the light that made it.
        vec3 light_of(vec3 shown)
        {
            vec3 y = min(shown * shown, 0.97), a = 2.51 - 2.43 * y, b = 0.03 - 0.59 * y;
            return (sqrt(b * b + 0.56 * a * y) - b) / (2.0 * a) / air.w;
        }

        void surface(inout Surface s)
        {
            vec4 grain = texture(noise, place.xz * 0.21), wide = texture(noise, place.xz * 0.031 + 0.37);
            s.color *= 0.80 + 0.22 * wide.g + 0.14 * grain.r;
            // Joints between the slabs.
            vec2 slab = abs(fract((place.xz - vec2(4.3, 1.0)) / 6.0 + 0.5) - 0.5) * 6.0;
            s.color *= mix(0.62, 1.0, smoothstep(0.012, 0.03, min(slab.x, slab.y)));
            // The lamps shine on the middle.
            float away = length((place - _Middle.xyz) * vec3(1.0, 0.0, 0.8));
            s.color *= mix(1.15, 0.34, smoothstep(3.0, 17.0, away));

            vec4 at = _MirrorView * vec4(place, 1.0);
            vec2 uv = vec2(0.5 + 0.5 * at.x / at.w, 0.5 - 0.5 * at.y / at.w);
            vec2 bend = (grain.rb - 0.5) * 0.004;
            // Polished, not glass: it draws things out a little.
            vec3 seen = vec3(0.0);
            for (int i = -1; i <= 1; i++) seen += texture(_MirrorTex, uv + bend + vec2(0.0, 0.0048) * float(i)).rgb;
            seen = light_of(seen / 3.0);
            // By itself: the lamps are too large to glare in it like the sun on a road.
            float f = 1.0 - max(normalize(eye - place).y, 0.0);
            f *= f; f *= f;
            float mirrors = min((1.35 + 0.7 * wide.g) * (0.06 + 0.55 * f), 0.8);
            s.color *= 1.0 - mirrors;
            s.glow = seen * mirrors;
            s.gloss = 0.0;
        }
        """;

    /// <summary>Walls and things: they mirror the warm room around them, not the sky.</summary>
    private const string Room = """
        uniform sampler2D _MainTex;
        uniform float _Glow = 0.0;

        void surface(inout Surface s)
        {
            s.color *= linear(texture(_MainTex, texCoord).rgb);
            s.glow = s.color * _Glow;
            s.mirrored = vec4(vec3(0.16, 0.13, 0.10) * (0.6 + 0.8 * max(0.0, reflect(normalize(place - eye), s.normal).y)), 1.0);
            s.rough = 0.5;
        }
        """;

    /// <summary>The plain garage's wall: a warm light that is always behind the truck.</summary>
    private const string Backdrop = """
        uniform float _TurnAngle = 0.0;
        uniform vec4 _Middle = vec4(7.3, 0.0, 4.0, 0.0);

        void surface(inout Surface s)
        {
            vec3 d = place - _Middle.xyz;
            float aside = d.x * cos(_TurnAngle) - d.z * sin(_TurnAngle), ahead = d.x * sin(_TurnAngle) + d.z * cos(_TurnAngle);
            vec2 from = vec2(aside * 0.075, (place.y - 2.6) * 0.17);
            float light = exp(-dot(from, from)) * smoothstep(-4.0, 10.0, ahead);
            s.color = vec3(0.0);
            s.glow = mix(vec3(0.0045, 0.0032, 0.0026), vec3(0.42, 0.20, 0.085), light * light);
            s.gloss = 0.0;
        }
        """;

    /// <summary>
    /// Works from _TurnAngle and _Middle alone. At angle 0, ahead is simply d.z, so the smoothstep
    /// gives no light from 4 units behind the middle and full light from 10 units before it.
    /// </summary>
    private static readonly Shader backdrop = new() { Name = "GarageBackdrop", FragmentSource = Backdrop };

    /// <summary>
    /// Every read makes another material, so keep the one in use if _TurnAngle is to be changed on
    /// it later.
    /// </summary>
    public static Material BackdropMaterial => new() { Name = "GarageBackdrop", Shader = backdrop };

    /// <summary>
    /// A worked case for the floor, with wide.g at 0.5: seen from straight above, f is 0 and about
    /// 0.10 of the light is mirrored; at a very flat angle the sum passes 1 and is held at 0.8.
    /// </summary>
    private static readonly Shader floor = new() { Name = "GarageFloor", FragmentSource = Floor }, room = new() { Name = "GarageRoom", FragmentSource = Room };

    /// <summary>
    /// _MirrorView and _MirrorTex have no default in the source and are not set here, so the floor
    /// needs both before it can mirror anything.
    /// </summary>
    public static Material FloorMaterial(string name) => new() { Name = name, Shader = floor };

    /// <param name="glow">How much light it gives, beside what falls on it.</param>
    public static Material RoomMaterial(string name, float glow = 0)
    {
        var material = new Material { Name = name, Shader = room };
        // Zero or less leaves the shader's own default of 0. A glow of 0.5 adds half of the
        // surface's textured colour as light.
        if (glow > 0) material.Set("_Glow", glow);
        return material;
    }
}
