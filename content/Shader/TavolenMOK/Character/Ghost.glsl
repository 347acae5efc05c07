// See-through, with as much of its colours as it has left. Its edges are there longest.
#pragma blend alpha
#pragma depth on
#include "Parts/Character"

uniform float _Saturate = 1;
uniform float _Opacity = 1;

#ifdef FRAGMENT
void main()
{
    vec4 surface = surfaceAt();
    float grey = dot(surface.rgb, vec3(0.3, 0.59, 0.11));
    vec3 light = shaded(mix(vec3(grey), surface.rgb, _Saturate));
    float edge = pow(1 + dot(normalize(normal), normalize(place - eye)), 2);
    result = vec4(seen(fogged(light, place)), surface.a * _Opacity * mix(0.75 + 0.25 * _Opacity, 1.0, edge));
}
#endif
