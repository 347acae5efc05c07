// The surroundings, flat in colour. More: how far they shine by themselves.
// Without shadows the light hardly changes across a face, so it is worked out for the corners alone.
#if SHADOWS == 0
#define AT_CORNER
#endif
#include "Parts/World"

// Whom nothing may hide: his place, and 1; the last is 0 if there is nobody. What stands between him and the camera
// gives way: it is pressed down below the line of sight.
uniform vec4 _Sight = vec4(0);

#ifdef VERTEX
float lowered(vec3 place)
{
    vec2 way = eye.xz - _Sight.xz, at = place.xz - _Sight.xz;
    float far = length(way), along = dot(at, way) / max(far, 0.01);
    float high = _Sight.y + 0.7 + along * (eye.y - _Sight.y) / max(far, 0.01);
    float share = smoothstep(0.7, 2.0, along) * (1 - smoothstep(1.6, 3.4, sqrt(max(dot(at, at) - along * along, 0))));
    return mix(place.y, min(place.y, high), share * _Sight.w);
}
#define BEND(place, normal) place.y = lowered(place)
#endif

#include "Parts/Body"
#include "Parts/Scenery"

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);

vec3 lit(vec3 surface, vec3 up, vec3 way)
{
    surface = bright(snowed(surface, up));
    float sun = max(-dot(up, lightWay), 0) * lightAt(place, up) * clearSky();
    float rim = min(1 + dot(up, way), 1);
    rim *= rim * rim * rim * (1 - abs(up.y));
    vec3 light = ambientAt(up) * (1 + rim) + lightColor * (mix(sun, sun * sun, _LightMapInfo.x - 1) * _LightMapInfo.y + rim * 0.3);
    return mix(eased(surface * light), surface, more.x);
}

#ifdef VERTEX

#ifdef AT_CORNER
void atCorner() { tint = vec4(lit(tint.rgb * _Color.rgb, normal, normalize(place - eye)), tint.a * _Color.a); }
#endif

#else

void main()
{
    vec4 picture = texture(_MainTex, spotAt);
#ifdef AT_CORNER
    vec4 color = tint * vec4(bright(picture.rgb), picture.a);
#else
    vec3 way = normalize(place - eye);
    vec4 color = tint * picture * _Color;
    color.rgb = lit(color.rgb, faceforward(normalize(normal), way, normal), way);
#endif
    result = vec4(seen(fogged(color.rgb, place) * _LightMapInfo.z), color.a);
}

#endif
