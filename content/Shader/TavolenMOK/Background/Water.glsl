// Water that ripples with everybody's "_WaterBumpMap" and throws back the sky.
#pragma blend alpha
#pragma depth off
#include "Parts/Body"
#include "Parts/Scenery"

uniform sampler2D _WaterBumpMap; // grey
uniform vec4 _Color = vec4(0.16, 0.42, 0.52, 0.82);

#ifdef FRAGMENT
void main()
{
    vec2 wave = texture(_WaterBumpMap, place.xz / 7 + clock.x * 0.03).rg + texture(_WaterBumpMap, place.zx / 11 - clock.x * 0.02).rg - 1;
    wave += 0.05 * vec2(sin(place.x * 1.7 + clock.x * 1.3), cos(place.z * 1.9 + clock.x));
    vec3 up = normalize(vec3(wave.x * 0.5, 1, wave.y * 0.5));
    vec3 to = normalize(place - eye);
    float mirror = 0.06 + 0.94 * pow(1 - max(-dot(to, up), 0), 4);
    vec3 sky = backdrop(reflect(to, up));
    float glint = pow(max(-dot(reflect(to, up), lightWay), 0), 90);
    vec3 deep = bright(_Color.rgb * tint.rgb) * (ambientAt(up) + lightColor * max(-lightWay.y, 0) * lightAt(place, up));
    vec3 light = mix(deep, sky, mirror) + lightColor * glint;
    result = vec4(seen(fogged(light, place) * _LightMapInfo.z), mix(_Color.a, 1.0, mirror));
}
#endif
