uniform vec4 _Color = vec4(1.0);
uniform sampler2D _MainTex;
uniform float _EmissionStrength = 3.0;

void surface(inout Surface s)
{
    vec4 picture = texture(_MainTex, texCoord);
    s.color *= linear(_Color.rgb * picture.rgb);
    s.alpha = _Color.a * picture.a;
#ifdef _EMISSION
    s.glow = s.color * _EmissionStrength;
#endif
}
