layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;   // height above the root
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;

void main()
{
    vec3 p = vertexPlace;
    float near = 1.0 - smoothstep(20.0, 33.0, length(p.xz - eye.xz));
    p.y -= vertexTexCoord.x * (1.0 - near);
    float gust = sin(air.z * 1.7 + p.x * 0.6 + p.z * 0.4) + 0.4 * sin(air.z * 4.1 + p.z * 1.9);
    p.xz += vec2(0.8, 0.6) * (gust * vertexTexCoord.x * 0.14);
    tint = vec4(vertexColor.rgb, 0.0);
    texCoord = vertexTexCoord;
    put(p, vertexNormal);
}
