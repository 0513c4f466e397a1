// House windows mirror by day. By night those whose vertex alpha is above a half are lit from within.
uniform float _TruckHeadlightStrength = 0.0;   // how dark it is: lamps are on at 1

void surface(inout Surface s)
{
    float lit = smoothstep(0.5, 0.6, tint.a) * _TruckHeadlightStrength;
    vec3 lamp = mix(vec3(1.0, 0.62, 0.25), vec3(1.0, 0.80, 0.52), fract(tint.a * 37.0));
    // Brighter below the lamp than at the edges and behind the sill.
    s.glow = lamp * lit * (1.3 - 0.9 * length(texCoord - vec2(0.5, 0.4)));
    s.gloss = 1.0 - 0.8 * lit;
    s.rough = 0.05;
}
