// Burns away, or comes out of the fire: how much of the body is there, how broad the embers are, how they glow, how
// charred the rest is.
#include "Parts/Character"

uniform vec4 _BurnInfo = vec4(1, 0.25, 2.5, 0);

#ifdef FRAGMENT

float chance(vec3 at) { return fract(sin(dot(at, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }

// Uneven like cloth or paper, the same on the same part of the body.
float grain(vec3 at)
{
    vec3 cell = floor(at), part = fract(at);
    part = part * part * (3 - 2 * part);
    vec4 low = vec4(chance(cell), chance(cell + vec3(1, 0, 0)), chance(cell + vec3(0, 1, 0)), chance(cell + vec3(1, 1, 0)));
    vec4 high = vec4(chance(cell + vec3(0, 0, 1)), chance(cell + vec3(1, 0, 1)), chance(cell + vec3(0, 1, 1)), chance(cell + vec3(1, 1, 1)));
    vec4 all = mix(low, high, part.z);
    vec2 pair = mix(all.xz, all.yw, part.x);
    return mix(pair.x, pair.y, part.y);
}

void main()
{
    float left = _BurnInfo.x * 1.1 - grain(inside * 5) * 0.7 - grain(inside * 17) * 0.3;
    if (left < 0 || _BurnInfo.x <= 0)
        discard;
    vec4 surface = surfaceAt();
    vec3 char = vec3(dot(surface.rgb, vec3(0.3, 0.59, 0.11))) * vec3(0.32, 0.24, 0.24);
    vec3 light = shaded(mix(surface.rgb, char, _BurnInfo.w * 0.85));
    float ember = _BurnInfo.x < 1 ? 1 - smoothstep(0.0, max(_BurnInfo.y * 0.5, 0.001), left) : 0.0;
    vec3 fire = mix(vec3(0.9, 0.12, 0.02), vec3(1.6, 1.1, 0.4), ember * ember);
    light = mix(light, fire * max(_BurnInfo.z, 0.6), ember);
    result = vec4(seen(fogged(light, place)), 1);
}

#endif
