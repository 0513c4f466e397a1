// Lights a surface that the shader describes in surface(). Vertex colours carry the gloss in alpha.
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
in vec4 ahead;
in vec3 shadowPlace;
out vec4 result;

struct Surface
{
    vec3 color;    // linear
    vec3 normal;
    float gloss;   // 0..1: how much it mirrors, clear-coated
    float rough;   // 0..1: width of its highlights
    vec3 glow;     // own light
    float alpha;
    bool shaded;   // whether other things throw shadows on it
    bool grainy;   // whether its pattern hides the steps in the edges of shadows
    vec4 mirrored; // a picture of its surroundings, and how much of it counts
};

uniform sampler2D shadowMap;      // the near map on the left half, the far one on the right
uniform vec4 shadowFar;           // from a place on the near map to that on the far one: shift, and scale across
uniform vec4 shadowInfo;          // size of a texel (x, y), strength, 0 = none

const int MOST_LAMPS = 16;
uniform int lampCount;
uniform vec4 lampPlace[MOST_LAMPS];    // 1 / range in w
uniform vec4 lampForward[MOST_LAMPS];  // 1 = high beam
uniform vec4 lampRight[MOST_LAMPS];    // through the tangent of half its width
uniform vec4 lampUp[MOST_LAMPS];       // 1 = has a depth map
uniform vec4 lampLight[MOST_LAMPS];
uniform sampler2D lampDepth1;
uniform sampler2D lampDepth2;
uniform sampler2D lampDepth3;
uniform sampler2D lampDepth4;

void surface(inout Surface s);

// Which of the four texels around a corner lie in the light.
vec4 lit_texels(vec2 corner, float z)
{
#ifdef GL_ARB_texture_gather
    return step(vec4(z), textureGather(shadowMap, corner));
#else
    vec2 h = shadowInfo.xy * 0.5;
    return step(vec4(z), vec4(texture(shadowMap, corner + vec2(-h.x, h.y)).r, texture(shadowMap, corner + h).r,
        texture(shadowMap, corner + vec2(h.x, -h.y)).r, texture(shadowMap, corner - h).r));
#endif
}

// The share of light in a square of one texel.
float lit_share(vec2 at, float z)
{
    vec2 grid = at / shadowInfo.xy - 0.5, texel = floor(grid), f = grid - texel;
    vec4 lit = lit_texels((texel + 1.0) * shadowInfo.xy, z);
    return mix(mix(lit.w, lit.z, f.x), mix(lit.x, lit.y, f.x), f.y);
}

// The share of light in a square of two texels: finer, and slanting edges would be stairs. It touches nine texels.
// Seven are looked at; the two corners that it hardly touches lie between their neighbours.
float smooth_share(vec2 at, float z)
{
    vec2 grid = at / shadowInfo.xy, texel = floor(grid), f = grid - texel - 0.5;
    bool rising = f.x * f.y > 0.0;
    f.y = rising ? f.y : -f.y;
    vec4 p = lit_texels((texel + vec2(0.0, rising ? 0.0 : 1.0)) * shadowInfo.xy, z);
    vec4 q = lit_texels((texel + vec2(1.0, rising ? 1.0 : 0.0)) * shadowInfo.xy, z);
    p = rising ? p : p.wzyx;
    q = rising ? q : q.wzyx;
    vec2 before = 0.25 - 0.5 * f, after = 0.25 + 0.5 * f;
    return dot(p, vec4(before.x * (0.5 + 0.5 * after.y), 0.25, before.y * (0.5 + 0.5 * after.x), before.x * before.y))
        + dot(q.xyz, vec3(after.y * (0.5 + 0.5 * before.x), after.x * after.y, after.x * (0.5 + 0.5 * before.y)));
}

float sun_shadow(bool grainy)
{
    if (shadowInfo.w < 0.5) return 1.0;
    // Both maps look the same way, so one step leads from one to the other.
    vec3 far = shadowPlace * vec3(shadowFar.ww, 1.0) + shadowFar.xyz;
    bool near = max(abs(shadowPlace.x), abs(shadowPlace.y)) < 0.98;
    float fade = smoothstep(0.8, 0.97, max(abs(far.x), abs(far.y)));
    vec3 s = (near ? shadowPlace : far) * 0.5 + 0.5;
    vec2 at = vec2(s.x * 0.5 + (near ? 0.0 : 0.5), s.y);
    float light = grainy ? lit_share(at, s.z - 0.0003) : smooth_share(at, s.z - 0.0003);
    return 1.0 - (1.0 - light) * (1.0 - fade) * shadowInfo.z;
}

