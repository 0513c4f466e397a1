// Grain breaks the large faces up into twigs; what is turned from the sun still gets light through the leaves.
void surface(inout Surface s)
{
    vec2 p = vec2(place.x + place.z, place.y * 1.3 + place.z * 0.5);
    vec4 grain = texture(noise, p * 0.22);
    float twigs = grain.r, fine = grain.b;
    s.color *= 0.35 + 0.75 * twigs + 0.55 * fine;
    s.normal = normalize(s.normal + (vec3(twigs, fine, 1.0 - twigs) - 0.5) * 0.9 * step(0.02, tint.a));
    s.glow = s.color * sunLight * (0.10 * tint.a * max(dot(normalize(place - eye), sunDirection) * 0.7 + 0.5, 0.0));
    s.gloss = 0.0;
}
