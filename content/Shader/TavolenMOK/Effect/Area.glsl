// Where something is about to strike: the part of a circle within an angle, or a strip. Its outline is there at once, the
// front runs through it until the moment comes. For particles that lie on the ground; forward is up in the picture.
#pragma blend light
#pragma depth off
#pragma cull none
#include "Parts/Particle"

uniform float _Angle = 360;                  // degrees; 0 for a strip
uniform float _Proportion = 1;               // length of a strip for its width
uniform sampler2D _GroundMap;                // where there is ground, seen from above
uniform vec4 _GroundInfo = vec4(0, 0, 1, 1); // the corner at which that begins, and its size

#ifdef FRAGMENT
void main()
{
    vec2 at = inside * 2 - 1;
    float front;                             // how far out, from 0 to 1
    float border;                            // distance to the outline, with the size as 1
    if (_Angle > 0)
    {
        front = length(at);
        border = 1 - front;
        float side = radians(_Angle) / 2, turn = abs(atan(at.x, at.y));
        if (_Angle < 360)
            border = min(border, turn > side ? -1.0 : front * sin(min(side - turn, 1.57)));
    }
    else
    {
        front = inside.y;
        border = min((1 - abs(at.x)) / _Proportion, 1 - abs(at.y));
    }
    float soft = fwidth(border);
    float ground = texture(_GroundMap, clamp((place.xz - _GroundInfo.xy) / _GroundInfo.zw, 0.0, 1.0)).r;
    if (border < -soft || ground == 0)
        discard;
    float line = smoothstep(-soft, soft, border) * (1 - smoothstep(0.018 - soft, 0.018 + soft, border));
    float grown = age * 1.08;
    float full = smoothstep(grown + soft, grown - soft, front);
    float edge = full * smoothstep(grown - 0.16, grown, front);
    float stripes = 0.06 * step(0.5, fract((at.x + at.y) * 3.5 - clock.x * 0.6));
    float alpha = max(line * 0.95, 0.16 + stripes * (1 - full) + full * 0.26 + edge * 0.3) * smoothstep(-soft, soft, border);
    alpha *= ground * tint.a * smoothstep(0.0, 0.06, age) * (1 - fogAt(place));
    vec3 color = mix(tint.rgb, vec3(1), line * 0.45 + edge * 0.35);
    result = vec4(color * alpha, alpha * (1 - shine));
}
#endif
