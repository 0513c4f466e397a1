// Distance from a lamp as a share of its range, over two channels.
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
out vec4 result;

void main()
{
    float away = clamp((1.0 / gl_FragCoord.w) / lens.y, 0.0, 1.0) * 255.0;
    result = vec4(floor(away) / 255.0, fract(away), 0.0, 1.0);
}
