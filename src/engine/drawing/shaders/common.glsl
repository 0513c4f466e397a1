// What every program knows of the picture being made. Colours are linear in here.
uniform mat4 worldToClip;
uniform vec3 eye;
uniform vec3 sunDirection;   // towards the sun, or the moon
uniform vec3 sunLight;
uniform vec3 skyLight;       // ambient light from above
uniform vec3 groundLight;    // ambient light from below
uniform vec3 zenith;
uniform vec3 horizon;        // fog has the same colour
uniform vec3 sunGlow;        // what the haze adds towards the sun
uniform vec4 air;            // thickness of the fog, its fall with height, seconds, exposure
uniform vec4 weather;        // clouds 0..1, sun in the clouds 0..1, stars 0..1, night lamps 0..1
uniform vec4 lens;           // near and far end of the picture, width of a pixel one metre away
uniform sampler2D noise;     // r fine grain, g clouds, b blades, a cells; repeats

vec3 linear(vec3 c) { return c * c; }

vec3 haze(vec3 direction)
{
    float s = max(dot(direction, sunDirection), 0.0);
    s *= s; s *= s;
    return horizon + sunGlow * (s * (0.2 + 0.8 * weather.y));
}

// A filmic curve: soft in the lights, firm in the shadows, then out to the screen.
vec3 film(vec3 x)
{
    x *= air.w;
    // Bright colours pale a little, as in the eye.
    x = mix(x, vec3(dot(x, vec3(0.3, 0.55, 0.15))), 0.09);
    x = (x * (2.51 * x + 0.03)) / (x * (2.43 * x + 0.59) + 0.14);
    return sqrt(clamp(x, 0.0, 1.0));
}

// The clear sky in that direction. What is far away fades into it, so that mountains stand blue before it.
vec3 clear_sky(vec3 direction)
{
    return mix(haze(direction), zenith, 1.0 - exp(-max(direction.y, 0.0) * 4.2));
}

// The same with the clouds before it, without their shapes.
vec3 clouded_sky(vec3 direction)
{
    float clouds = smoothstep(0.45, 1.0, weather.x) * 0.9 * smoothstep(0.0, 0.2, direction.y);
    return mix(clear_sky(direction), skyLight * 0.75 + horizon * 0.35, clouds);
}

float fog(float distance, float height)
{
    float low = exp(-max(height, 0.0) * air.y);
    float d = distance * air.x;
    return 1.0 - exp(-d * (0.07 + 0.45 * low) - d * d * (0.06 + 0.69 * low));
}

vec3 through_air(vec3 color, vec3 toEye, float distance, float height)
{
    return mix(color, clouded_sky(-toEye), fog(distance, height));
}
