// A layer of clouds on a flat body high above. They have the shapes of their shadows, and close up as the air grows thicker than 1.
#pragma blend alpha
#pragma depth off
#pragma cull none
#include "Parts/Body"
#include "Parts/Scenery"

uniform vec4 _CloudColor = vec4(0.67, 0.67, 0.67, 1);

#ifdef FRAGMENT
void main()
{
    vec2 at = (place.xz + _CloudInfo.xy * clock.x) / 240;
    float thick = texture(_CloudShadowMap, at).r * 0.7 + texture(_CloudShadowMap, at * 2.3 + 0.4).r * 0.3;
    float foul = clamp((_FogInfo.y - 1) * 2, 0, 1);
    float edge = 1 - smoothstep(0.2, 0.5, distance(spotAt, vec2(0.5)));
    // In dark air, over fire or at night, they take on its colour.
    float air = max(max(_FogColor.r, _FogColor.g), max(_FogColor.b, 0.01));
    vec3 tone = mix(_FogColor.rgb / air * 0.8, vec3(1), 0.1 + 0.9 * smoothstep(0.2, 0.5, air));
    vec3 light = mix(bright(_CloudColor.rgb) * tone * 2, _FogColor.rgb * (1.5 - 0.9 * thick), foul) * _LightMapInfo.z;
    result = vec4(seen(light), mix(smoothstep(0.78, 1.0, thick) * 0.3, 1.0, foul) * edge * _CloudColor.a * tint.a);
}
#endif
