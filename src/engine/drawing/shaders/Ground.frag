// Grass, earth and rock in the colour of the picture and the vertices. Three sizes of grain, none a multiple of another, so that no pattern shows.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);

void surface(inout Surface s)
{
    s.color *= linear(texture(_MainTex, texCoord).rgb * _Color.rgb);
    vec2 p = place.xz;
    float fine = texture(noise, p * 0.43).b;
    float middle = texture(noise, p * 0.071 + 0.3).r;
    float wide = texture(noise, p * 0.0057).g;
    s.color *= 0.42 + 0.62 * fine * (0.4 + 1.2 * middle) + 0.50 * wide;
    s.color *= mix(vec3(0.94, 1.02, 0.98), vec3(1.10, 1.0, 0.86), wide);
    s.gloss = 0.0;
}
