// Plain bodies in one colour. More: how far they shine by themselves, how far they fade towards their outline.
#include "Parts/Body"

uniform sampler2D _MainTex;

#ifdef FRAGMENT
void main()
{
    vec3 way = normalize(place - eye);
    vec3 up = faceforward(normal, way, normal);
    vec4 surface = tint * texture(_MainTex, spotAt);
    float sun = max(-dot(up, lightWay), 0) * lightAt(place, up);
    float rim = pow(1 + dot(up, way), 4) * (1 - abs(up.y));
    vec3 light = ambientAt(up) * (1 + rim) + lightColor * (sun + rim * 0.3);
    vec3 color = bright(surface.rgb) * mix(light, vec3(1), more.x);
    result = vec4(seen(fogged(color, place)), surface.a);
}
#endif
