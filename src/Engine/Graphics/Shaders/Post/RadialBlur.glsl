// Everything rushes towards a point, or away from it. The mask keeps what lies on its dark parts.
#include "Parts/Picture"

uniform sampler2D _MaskTex;
uniform vec4 _BlurInfo = vec4(0.5, 0.5, 0, 0);                   // where to, and how far

#ifdef FRAGMENT
void main()
{
    vec2 way = (_BlurInfo.xy - at) * _BlurInfo.z * texture(_MaskTex, at).r / 8;
    vec3 color = vec3(0);
    for (int i = 0; i < 8; i++)
        color += texture(_MainTex, at + way * i).rgb;
    result = vec4(color / 8, 1);
}
#endif
