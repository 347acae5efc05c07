// A shape in one colour, clearer towards its edges. What is behind goes on being seen.
#pragma blend alpha
#pragma depth none
#include "Parts/Body"

uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineMultiplier = 1;
uniform float _OutlineWidth = 1;
uniform vec4 _ShadowInfo = vec4(0, -10000, 1, 1); // y: height of the ground, into which feet sink a little

#ifdef FRAGMENT
void main()
{
    float edge = clamp(1 + dot(normalize(normal), normalize(place - eye)), 0.0, 1.0);
    float strength = mix(0.4, 0.9, pow(edge, 2.5 - min(_OutlineWidth, 1.0))) * smoothstep(0.0, 0.35, place.y - _ShadowInfo.y);
    result = vec4(seen(bright(mix(_OutlineColor.rgb, vec3(1), 0.18)) * _OutlineMultiplier), strength * _OutlineColor.a);
}
#endif
