vec4 flat_color() { return texture(_MainTex, texCoord) * tint; }
