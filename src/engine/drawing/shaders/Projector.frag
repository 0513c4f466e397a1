// Never drawn: names the values by which a projector's material speaks to the lit programs.
uniform vec4 _Color = vec4(1.0);
uniform float _Intensivity = 1.0;
uniform float _HighBeam = 0.0;
uniform float _TunnelFakeLightKoeff = 0.0;
uniform sampler2D _ShadowMap;
uniform mat4 _WorldToLamp;
uniform vec4 _LampPosition;
uniform vec4 _Projection;
uniform float _Range;
out vec4 result;

void main() { result = _Color; }
