layout(location = 0) in vec3 vertexPlace;
uniform mat4 clipToWorld;
out vec3 ray;

void main()
{
    gl_Position = vec4(vertexPlace.xy, 1.0, 1.0);
    vec4 far = clipToWorld * vec4(vertexPlace.xy, 1.0, 1.0);
    ray = far.xyz / far.w - eye;
}
