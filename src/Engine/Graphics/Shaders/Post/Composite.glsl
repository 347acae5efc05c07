// The picture with its glow, in its final mood.
#include "Parts/Picture"

uniform sampler2D _BlurTex; // black
uniform float _GlowIntensity = 1;
uniform float _OutputIntensity = 1;
uniform float _OutputRatio = 0;
uniform vec4 _Mood = vec4(1, 1, 1, 0);       // brightness, contrast, saturation, how dark the corners are
uniform vec4 _Lift = vec4(0);                // laid into what is dark
uniform vec4 _Cover = vec4(0);               // laid over everything, by its alpha

#ifdef FRAGMENT
void main()
{
    vec3 color = texture(_MainTex, at).rgb * _OutputIntensity;
    vec3 glow = texture(_BlurTex, at).rgb * _GlowIntensity;
    color = color + glow * (1 - 0.6 * min(color, vec3(1)));
    color = (color * _Mood.x - 0.5) * _Mood.y + 0.5;
    color = mix(vec3(dot(color, vec3(0.3, 0.59, 0.11))), color, _Mood.z);
    color += _Lift.rgb * (1 - clamp(color, 0, 1));
    vec2 off = at - 0.5;
    color *= 1 - _Mood.w * smoothstep(0.15, 0.6, dot(off, off) * 1.4);
    result = vec4(mix(color, _Cover.rgb, _Cover.a), 1);
}
#endif
