// A puff: round, with ragged edges, lit by sky and sun.
vec4 flat_color()
{
    vec2 p = texCoord * 2.0 - 1.0;
    float rag = texture(noise, texCoord * 0.35 + tint.a * 0.2 + place.xz * 0.01).g;
    float thick = 1.0 - smoothstep(0.1, 1.0, length(p) + (rag - 0.5) * 0.9);
    vec3 light = skyLight * 0.8 + groundLight * 0.3 + sunLight * 0.16;
    vec3 d = place - eye;
    float distance = length(d);
    return vec4(film(through_air(linear(tint.rgb) * light, -d / distance, distance, place.y)), tint.a * thick);
}
