// The bed of a sea that has left: ripples in the sand, and what is left of the water between them. The corners' alpha says how wet it is.
#pragma queue 2300
#include "Parts/Body"
#include "Parts/Scenery"

uniform vec4 _Sky = vec4(0.7, 0.9, 1, 0.5);    // what the water shows, and how clearly
uniform vec4 _Ripple = vec4(2.8, 0.09, 0, 0);   // how fine they are, and how strongly they show

#ifdef FRAGMENT
float swell(float at)
{
    float part = 1 - 2 * fract(at / 6.2832);
    return 4 * part * (1 - abs(part));
}

void main()
{
    vec2 at = place.xz * _Ripple.x;
    at = vec2(at.x + at.y, at.y - at.x) * 0.7;
    float patches = swell(at.x * 0.11 + swell(at.y * 0.13) * 0.8) + swell(at.y * 0.17 - at.x * 0.05);
    float ripple = swell(at.x + swell(at.y * 0.27) * 1.3 + swell(at.y * 0.11 + at.x * 0.07) * 2.4);
    vec3 color = tint.rgb * (1 + ripple * _Ripple.y);
    color = mix(color, _Sky.rgb, smoothstep(0.55, 0.8, tint.a + patches * 0.16 - ripple * 0.22) * _Sky.a);
    vec3 light = ambientAbove + lightColor * max(-lightWay.y, 0) * lightAt(place, vec3(0, 1, 0));
    result = vec4(seen(fogged(eased(bright(color) * light), place) * _LightMapInfo.z), 1);
}
#endif
