// A layer of clouds on a flat body high above, or far below.
#pragma blend alpha
#pragma depth off
#pragma cull none
#include "Parts/Body"

uniform vec4 _CloudColor = vec4(0.67, 0.67, 0.67, 1);
uniform sampler2D _MainTex;

#ifdef FRAGMENT
void main()
{
    vec2 at = place.xz / 90 + clock.x * vec2(0.004, 0.002);
    float thick = texture(_MainTex, at).a * texture(_MainTex, at * 2.3 + 0.4).a;
    float edge = 1 - smoothstep(0.35, 0.5, distance(spotAt, vec2(0.5)));
    result = vec4(seen(fogged(bright(_CloudColor.rgb), place)), thick * edge * _CloudColor.a * tint.a);
}
#endif
