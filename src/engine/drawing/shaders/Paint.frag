// The body of a vehicle: lacquer over colour, with flakes, pearl, lettering and dents.
uniform vec4 _Color = vec4(1.0);
uniform sampler2D _MainTex;
uniform float _reflectionIntensity = 0.3;
uniform float _PaintMetallic = 0.0;
uniform float _PaintPearl = 0.0;
uniform float _PaintSpecular = 1.0;
uniform vec4 _PaintPearlColor = vec4(1.0);
uniform sampler2D _VinilTex;                                // clear
uniform vec4 _VinilTex_ST = vec4(1.0, 1.0, 0.0, 0.0);
uniform sampler2D _SkinTex;                                 // clear
uniform vec4 _SkinTex_ST = vec4(1.0, 1.0, 0.0, 0.0);
uniform sampler2D _FrontDamageTex;                          // clear
uniform sampler2D _LeftDamageTex;                           // clear
uniform sampler2D _RightDamageTex;                          // clear
uniform float _SelectColor = -1.0;                          // 0 to 1: one of the colours that cars are sold in
uniform sampler2D _CarColors;                               // a pixel for each of them
uniform float _TunnelFakeLightKoeff = 0.0;

uniform samplerCube _CubeMapTruck;
uniform samplerCube _CubeMapTrailer;

// Reflections painted for full day, as bright as it is now. A missing map is a single pixel.
vec4 mirrored(samplerCube map, vec3 direction)
{
    return vec4(linear(texture(map, direction).rgb) * (skyLight.g * 2.0), 0.92);
}

// Without a map: clouds above, a dark line of trees and the road below.
vec4 mirrored_land(vec3 r)
{
    float cloud = smoothstep(0.48, 0.66, texture(noise, r.xz / (abs(r.y) + 0.35) * 0.11 + place.xz * 0.0007).g);
    vec3 above = mix(clear_sky(r), horizon * 1.25 + sunLight * 0.10, cloud * 0.75);
    float trees = 0.05 + 0.10 * texture(noise, r.xz * 0.6).r;
    return vec4(mix(groundLight * mix(0.55, 0.25, smoothstep(-0.25, -0.02, r.y)), above, smoothstep(trees - 0.015, trees + 0.015, r.y)), 1.0);
}

void surface(inout Surface s)
{
    vec3 paint = texture(_MainTex, texCoord).rgb * (_SelectColor < 0.0 ? _Color.rgb : texture(_CarColors, vec2(_SelectColor, 0.5)).rgb);
    vec4 vinyl = texture(_VinilTex, texCoord * _VinilTex_ST.xy + _VinilTex_ST.zw);
    vec4 skin = texture(_SkinTex, texCoord * _SkinTex_ST.xy + _SkinTex_ST.zw);
    // What is stuck on lies on top of a livery: both were paid for.
    s.color *= linear(mix(mix(paint, skin.rgb, skin.a), vinyl.rgb, vinyl.a));

    vec3 toEye = normalize(eye - place);
    float flat_view = 1.0 - max(dot(s.normal, toEye), 0.0);
    // The second colour is no brighter than the paint, else dark ones would drown in it.
    vec3 pearl = linear(_PaintPearlColor.rgb) * (0.03 + max(s.color.r, max(s.color.g, s.color.b)));
    s.color = mix(s.color, pearl, _PaintPearl * flat_view * flat_view * 0.8);
    if (_PaintMetallic > 0.0)
    {
        // Flakes catch the light when it comes from the eye's side.
        float flakes = texture(noise, texCoord * 23.0 + place.xy).r;
        s.color *= mix(1.0, 0.65 + 0.9 * (1.0 - flat_view) * (0.7 + 0.6 * flakes), _PaintMetallic);
    }
    s.gloss = clamp(0.15 + _reflectionIntensity * 1.2, 0.0, 1.0) * max(tint.a, 0.3) * 1.7;
    s.rough = mix(0.9, 0.05, _PaintSpecular);
    if (textureSize(_CubeMapTruck, 0).x > 1) s.mirrored = mirrored(_CubeMapTruck, reflect(-toEye, s.normal));
    else if (textureSize(_CubeMapTrailer, 0).x > 1) s.mirrored = mirrored(_CubeMapTrailer, reflect(-toEye, s.normal));
    else s.mirrored = mirrored_land(reflect(-toEye, s.normal));
    // Roofs, steps and wings see cab and load around them where the map has a bright horizon.
    s.mirrored.rgb *= 1.0 - 0.65 * max(s.normal.y, 0.0);

    vec4 dent = texture(_FrontDamageTex, texCoord) + texture(_LeftDamageTex, texCoord) + texture(_RightDamageTex, texCoord);
    float hurt = min(dent.a, 1.0);
    s.color = mix(s.color, linear(dent.rgb), hurt);
    s.gloss *= 1.0 - 0.8 * hurt;
    s.glow = s.color * (0.35 * _TunnelFakeLightKoeff);
}
