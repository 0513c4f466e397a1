// Lakes and rivers: small waves bend the mirrored sky; vertex alpha thins the water towards the shore.
void surface(inout Surface s)
{
    vec2 p = place.xz;
    vec4 a = texture(noise, p * 0.027 + vec2(0.011, 0.006) * air.z);
    vec4 b = texture(noise, p * 0.13 - vec2(0.017, 0.012) * air.z);
    float calm = 1.0 / (1.0 + length(eye - place) * 0.010);
    s.normal = normalize(vec3((a.r + b.r - 1.0) * 0.13 * calm, 1.0, (a.g + b.g - 1.0) * 0.13 * calm));
    // Deep water swallows most of the light; what comes back is greener than the sky.
    s.color *= vec3(0.12, 0.13, 0.09);
    s.gloss = 1.75;
    s.rough = 0.06;
    s.alpha = tint.a;
}
