// Buildings and other things that stand still, without textures: sloping faces get rows of tiles, brown upright ones boards, all others plaster.
// The patterns fade before they become finer than a pixel.
uniform vec4 _Color = vec4(1.0);

void surface(inout Surface s)
{
    s.color *= linear(_Color.rgb);
    float up = s.normal.y, flat_length = sqrt(max(1.0 - up * up, 0.01));
    vec2 side = s.normal.xz / flat_length;
    float along = dot(place.xz, vec2(side.y, -side.x));
    float grain = texture(noise, vec2(along, place.y + dot(place.xz, side) * 0.3) * 0.16, -0.7).r;
    s.color *= 0.90 + 0.20 * grain;

    if (up > 0.35 && up < 0.96)
    {
        float row = place.y / flat_length * 3.1;
        float pixel = fwidth(row);
        float tile = fract(row), shown = clamp(1.2 - pixel * 1.8, 0.0, 1.0);
        float across = along * 4.0 + 0.5 * mod(floor(row), 2.0);
        float own = fract(sin(dot(vec2(floor(across), floor(row)), vec2(12.9898, 78.233))) * 43758.5453);
        s.color *= mix(1.0, (0.72 + 0.38 * smoothstep(0.0, 0.35, tile)) * (0.88 + 0.24 * own) * (1.0 - 0.25 * step(0.93, fract(across))), shown);
    }
    else if (abs(up) < 0.3 && s.color.r > s.color.b * 3.2 && s.color.r < 0.30)
    {
        float board = along * 5.5;
        float shown = clamp(1.2 - fwidth(board) * 1.8, 0.0, 1.0);
        s.color *= mix(1.0, (1.0 - 0.45 * step(0.90, fract(board))) * (0.88 + 0.24 * fract(sin(floor(board) * 91.7) * 437.5)), shown);
    }
    // Nothing built shines: software drawing leaves all of that out.
    s.gloss = 0.0;
}
