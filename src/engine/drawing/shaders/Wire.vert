// Wires and ropes: ribbons along their normal that turn to the eye. Texture coordinate x is half the width, to both sides.
layout(location = 0) in vec3 vertexPlace;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
uniform mat4 objectToWorld;

void main()
{
    vec3 p = (objectToWorld * vec4(vertexPlace, 1.0)).xyz;
    vec3 toEye = eye - p;
    float pixel = length(toEye) * lens.z;
    float width = abs(vertexTexCoord.x);
    // One pixel more on each side leaves room for a soft edge.
    float away = sign(vertexTexCoord.x) * (width + pixel);
    tint = vec4(vertexColor.rgb, 0.0);
    texCoord = vec2(away, width) / pixel;
    put(p + normalize(cross(mat3(objectToWorld) * vertexNormal, toEye)) * away, vec3(0.0, 1.0, 0.0));
}
