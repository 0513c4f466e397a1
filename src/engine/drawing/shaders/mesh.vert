layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
uniform mat4 objectToWorld;

void main()
{
    tint = vertexColor;
    texCoord = vertexTexCoord;
    put((objectToWorld * vec4(vertexPlace, 1.0)).xyz, mat3(objectToWorld) * vertexNormal);
}
