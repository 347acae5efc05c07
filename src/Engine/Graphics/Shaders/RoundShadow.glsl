// A dark patch on the ground, soft at its edge.
#pragma blend alpha
#pragma depth off
#pragma queue 3000
#include "Parts/Body"

#ifdef FRAGMENT
void main() { result = vec4(tint.rgb, tint.a * (1 - smoothstep(0.15, 0.5, length(inside.xz))) * (1 - fogAt(place))); }
#endif
