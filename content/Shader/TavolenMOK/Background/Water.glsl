// Water that ripples with everybody's "_WaterBumpMap" and throws back the sky. Where the alpha of its corners falls, it foams.
#pragma blend alpha
#pragma depth off
#include "Parts/Body"
#include "Parts/Scenery"

uniform sampler2D _WaterBumpMap; // grey
uniform vec4 _Color = vec4(0.13, 0.42, 0.52, 0.78);

#ifdef FRAGMENT
void main()
{
    vec2 wave = texture(_WaterBumpMap, place.xz / 7 + clock.x * 0.02).rg + texture(_WaterBumpMap, place.zx / 11 - clock.x * 0.013).gr - 1;
    vec3 up = normalize(normalize(normal) + vec3(wave.x, 0, wave.y) * 0.45);
    vec3 to = normalize(place - eye), back = reflect(to, up);
    float mirror = 0.1 + 0.9 * pow(1 - max(-dot(to, up), 0), 3);
    float sun = lightAt(place, vec3(0, 1, 0)) * clearSky() * _LightMapInfo.y;
    vec3 light = ambientAt(up) + lightColor * max(-dot(up, lightWay), 0) * sun;
    float bubbles = abs(texture(_WaterBumpMap, place.xz / 2.2).r - 0.5) * 4;
    float foam = smoothstep(0.0, 0.3, (1 - tint.a) * 1.1 - bubbles * 0.6 - 0.06);
    vec3 color = mix(bright(_Color.rgb * tint.rgb) * light, backdrop(back), mirror) + lightColor * sun * smoothstep(0.985, 0.995, -dot(back, lightWay));
    color = mix(color, eased(light), foam * 0.85);
    result = vec4(seen(fogged(color, place) * _LightMapInfo.z), mix(_Color.a, 1.0, max(mirror, foam)));
}
#endif
