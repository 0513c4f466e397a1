layout(location = 0) in vec3 vertexPlace;
uniform mat4 objectToWorld;

void main() { gl_Position = worldToClip * (objectToWorld * vec4(vertexPlace, 1.0)); }
