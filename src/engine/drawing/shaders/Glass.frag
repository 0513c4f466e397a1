// See-through and mirroring: the flatter one looks at it, the more it mirrors.
uniform vec4 _Color = vec4(1.0);
uniform float _Mirrors = 1.0;           // 0: clear from every side
uniform float _RainCutoff = 0.0;        // 0: dry, 1: full of drops
uniform float _RainCutoffSpeed = 0.0;   // where the wiper is on its way across

void surface(inout Surface s)
{
    float f = 1.0 - abs(dot(s.normal, normalize(eye - place)));
    s.color *= linear(_Color.rgb);
    s.gloss = 1.2 * _Mirrors;
    s.rough = 0.03;
    s.alpha = clamp(_Color.a * 0.30 + 0.75 * f * f * f * _Mirrors, 0.0, 1.0);
    if (_RainCutoff > 0.01)
    {
        // Drops slide down slowly and are thin where the wiper has just been.
        vec2 at = texCoord * vec2(1.9, 1.2) + vec2(0.0, air.z * 0.012);
        vec4 cells = texture(noise, at, -1.0);
        float fresh = smoothstep(0.03, 0.40, abs(texCoord.x - _RainCutoffSpeed));
        float shape = cells.a + (0.6 - cells.r) * 0.25;
        float drop = (1.0 - smoothstep(0.26, 0.34, shape)) * _RainCutoff * fresh;
        // A lens that stands the world on its head: clear in the middle, bright along its lower edge. By night there is little to show.
        vec2 slope = vec2(dFdx(shape), dFdy(shape));
        float edge = smoothstep(0.16, 0.30, shape) * clamp(0.45 - 0.55 * slope.y / (length(slope) + 1e-5), 0.0, 1.0);
        vec3 seen = skyLight * 0.6 + horizon * 0.5;
        s.gloss = 0.0;
        s.color = vec3(0.0);
        s.glow = seen * (0.55 + 0.6 * edge) + 0.03;
        s.alpha = max(s.alpha, drop * (0.07 + (0.18 + 0.45 * edge) * min(1.0, 0.35 + dot(seen, vec3(0.6)))));
    }
}
