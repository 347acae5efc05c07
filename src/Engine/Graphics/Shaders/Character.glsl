// What lives, and what it wears.
#include "Parts/Character"

#ifdef FRAGMENT
void main()
{
    vec4 surface = surfaceAt();
    result = vec4(seen(fogged(shaded(surface.rgb), place)), surface.a);
}
#endif
