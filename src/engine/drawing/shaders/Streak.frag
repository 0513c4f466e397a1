// A falling drop: bright in the middle, fading to its ends.
vec4 flat_color()
{
    vec2 p = abs(texCoord * 2.0 - 1.0);
    return vec4(film(linear(tint.rgb) * (skyLight + horizon * 0.5)), tint.a * (1.0 - p.x) * (1.0 - p.y * p.y));
}
