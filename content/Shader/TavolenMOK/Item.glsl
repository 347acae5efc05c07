// Things to own, with a highlight that can glide over them.
#include "Parts/Character"

uniform vec4 _RampLightVecInfo = vec4(0, 0, 1, 0);       // which way the highlight falls, and whether there is one

#ifdef FRAGMENT
void main()
{
    vec4 surface = surfaceAt();
    vec3 light = shaded(surface.rgb);
    float glide = pow(max(-dot(normalize(normal), _RampLightVecInfo.xyz), 0), 6) * _RampLightVecInfo.w;
    light += bright(surface.rgb + 0.25) * glide * 0.9;
    result = vec4(seen(fogged(light, place)), surface.a);
}
#endif
