// Land too far away for a fine net: noise stands in for its gullies and edges. Vertex alpha says how high it lies for snow: around a half it lies in patches.
void surface(inout Surface s)
{
    vec4 wide = texture(noise, place.xz * 0.0013 + 0.3), close = texture(noise, place.xz * 0.0061);
    float steep = 1.0 - s.normal.y;
    vec3 edges = vec3(wide.g + close.r - 1.0, 0.0, wide.r + close.g - 1.0);
    s.normal = normalize(s.normal + edges * (0.25 + 2.2 * steep));
    float slope = 1.0 - s.normal.y;
    s.color *= 0.72 + 0.34 * wide.r + 0.22 * close.g;
    s.color = mix(s.color, vec3(0.085, 0.092, 0.108) + 0.09 * close.r, smoothstep(0.24, 0.40, slope) * smoothstep(0.0, 0.2, tint.a));
    float snow = smoothstep(0.46, 0.56, tint.a + (wide.g * 1.3 + close.r * 0.5 - 0.9) * 0.45 - slope * 0.75);
    s.color = mix(s.color, vec3(0.74, 0.80, 0.88), snow);
    s.gloss = 0.0;
    s.shaded = false;
}
