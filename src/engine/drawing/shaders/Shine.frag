uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 0.5);
uniform float _PositionX = -1.0;
uniform float _PositionY = -1.0;

vec4 flat_color()
{
    // Across the whole graphic, past both ends, leaning like all else on the plates.
    float at = texCoord2.x * 2.0 - 1.0 + (texCoord2.y - 0.5) * 0.3 + _PositionY * 0.1;
    float band = 1.0 - smoothstep(0.0, 0.22, abs(at - _PositionX * 1.4));
    return vec4(_Color.rgb, _Color.a * band * tint.a * texture(_MainTex, texCoord).a);
}
