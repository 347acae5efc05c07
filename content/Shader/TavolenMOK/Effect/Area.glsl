// Where something is about to strike: the part of a circle within an angle, or a strip. Its outline is there at once, the
// front runs through it until the moment comes. Both are light beside dark, so that they are seen on any ground and by those
// who tell red from green badly. For particles that lie on the ground; forward is up in the picture.
#pragma blend light
#pragma depth off
#pragma cull none
#include "Parts/Particle"

uniform float _Angle = 360;                  // degrees; 0 for a strip
uniform sampler2D _GroundMap;                // where there is ground, seen from above
uniform vec4 _GroundInfo = vec4(0, 0, 1, 1); // the corner at which that begins, and its size

#ifdef FRAGMENT
// From its middle to its sides and ends, in units of the world.
vec2 reach()
{
    mat2 units = mat2(dFdx(place.xz), dFdy(place.xz)) * inverse(mat2(dFdx(inside), dFdy(inside)));
    return vec2(length(units[0]), length(units[1])) / 2;
}

void main()
{
    vec2 at = inside * 2 - 1, far = reach();
    float front;                             // how far out, from 0 to 1
    float border;                            // distance to the outline
    if (_Angle > 0)
    {
        front = length(at);
        border = 1 - front;
        if (_Angle < 360)
            border = min(border, front * sin(clamp(radians(_Angle) / 2 - abs(atan(at.x, at.y)), -1.57, 1.57)));
        border *= far.y;
    }
    else
    {
        front = inside.y;
        vec2 borders = (1 - abs(at)) * far;
        border = min(borders.x, borders.y);
    }
    float soft = fwidth(border);
    float ground = texture(_GroundMap, clamp((place.xz - _GroundInfo.xy) / _GroundInfo.zw, 0.0, 1.0)).r;
    if (border < -soft || ground == 0)
        discard;
    float wide = max(0.07, soft * 2);
    float line = smoothstep(-soft, soft, border) * (1 - smoothstep(wide - soft, wide + soft, border));
    float seam = (1 - line) * (1 - smoothstep(wide * 2.4 - soft, wide * 2.4 + soft, border));
    float shade = (1 - line) * exp(-border * 3) * 0.4;
    float grown = age * 1.08;
    float full = smoothstep(grown + soft, grown - soft, front);
    float edge = full * smoothstep(grown - 0.16, grown, front);
    float stripes = 0.06 * step(0.5, fract((at.x + at.y) * 3.5 - clock.x * 0.6));
    float dark = max(seam * 0.9, shade * (1 - edge));
    float alpha = max(max(line * 0.95, dark), 0.16 + stripes * (1 - full) + full * 0.26 + edge * 0.3) * smoothstep(-soft, soft, border);
    alpha *= ground * tint.a * smoothstep(0.0, 0.06, age) * (1 - fogAt(place));
    vec3 color = mix(mix(tint.rgb, vec3(1), line * 0.6 + edge * 0.35), tint.rgb * 0.1, dark);
    result = vec4(color * alpha, alpha * (1 - shine));
}
#endif
