// A core with a halo and four faint rays.
vec4 flat_color()
{
    vec2 p = texCoord * 2.0 - 1.0;
    float d = length(p), away = max(0.0, 1.0 - d);
    float rays = max(0.0, 1.0 - abs(p.x * p.y) * 60.0) * away * away;
    float light = 1.0 - smoothstep(0.02, 0.16, d) + 0.55 * away * away * away * away + 0.30 * rays * rays;
    return vec4(mix(vec3(1.0), tint.rgb, smoothstep(0.0, 0.2, d)), tint.a * min(light, 1.0) * (1.0 - fog(length(place - eye), place.y)));
}
