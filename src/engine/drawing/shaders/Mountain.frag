// Land too far away for a fine net: noise stands in for its gullies and edges. Vertex alpha says how high it lies for snow: around a half it lies in patches.
void surface(inout Surface s)
{
    vec2 at = place.xz;
    vec4 wide = texture(noise, at * 0.0013 + 0.3), close = texture(noise, at * 0.0053, -1.0);
    float steep = 1.0 - s.normal.y;
    vec3 edges = vec3(wide.g + 1.6 * close.r - 1.3, 0.0, wide.r + 1.6 * close.g - 1.3);
    s.normal = normalize(s.normal + edges * (0.25 + 1.9 * steep));
    float slope = 1.0 - s.normal.y;
    s.color *= 0.66 + 0.34 * wide.r + 0.34 * close.r;
    // Rock shows its layers, and snow lies on their ledges.
    float layers = close.b * 0.6 + close.r * 0.4;
    s.color = mix(s.color, vec3(0.075, 0.080, 0.092) + vec3(0.125, 0.122, 0.118) * layers, smoothstep(0.23, 0.42, slope) * smoothstep(0.0, 0.2, tint.a));
    float snow = smoothstep(0.48, 0.53, tint.a + (wide.g * 0.9 + close.r * 0.9 - 0.9) * 0.45 - slope * 0.75);
    s.color = mix(s.color, vec3(0.74, 0.80, 0.88), snow);
    s.gloss = 0.0;
    s.shaded = false;
}
