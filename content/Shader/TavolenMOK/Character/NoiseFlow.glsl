// Bands of light that flow up over a body which is drawn already.
#pragma blend add
#pragma depth off
#include "Parts/Body"

uniform vec4 _TintColor = vec4(0.45, 0.85, 1, 0.8);

#ifdef FRAGMENT
void main()
{
    float band = sin(inside.y * 13 - clock.x * 4 + 1.6 * sin(inside.x * 11 + clock.x) + 1.6 * sin(inside.z * 9 - clock.x * 1.3));
    float edge = 1 + dot(normalize(normal), normalize(place - eye));
    result = vec4(_TintColor.rgb, _TintColor.a * (smoothstep(0.55, 1.0, band) * 0.8 + edge * edge * 0.4) * (1 - fogAt(place)));
}
#endif
