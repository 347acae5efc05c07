// Smooths the steps along edges: where the brightness jumps, it looks which way the edge runs and blends along it.
#include "Parts/Picture"

uniform vec4 _FXAAInfo = vec4(0.75, 0.125, 0.05, 0);             // how far, and from which step on: as a share, at least

#ifdef FRAGMENT

float shine(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

void main()
{
    vec2 step = spotSize();
    vec3 here = texture(_MainTex, at).rgb;
    float middle = shine(here);
    float a = shine(textureOffset(_MainTex, at, ivec2(-1, 1)).rgb), b = shine(textureOffset(_MainTex, at, ivec2(1, 1)).rgb);
    float c = shine(textureOffset(_MainTex, at, ivec2(-1, -1)).rgb), d = shine(textureOffset(_MainTex, at, ivec2(1, -1)).rgb);
    float low = min(middle, min(min(a, b), min(c, d))), high = max(middle, max(max(a, b), max(c, d)));
    if (high - low < max(_FXAAInfo.z, high * _FXAAInfo.y))
    {
        result = vec4(here, 1);
        return;
    }
    vec2 way = vec2(c + d - a - b, a + c - b - d);
    way = clamp(way / (min(abs(way.x), abs(way.y)) + max((a + b + c + d) * 0.03, 0.008)), -8, 8) * step;
    vec3 near = (texture(_MainTex, at - way / 6).rgb + texture(_MainTex, at + way / 6).rgb) / 2;
    vec3 far = near / 2 + (texture(_MainTex, at - way / 2).rgb + texture(_MainTex, at + way / 2).rgb) / 4;
    float found = shine(far);
    result = vec4(mix(here, found < low || found > high ? near : far, min(_FXAAInfo.x + 0.25, 1)), 1);
}

#endif
