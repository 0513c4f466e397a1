// Grass, earth and rock in the colour of the picture and the vertices. Three sizes of grain, none a multiple of another, so that no pattern shows.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);

void surface(inout Surface s)
{
    s.color *= linear(texture(_MainTex, texCoord).rgb * _Color.rgb);
    // Laid on from above, but from the side where the slope is steep, or the grain would run down it in streaks.
    vec3 side = abs(s.normal);
    float steep = step(side.y, 0.77);
    vec2 at = steep < 0.5 ? place.xz : side.x > side.z ? place.zy : place.xy;
    // Each channel of the noise is of another size: two looks give blades, tufts, patches and whole meadows.
    vec4 close = texture(noise, at * 0.21, -1.4);
    vec4 wide = texture(noise, at * 0.0071 + 0.3);
    float blades = close.b * 0.55 + close.r * 0.45;
    // Only what grows has blades and turns yellow in places.
    float green = clamp((s.color.g - s.color.b) * 6.0, 0.0, 1.0);
    s.color *= 0.24 + 0.95 * mix(0.42 + 0.16 * close.r, blades * (0.55 + 0.9 * close.g), green) + 0.26 * wide.r + 0.34 * wide.g;
    s.color *= mix(vec3(1.0), mix(vec3(0.88, 1.0, 0.95), vec3(1.08, 0.98, 0.86), smoothstep(0.3, 0.75, wide.g * 0.7 + close.g * 0.3)), green);
    // Close by: the edges of blades and grains, small stones on bare ground, and the layers of steep rock.
    vec4 fine = texture(noise, at * mix(vec2(0.93), vec2(0.047, 0.11), steep), 0.5 * steep - 1.2);
    // Paving is grey, and smooth.
    float loose = max(green, smoothstep(0.07, 0.20, s.color.r - s.color.b));
    s.color *= mix(1.0 + (0.15 + 0.45 * loose) * (mix(fine.r, fine.b, green) - 0.5), 0.55 + 0.50 * fine.r + 0.40 * fine.g, steep);
    float stone = (1.0 - smoothstep(0.28, 0.36, close.a)) * step(0.53, close.g) * (loose - green) * (1.0 - steep);
    s.color *= 1.0 + stone * (fine.g - 0.62) * 1.3;
    s.gloss = 0.0;
    s.grainy = true;
}
