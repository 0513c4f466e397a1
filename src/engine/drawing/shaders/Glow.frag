// Light around a lamp, laid over the picture. Round by its texture coordinates, as strong as lamps are needed. What lies flat is the light on the ground: wide and soft.
uniform vec4 _Color = vec4(1.0);
uniform float _TruckHeadlightStrength = 1.0;
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
out vec4 result;

void main()
{
    float d = length(texCoord * 2.0 - 1.0);
    float light = max(0.0, 1.0 - d);
    light = normal.y > 0.9 ? light * light * 0.58 : light * light * light * 0.7 + 1.0 - smoothstep(0.05, 0.22, d);
    float distance = length(eye - place);
    vec3 color = tint.rgb * _Color.rgb;
    result = vec4(color * light, _Color.a * _TruckHeadlightStrength * (1.0 - fog(distance, place.y)));
}
