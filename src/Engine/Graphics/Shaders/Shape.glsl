// The surroundings, flat in colour. More: how far they shine by themselves.
#include "Parts/Body"
#include "Parts/Scenery"

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
void main()
{
    vec3 way = normalize(place - eye);
    vec3 up = faceforward(normalize(normal), way, normal);
    vec4 surface = tint * texture(_MainTex, spotAt) * _Color;
    surface.rgb = snowed(surface.rgb, up);
    float sun = max(-dot(up, lightWay), 0) * lightAt(place, up) * clearSky();
    float rim = 1 + dot(up, way);
    rim *= rim * rim * rim * (1 - abs(up.y));
    vec3 light = ambientAt(up) * (1 + rim) + lightColor * (mix(sun, sun * sun, _LightMapInfo.x - 1) * _LightMapInfo.y + rim * 0.3);
    vec3 color = mix(eased(bright(surface.rgb) * light), bright(surface.rgb), more.x);
    result = vec4(seen(fogged(color, place) * _LightMapInfo.z), surface.a);
}
#endif
