layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
uniform mat4 objectToWorld;
out vec3 place;
out vec3 normal;
out vec4 tint;
out vec2 texCoord;

void main()
{
    vec4 p = objectToWorld * vec4(vertexPlace, 1.0);
    place = p.xyz;
    normal = mat3(objectToWorld) * vertexNormal;
    tint = vertexColor;
    texCoord = vertexTexCoord;
    gl_Position = worldToClip * p;
}
