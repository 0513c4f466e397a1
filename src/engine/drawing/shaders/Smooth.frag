// Edges are found by brightness and blurred along their direction only.
uniform sampler2D _MainTex;
in vec2 texCoord;
out vec4 result;

float brightness(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

vec3 at(vec2 p) { return texture(_MainTex, p).rgb; }

// Single pixels are cheaper to look at than places between them.
vec3 whole(ivec2 p, ivec2 most) { return texelFetch(_MainTex, clamp(p, ivec2(0), most), 0).rgb; }

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    ivec2 p = ivec2(gl_FragCoord.xy), most = textureSize(_MainTex, 0) - 1;
    vec3 here = whole(p, most);
    float m = brightness(here);
    float a = brightness(whole(p + ivec2(-1, -1), most)), b = brightness(whole(p + ivec2(1, -1), most));
    float c = brightness(whole(p + ivec2(-1, 1), most)), d = brightness(whole(p + ivec2(1, 1), most));
    float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
    if (high - low < max(0.06, high * 0.14)) { result = vec4(here, 1.0); return; }
    vec2 along = vec2(-((a + b) - (c + d)), (a + c) - (b + d));
    float least = max((a + b + c + d) * 0.03125, 0.0078125);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + least), -6.0, 6.0) * pixel;
    vec3 close = 0.5 * (at(texCoord + along * (1.0 / 3.0 - 0.5)) + at(texCoord + along * (2.0 / 3.0 - 0.5)));
    vec3 wide = close * 0.5 + 0.25 * (at(texCoord - along * 0.5) + at(texCoord + along * 0.5));
    float w = brightness(wide);
    result = vec4(w < low || w > high ? close : wide, 1.0);
}
