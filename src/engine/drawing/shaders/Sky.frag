uniform vec4 _SkyColor2;
uniform vec4 _SkyColor3;
uniform float _SkyIntensity;
uniform float _SunCloudIntensity;
uniform float _CloudCutoff;
uniform float _Hills = 1.0;   // 0 where the land has a horizon of its own
in vec3 ray;
out vec4 result;

void main()
{
    vec3 r = normalize(ray);
    float up = max(r.y, 0.0);
    float s = max(dot(r, sunDirection), 0.0);
    vec3 air_here = haze(r);
    vec3 c = clear_sky(r);

    if (weather.z > 0.01)
    {
        vec3 cell = r * 190.0;
        vec3 q = floor(cell);
        float dice = fract(sin(dot(q, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
        float star = (1.0 - smoothstep(0.0, 0.45, length(cell - q - 0.5))) * smoothstep(0.985, 1.0, dice);
        c += vec3(0.85, 0.92, 1.0) * (star * weather.z * 1.6 * smoothstep(0.02, 0.25, up));
    }

    // The disc itself goes behind the clouds.
    c += sunLight * (pow(s, 60.0) * 0.10 + smoothstep(0.99965, 0.99985, s) * 3.0) * weather.y;

    if (r.y > 0.02)
    {
        vec2 p = r.xz / (up + 0.12);
        float drift = air.z * 0.0007;
        vec4 large = texture(noise, p * 0.050 + vec2(drift + 0.37, 0.1)), small = texture(noise, p * 0.23 + drift * 1.7);
        float thick = large.g * 0.66 + small.g * 0.25 + small.r * 0.09;
        float lowest = mix(0.60, 0.22, weather.x);
        float cover = smoothstep(lowest, lowest + 0.17, thick) * smoothstep(0.02, 0.20, up);
        // Thin edges let the light through; thick middles are grey below.
        float thin = 1.0 - smoothstep(lowest + 0.02, lowest + 0.34, thick);
        vec3 cloud = skyLight * 0.75 + horizon * 0.35 + sunLight * (0.05 + 0.20 * thin) * (1.0 - weather.x * 0.75) + sunGlow * (pow(s, 6.0) * (0.5 + thin));
        // A closed cover has a shape of its own: bellies and paler gaps.
        cloud *= 1.0 + weather.x * (large.r * 0.35 + small.g * 0.45 + 1.3 * large.g - 1.05);
        c = mix(c, cloud, cover * (0.82 + 0.15 * weather.x));
    }

    // Two far ranges of hills close the land.
    if (r.y < 0.14 && _Hills > 0.5)
    {
        vec2 around = normalize(r.xz + vec2(1e-5));
        vec4 a = texture(noise, around * 0.23 + 0.3), b = texture(noise, around * 0.31 + 0.7);
        float far = 0.012 + 0.15 * max(a.g - 0.30, 0.0) + 0.012 * a.r;
        float near = 0.002 + 0.10 * max(b.g - 0.28, 0.0) + 0.014 * b.r;
        c = mix(mix(air_here, zenith * 0.8 + skyLight * 0.12, 0.42 - max(far - r.y, 0.0) * 3.0), c, smoothstep(far - 0.0005, far + 0.0015, r.y));
        c = mix(mix(air_here, groundLight * 0.5 + skyLight * 0.10, 0.55 - max(near - r.y, 0.0) * 4.5), c, smoothstep(near - 0.0005, near + 0.0015, r.y));
    }
    result = vec4(film(c), 1.0);
}
