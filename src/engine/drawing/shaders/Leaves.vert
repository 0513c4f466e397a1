// Vertex alpha says how freely a leaf moves: 0 for trunks.
layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
uniform mat4 objectToWorld;

void main()
{
    vec3 p = (objectToWorld * vec4(vertexPlace, 1.0)).xyz;
    float gust = sin(air.z * 1.3 + p.x * 0.11 + p.z * 0.07) + 0.5 * sin(air.z * 2.9 + p.z * 0.35 + p.y);
    p.xz += vec2(0.8, 0.6) * (gust * vertexColor.a * 0.07);
    tint = vertexColor;
    texCoord = vertexTexCoord;
    put(p, mat3(objectToWorld) * vertexNormal);
}
