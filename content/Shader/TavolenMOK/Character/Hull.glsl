// The outline alone: the far sides of a body that is a little larger, as wide on the screen from near and from far.
#pragma cull front
#define BEHIND 0.6
#define BEND(place, normal) place += normal * _OutlineWidth * 0.0022 * distance(place, eye)

uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineMultiplier = 1;
uniform float _OutlineWidth = 1;

#include "Parts/Body"

#ifdef FRAGMENT
void main() { result = vec4(fogged(bright(_OutlineColor.rgb) * _OutlineMultiplier, place), 1); result.rgb = seen(result.rgb); }
#endif
