vec4 flat_color() { return vec4(texture(_MainTex, texCoord).rgb * tint.rgb, 1.0); }
