// See-through and mirroring: the flatter one looks at it, the more it mirrors.
uniform vec4 _Color = vec4(1.0);

void surface(inout Surface s)
{
    float f = 1.0 - abs(dot(s.normal, normalize(eye - place)));
    s.color *= linear(_Color.rgb);
    s.gloss = 1.2;
    s.rough = 0.03;
    s.alpha = clamp(_Color.a * 0.30 + 0.75 * f * f * f, 0.0, 1.0);
}