#ifdef LAMPS
// Software drawing runs all of this for every lamp, whether it reaches or not: hence no branches and little arithmetic.
vec3 lamp_light_of(int i, vec3 n, float open)
{
    vec3 d = place - lampPlace[i].xyz;
    float z = dot(d, lampForward[i].xyz);
    float high = lampForward[i].w;
    float near = 1.0 / max(z, 0.3);
    vec2 at = vec2(dot(d, lampRight[i].xyz), dot(d, lampUp[i].xyz)) * near;
    // An ellipse; that of a low beam is cut off softly above.
    float beam = max(0.0, 1.0 - dot(at, at));
    beam *= clamp(2.2 - 4.0 * at.y + high * 4.0, 0.0, 1.0);
    float away = z * lampPlace[i].w;
    float fall = clamp(1.0 - away * away, 0.0, 1.0) / (1.0 + 0.012 * z * z);
    // Streets are seen at a flat angle: they send more back than their slope says.
    float faces = clamp(0.3 - dot(n, d) * inversesqrt(dot(d, d)) * 1.2, 0.0, 1.0);
    // On the road right before the truck it begins softly.
    beam *= clamp(z * 0.16, 0.0, 1.0);
    return lampLight[i].rgb * (beam * beam * fall * faces * step(0.05, z) * open);
}

#ifdef LAMP_MAPS
float lamp_shadow(int i, sampler2D map)
{
    vec3 d = place - lampPlace[i].xyz;
    float z = dot(d, lampForward[i].xyz);
    vec2 at = vec2(dot(d, lampRight[i].xyz), -dot(d, lampUp[i].xyz)) / max(z, 0.1) * 0.5 + 0.5;
    vec2 found = texture(map, at).rg;
    float first = found.r + found.g / 255.0, away = z * lampPlace[i].w;
    // Far off a road is seen so flat that one point of the map covers metres of it.
    first += 0.45 * away * away;
    return 1.0 - smoothstep(first + 0.004, first + 0.012, away) * lampUp[i].w;
}
#endif

vec3 lamp_light(vec3 n)
{
    vec3 sum = vec3(0.0);
    int first = 0;
#ifdef LAMP_MAPS
    first = lampCount > 2 ? 4 : 2;
    sum += lamp_light_of(0, n, lamp_shadow(0, lampDepth1)) + lamp_light_of(1, n, lamp_shadow(1, lampDepth2));
    if (lampCount > 2) sum += lamp_light_of(2, n, lamp_shadow(2, lampDepth3)) + lamp_light_of(3, n, lamp_shadow(3, lampDepth4));
#endif
    for (int i = first; i < lampCount; i++) sum += lamp_light_of(i, n, 1.0);
    return sum;
}
#endif

// What a mirror sees without a picture of its surroundings: sky above, land below.
vec3 surroundings(vec3 r)
{
    return mix(groundLight * 0.45, clouded_sky(r), smoothstep(-0.10, 0.10, r.y));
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
    s.mirrored = vec4(0.0);
    s.shaded = true;
    s.grainy = false;
    surface(s);

    float facing = max(dot(s.normal, sunDirection), 0.0);
    float sun = facing <= 0.0 ? 0.0 : s.shaded ? sun_shadow(s.grainy) : 1.0;
    vec3 light = mix(groundLight, skyLight, s.normal.y * 0.5 + 0.5) + sunLight * (facing * sun);
#ifdef LAMPS
    light += lamp_light(s.normal);
#endif
    vec3 c = s.color * light + s.glow;
    if (s.gloss > 0.04)
    {
        vec3 toEye = normalize(eye - place);
        vec3 h = normalize(toEye + sunDirection);
        float f = 1.0 - max(dot(s.normal, toEye), 0.0);
        f *= f; f *= f;
        float shine = mix(220.0, 18.0, s.rough);
        // What the lacquer mirrors doesn't reach the colour below it.
        float mirrors = min(s.gloss * (0.06 + 0.55 * f), 1.0);
        c = mix(c, mix(surroundings(reflect(-toEye, s.normal)), s.mirrored.rgb, s.mirrored.a), mirrors);
        // Clouds before the sun take its picture out of every mirror.
        c += s.gloss * sunLight * (sun * weather.y * pow(max(dot(s.normal, h), 0.0), shine) * shine * 0.012);
    }
    result = vec4(film(mix(c, ahead.rgb, ahead.a)), s.alpha);
}
