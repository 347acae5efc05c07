// Everything rushes towards a point, or away from it. What lies on the dark parts of the mask stays sharp; without a
// mask, what is near the point.
#include "Parts/Picture"

uniform sampler2D _MaskTex;
uniform vec4 _BlurInfo = vec4(0.5, 0.5, 0, 0);                   // where to, and how far

#ifdef FRAGMENT
void main()
{
    vec2 way = _BlurInfo.xy - at;
    float mask = smoothstep(0.08, 0.5, length(way));
    if (textureSize(_MaskTex, 0).x > 1)
        mask = texture(_MaskTex, vec2(at.x, 1 - at.y)).r;
    way *= _BlurInfo.z * mask / 8;
    // Neighbours begin at different places, or everything would be seen eight times.
    vec2 from = at + way * fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403)));
    vec3 color = vec3(0);
    for (int i = 0; i < 8; i++)
        color += texture(_MainTex, from + way * i).rgb;
    result = vec4(color / 8, 1);
}
#endif
