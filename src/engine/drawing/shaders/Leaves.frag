// Cells of noise break the large faces up into leaves; what is turned from the sun still gets light through them.
void surface(inout Surface s)
{
    vec3 side = abs(s.normal);
    vec2 p = side.y > 0.75 ? place.xz : side.x > side.z ? place.zy : place.xy;
    vec4 grain = texture(noise, p * 0.34, -0.6);
    float leaf = 1.0 - grain.a;
    s.color *= 0.40 + 0.34 * leaf + 0.46 * grain.r + 0.24 * grain.g;
    s.normal = normalize(s.normal + (vec3(grain.r, grain.b, 1.0 - grain.g) - 0.5) * 0.8 * step(0.02, tint.a));
    s.glow = s.color * sunLight * (0.10 * tint.a * max(dot(normalize(place - eye), sunDirection) * 0.7 + 0.5, 0.0));
    s.gloss = 0.0;
    s.grainy = true;
}
