// What fills the hollows of a land: water, lava, mist or clouds. Veins wander through the colour of its corners, whose alpha
// says how near the shore is. It is drawn after all that stands in it, which hides most of it.
#pragma queue 2400
#include "Parts/Body"
#include "Parts/Scenery"

uniform vec4 _Vein = vec4(1, 1, 1, 0.3);    // their colour, and how strongly they show
uniform vec4 _Foam = vec4(1, 1, 1, 0.8);    // the same at the shore
uniform vec4 _Flow = vec4(0.8, 0.5, 0.2, 0); // how fine they are, how fast and how wide, and how far all shines by itself

#ifdef FRAGMENT
// Near enough to a sine, at a quarter of its cost where the processors draw.
float swell(float at)
{
    float part = 1 - 2 * fract(at / 6.2832);
    return 4 * part * (1 - abs(part));
}

void main()
{
    vec2 at = place.xz * _Flow.x;
    float time = clock.x * _Flow.y;
    at += vec2(swell(at.y * 0.83 + time), swell(at.x * 0.71 - time * 0.8)) * 0.9;
    float wave = swell(at.x) + swell(at.y * 1.13 + at.x * 0.45) + swell(at.x * 0.37 - at.y * 0.61 + time * 0.5);
    float vein = 1 - smoothstep(0.0, _Flow.z, abs(wave));
    vec3 color = mix(tint.rgb * (1 + wave * 0.025), _Vein.rgb, vein * _Vein.a);
    color = mix(color, _Foam.rgb, smoothstep(0.62, 0.86, tint.a + wave * 0.06) * _Foam.a);
    vec3 light = ambientAbove + lightColor * max(-lightWay.y, 0) * lightAt(place, vec3(0, 1, 0));
    result = vec4(seen(fogged(mix(eased(bright(color) * light), bright(color), _Flow.w), place) * _LightMapInfo.z), 1);
}
#endif
