// Flat pictures: flat_color() answers the colour as it is to be seen, with its opacity.
in vec3 place;
in vec4 tint;
in vec2 texCoord;
in vec2 texCoord2;
out vec4 result;
uniform sampler2D _MainTex;

vec4 flat_color();

void main() { result = flat_color(); }
