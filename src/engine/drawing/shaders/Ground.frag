// Grass and earth. Three sizes of noise, none a multiple of another, so that no pattern shows.
void surface(inout Surface s)
{
    vec2 p = place.xz;
    float fine = texture(noise, p * 0.19).r;
    float middle = texture(noise, p * 0.031).r;
    float wide = texture(noise, p * 0.0043).g;
    s.color *= 0.15 + 0.575 * (fine + middle) + 0.45 * wide;
    s.color *= mix(vec3(1.0), vec3(1.12, 1.0, 0.85), wide);
    s.gloss = 0.0;
}
