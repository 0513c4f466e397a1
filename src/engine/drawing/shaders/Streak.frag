// A falling drop: bright in the middle, fading to its ends. It sparkles in the light of lamps, as texCoord2.x says, and is hardly seen without any.
vec4 flat_color()
{
    vec2 p = abs(texCoord * 2.0 - 1.0);
    vec3 light = skyLight + horizon * 0.5 + vec3(1.0, 0.95, 0.85) * texCoord2.x * 0.6;
    return vec4(film(linear(tint.rgb) * light), tint.a * smoothstep(0.02, 0.45, light.g) * (1.0 - p.x) * (1.0 - p.y * p.y));
}
