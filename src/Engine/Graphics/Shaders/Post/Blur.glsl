// Mixes four neighbours in the corners of a square.
#include "Parts/Picture"

uniform float _BlurOffset = 0.5;             // in pixels
uniform vec4 _Color = vec4(1, 1, 1, 0.25);   // alpha: how much each of the four counts

#ifdef FRAGMENT
void main()
{
    vec2 off = spotSize() * _BlurOffset;
    vec3 color = texture(_MainTex, at + off).rgb + texture(_MainTex, at - off).rgb +
        texture(_MainTex, at + vec2(off.x, -off.y)).rgb + texture(_MainTex, at + vec2(-off.x, off.y)).rgb;
    result = vec4(color / 4 * _Color.rgb * mix(0.9, 1.0, min(_Color.a, 1)), 1);
}
#endif
