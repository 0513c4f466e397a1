uniform vec4 _Color = vec4(1.0);
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST = vec4(1.0, 1.0, 0.0, 0.0);
in vec3 place;
in vec3 normal;
in vec4 tint;
in vec2 texCoord;
out vec4 result;

void main()
{
    vec4 c = texture(_MainTex, texCoord * _MainTex_ST.xy + _MainTex_ST.zw) * _Color;
    result = vec4(c.rgb * tint.rgb, c.a);
}
