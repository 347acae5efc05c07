// Sinks into the ground, flatter and flatter, and fades.
#pragma blend alpha
#pragma depth on
#define BEND(place, normal) place.y = place.y * exp2(_SquashInfo.x) + _SquashInfo.y * (1 - exp2(_SquashInfo.x))

uniform vec4 _SquashInfo = vec4(0);                        // how flat, and the height at which it lies
uniform float _Opacity = 1;

#include "Parts/Character"

#ifdef FRAGMENT
void main()
{
    vec4 surface = surfaceAt();
    result = vec4(seen(fogged(shaded(surface.rgb), place)), surface.a * _Opacity);
}
#endif
