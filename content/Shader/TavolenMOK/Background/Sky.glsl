// The sky of a stage, which turns slowly: a colour at the horizon, one above, veils of cloud and, at night, stars.
#include "Parts/Sky"

uniform vec4 _HorizontalColor = vec4(0.75, 0.85, 0.95, 1);
uniform vec4 _ZenithColor = vec4(0.25, 0.45, 0.85, 1);
uniform vec4 _CloudColor = vec4(1, 1, 1, 0.5);
uniform float _Rotation = 0;                             // degrees
uniform float _Height = 0.45;                            // where the upper colour begins
uniform float _Exposure = 1;
uniform float _Stars = 0;

#ifdef FRAGMENT

float chance(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }

float cloud(vec2 at)
{
    vec2 cell = floor(at), part = fract(at);
    part = part * part * (3 - 2 * part);
    return mix(mix(chance(cell), chance(cell + vec2(1, 0)), part.x), mix(chance(cell + vec2(0, 1)), chance(cell + vec2(1, 1)), part.x), part.y);
}

void main()
{
    vec3 to = normalize(way);
    float turn = radians(_Rotation);
    vec3 turned = vec3(to.x * cos(turn) - to.z * sin(turn), to.y, to.x * sin(turn) + to.z * cos(turn));
    vec3 light = mix(bright(_HorizontalColor.rgb), bright(_ZenithColor.rgb), smoothstep(0.0, _Height, to.y));

    vec2 flat_ = turned.xz / (max(to.y, 0.02) + 0.25);
    float veil = cloud(flat_ * vec2(1.6, 4.5)) * 0.65 + cloud(flat_ * vec2(4, 11)) * 0.35;
    light = mix(light, bright(_CloudColor.rgb), smoothstep(0.52, 0.8, veil) * _CloudColor.a * smoothstep(0.02, 0.2, to.y));

    if (_Stars > 0 && to.y > 0)
    {
        vec2 cell = floor(flat_ * 42);
        vec2 off = fract(flat_ * 42) - vec2(chance(cell), chance(cell + 7)) * 0.7 - 0.15;
        light += _Stars * step(0.86, chance(cell + 3)) * smoothstep(0.012, 0.0, dot(off, off)) * to.y;
    }
    float sun = max(-dot(to, lightWay), 0);
    light += lightColor * skySun * (pow(sun, 8) * 0.2 + pow(sun, 400) * 2);
    result = vec4(seen(light * _Exposure * _LightMapInfo.z), 1);
}

#endif
