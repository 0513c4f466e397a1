layout(location = 0) in vec3 vertexPlace;
out vec2 texCoord;

void main()
{
    texCoord = vertexPlace.xy * 0.5 + 0.5;
    gl_Position = vec4(vertexPlace.xy, 0.0, 1.0);
}
