// Asphalt. Texture coordinates are metres: across from the middle, and along.
uniform float _HalfWidth = 4.5;
uniform float _EdgeLine = 0.45;      // its middle, from the edge; 0: none
uniform float _CenterLine = 1.0;     // 0: none, 1: dashed, 2: one, 3: two
uniform float _LaneWidth = 0.0;      // with several lanes each way: dashes between them
uniform float _MiddleGap = 0.0;      // with divided ways: from the middle to the inner edge lines
uniform vec4 _LineColor = vec4(0.88, 0.87, 0.83, 1.0);
uniform vec4 _CenterColor = vec4(0.88, 0.87, 0.83, 1.0);
uniform float _WaterLevel = 0.0;     // 0: dry, 1: wet with puddles; opaque corners lie under a roof

// A line of that width, never thinner than a pixel but paler instead.
float line(float x, float middle, float width, float pixel)
{
    return clamp((width * 0.5 - abs(x - middle)) / pixel + 0.5, 0.0, 1.0) * min(1.0, width / pixel);
}

float dashes(float along, float length, float period, float pixel)
{
    float d = clamp((length * 0.5 - abs(mod(along, period) - period * 0.5)) / pixel + 0.5, 0.0, 1.0);
    return mix(d, length / period, clamp(pixel / period * 1.5, 0.0, 1.0));
}

void surface(inout Surface s)
{
    vec4 close = texture(noise, texCoord * 0.47, -1.4);
    vec4 wide = texture(noise, texCoord * vec2(0.031, 0.011) + 0.4);
    float grain = close.b * 0.4 + close.r * 0.6, stones = close.g, age = wide.g;
    vec3 asphalt = vec3(0.080, 0.079, 0.082) * (0.50 + 0.62 * grain + 0.18 * stones + 0.20 * wide.r + 0.28 * age);

    float across = abs(texCoord.x);
    float lane = _LaneWidth > 0.0 ? _LaneWidth : _HalfWidth - _EdgeLine;
    // Wheels polish two tracks in each lane, oil darkens the strip between them.
    float in_lane = abs(mod(max(across - _MiddleGap, 0.0), lane) / lane - 0.5);
    float marked = step(0.01, _EdgeLine + _CenterLine);
    asphalt *= 1.0 + marked * (0.13 * (1.0 - smoothstep(0.0, 0.12, abs(in_lane - 0.25))) - 0.12 * (1.0 - smoothstep(0.0, 0.14, in_lane)));

    float px = fwidth(texCoord.x) + 1e-4, py = fwidth(texCoord.y) + 1e-4;
    float white = _EdgeLine > 0.0 ? line(across, _HalfWidth - _EdgeLine, 0.15, px) : 0.0;
    if (_LaneWidth > 0.0) white += line(across, _MiddleGap + _LaneWidth, 0.14, px) * dashes(texCoord.y, 4.0, 12.0, py);
    float middle = _MiddleGap > 0.0 ? line(across, _MiddleGap, 0.15, px) : 0.0;
    if (_CenterLine > 2.5) middle = line(across, 0.13, 0.12, px);
    else if (_CenterLine > 0.5) middle = line(texCoord.x, 0.0, 0.14, px) * (_CenterLine > 1.5 ? 1.0 : dashes(texCoord.y, 3.5, 9.0, py));
    float worn = 0.55 + 0.55 * grain;
    s.color *= mix(mix(asphalt, linear(_LineColor.rgb), min(white, 1.0) * worn), linear(_CenterColor.rgb), min(middle, 1.0) * worn);

    s.gloss = 0.16;
    s.rough = 0.9;
    float water = _WaterLevel * (1.0 - smoothstep(0.2, 1.0, tint.a));
    if (water > 0.0)
    {
        float puddle = smoothstep(1.02 - 0.34 * water, 1.10 - 0.26 * water, age * 0.8 + stones * 0.35 + in_lane * 0.25);
        s.color *= 1.0 - 0.45 * water * (1.0 - 0.3 * puddle);
        s.gloss = mix(0.16, mix(0.55, 1.3, puddle), water);
        s.rough = mix(0.9, mix(0.5, 0.02, puddle), water);
    }
}
