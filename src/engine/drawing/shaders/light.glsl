// Lights a surface that the shader describes in surface(). Vertex colours carry the gloss in alpha.
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
out vec4 result;

struct Surface
{
    vec3 color;    // linear
    vec3 normal;
    float gloss;   // 0..1: how much it mirrors, clear-coated
    float rough;   // 0..1: width of its highlights
    vec3 glow;     // own light
    float alpha;
    float sunlit;  // 0..1: share of the sun that it may get
};

uniform sampler2D shadowMap;      // the near map on the left half, the far one on the right
uniform mat4 shadowNear;
uniform mat4 shadowFar;
uniform vec4 shadowInfo;          // size of a texel (x, y), strength, 0 = none

const int MOST_LAMPS = 12;
uniform int lampCount;
uniform int lamps;                     // a bit for each that reaches this object
uniform vec4 lampPlace[MOST_LAMPS];    // range in w
uniform vec4 lampForward[MOST_LAMPS];  // 1 = high beam
uniform vec4 lampRight[MOST_LAMPS];    // through the tangent of half its width
uniform vec4 lampUp[MOST_LAMPS];       // number of its depth map in w, 0 = none
uniform vec4 lampLight[MOST_LAMPS];
uniform sampler2D lampDepth1;
uniform sampler2D lampDepth2;
uniform sampler2D lampDepth3;
uniform sampler2D lampDepth4;

void surface(inout Surface s);

// Whether four neighbouring texels lie in the light, and the share of each.
float lit_share(vec2 at, float z)
{
    vec2 grid = at / shadowInfo.xy - 0.5;
    vec2 f = fract(grid);
    vec2 corner = (floor(grid) + 1.0) * shadowInfo.xy;
#ifdef GL_ARB_texture_gather
    vec4 lit = step(vec4(z), textureGather(shadowMap, corner));
#else
    vec2 h = shadowInfo.xy * 0.5;
    vec4 lit = step(vec4(z), vec4(texture(shadowMap, corner + vec2(-h.x, h.y)).r, texture(shadowMap, corner + h).r,
        texture(shadowMap, corner + vec2(h.x, -h.y)).r, texture(shadowMap, corner - h).r));
#endif
    return mix(mix(lit.w, lit.z, f.x), mix(lit.x, lit.y, f.x), f.y);
}

float sun_shadow(vec3 n)
{
    if (shadowInfo.w < 0.5) return 1.0;
    vec3 s = (shadowNear * vec4(place + n * 0.07, 1.0)).xyz;
    float edge = max(abs(s.x), abs(s.y));
    float shift = 0.0, fade = 0.0;
    if (edge > 0.98)
    {
        s = (shadowFar * vec4(place + n * 0.25, 1.0)).xyz;
        edge = max(abs(s.x), abs(s.y));
        shift = 0.5;
        fade = smoothstep(0.8, 0.97, edge);
    }
    s = s * 0.5 + 0.5;
    float light = mix(lit_share(vec2(s.x * 0.5 + shift, s.y), s.z - 0.0003), 1.0, fade);
    return 1.0 - (1.0 - light) * shadowInfo.z;
}

#ifdef LAMPS
float lamp_depth(float map, vec2 at)
{
    vec2 found;
    if (map < 1.5) found = texture(lampDepth1, at).rg;
    else if (map < 2.5) found = texture(lampDepth2, at).rg;
    else if (map < 3.5) found = texture(lampDepth3, at).rg;
    else found = texture(lampDepth4, at).rg;
    return found.r + found.g / 255.0;
}

vec3 lamp_light(vec3 n)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < lampCount; i++)
    {
        if ((lamps & (1 << i)) == 0) continue;
        vec3 d = place - lampPlace[i].xyz;
        float z = dot(d, lampForward[i].xyz);
        float range = lampPlace[i].w;
        if (z < 0.05 || z > range) continue;
        vec2 at = vec2(dot(d, lampRight[i].xyz), dot(d, lampUp[i].xyz)) / z;
        float high = lampForward[i].w;
        // A low beam ends in a soft line above; below both fade like an ellipse.
        float beam = smoothstep(1.0, 0.25, length(at * vec2(1.0, at.y > 0.0 ? mix(1.5, 1.0, high) : 0.9)));
        beam *= mix(smoothstep(0.55, 0.25, at.y), 1.0, high);
        if (beam <= 0.0) continue;
        float away = z / range;
        float fall = (1.0 - away * away) / (1.0 + 0.012 * z * z);
        float faces = max(dot(n, -normalize(d)), 0.0);
        // Streets are seen at a flat angle: they send more back than their slope says.
        float got = beam * fall * (0.35 * sqrt(faces) + 0.65 * faces);
        if (lampUp[i].w > 0.5)
        {
            float first = lamp_depth(lampUp[i].w, vec2(at.x, -at.y) * 0.5 + 0.5);
            got *= smoothstep(first + 0.012, first + 0.004, away);
        }
        sum += lampLight[i].rgb * got;
    }
    return sum;
}

#endif

// What a mirror sees without a picture of its surroundings: sky above, land below.
vec3 surroundings(vec3 r)
{
    vec3 above = mix(horizon, zenith, clamp(r.y * 1.6, 0.0, 1.0));
    return mix(groundLight * 0.45, above, smoothstep(-0.10, 0.10, r.y));
}

void main()
{
    Surface s;
    s.color = linear(tint.rgb);
    s.normal = normalize(normal);
    s.gloss = tint.a;
    s.rough = 0.35;
    s.glow = vec3(0.0);
    s.alpha = 1.0;
    s.sunlit = 1.0;
    surface(s);

    vec3 toEye = eye - place;
    float distance = length(toEye);
    toEye /= distance;
    float facing = max(dot(s.normal, sunDirection), 0.0);
    float sun = facing > 0.0 ? sun_shadow(s.normal) * s.sunlit : 0.0;
    vec3 light = mix(groundLight, skyLight, s.normal.y * 0.5 + 0.5) + sunLight * (facing * sun);
#ifdef LAMPS
    light += lamp_light(s.normal);
#endif
    vec3 c = s.color * light + s.glow;
    if (s.gloss > 0.04)
    {
        vec3 h = normalize(toEye + sunDirection);
        float f = 1.0 - max(dot(s.normal, toEye), 0.0);
        f *= f; f *= f;
        float shine = mix(220.0, 18.0, s.rough);
        c += s.gloss * (sunLight * (sun * pow(max(dot(s.normal, h), 0.0), shine) * shine * 0.012) + surroundings(reflect(-toEye, s.normal)) * (0.06 + 0.55 * f));
    }
    result = vec4(film(through_air(c, toEye, distance, place.y)), s.alpha);
}
