layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec2 vertexTexCoord2;
uniform mat4 objectToWorld;   // straight to the picture
out vec3 place;
out vec4 tint;
out vec2 texCoord;
out vec2 texCoord2;

void main()
{
    place = vertexPlace;
    tint = vertexColor;
    texCoord = vertexTexCoord;
    texCoord2 = vertexTexCoord2;
    gl_Position = objectToWorld * vec4(vertexPlace, 1.0);
}
