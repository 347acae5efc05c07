// Smooths the steps along edges. Where the brightness jumps, it follows the step to both of its ends: the nearer one
// says how much of this pixel the edge would really have covered. Both pictures have to be of one size.
#include "Parts/Picture"

uniform vec4 _FXAAInfo = vec4(0.75, 0.07, 0.035, 0);              // how soft single pixels become; from which jump on: as a share, at least

#ifdef FRAGMENT

float shine(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

vec3 pixel(int x, int y)
{
    ivec2 place = ivec2(gl_FragCoord.xy) + ivec2(x, y);
    return texelFetch(_MainTex, clamp(place, ivec2(0), textureSize(_MainTex, 0) - 1), 0).rgb;
}

float shineAt(vec2 place) { return shine(textureLod(_MainTex, place, 0).rgb); }

void main()
{
    result = vec4(pixel(0, 0), 1);
    float here = shine(result.rgb);
    vec4 near = vec4(shine(pixel(-1, 0)), shine(pixel(1, 0)), shine(pixel(0, -1)), shine(pixel(0, 1)));
    vec2 highs = max(near.xy, near.zw), lows = min(near.xy, near.zw);
    float high = max(here, max(highs.x, highs.y)), jump = high - min(here, min(lows.x, lows.y));
    if (jump < max(_FXAAInfo.z, high * _FXAAInfo.y))
        return;

    // At the corner of a step only the pixels across it tell which way the edge runs.
    vec4 corners = vec4(shine(pixel(-1, -1)), shine(pixel(1, -1)), shine(pixel(-1, 1)), shine(pixel(1, 1)));
    vec3 level = abs(vec3(corners.xy + corners.zw - 2 * near.xy, near.z + near.w - 2 * here));
    vec3 upright = abs(vec3(corners.xz + corners.yw - 2 * near.zw, near.x + near.y - 2 * here));
    bool isLevel = dot(level - upright, vec3(1, 1, 2)) >= 0;
    vec2 sides = isLevel ? near.zw : near.xy, along = isLevel ? vec2(1, 0) : vec2(0, 1);
    bool isBefore = abs(sides.x - here) >= abs(sides.y - here);
    vec2 across = along.yx * spotSize() * (isBefore ? -1 : 1);
    along *= spotSize();

    // Backwards and forwards: after how many pixels the border between the two rows is no longer as bright as here.
    float other = isBefore ? sides.x : sides.y, usual = (here + other) / 2;
    vec2 far = vec2(0), change = vec2(0), goes = vec2(1), border = at + across / 2;
    while (goes != vec2(0))
    {
        far += goes * max(ceil(far / 2), 1);
        change = vec2(shineAt(border - along * far.x), shineAt(border + along * far.y)) - usual;
        goes = step(abs(change), vec2(abs(other - here) / 4)) * step(far, vec2(16));
    }
    float covered = 0;
    if ((far.x < far.y ? change.x : change.y) * (other - here) > 0)
        covered = 0.5 - (min(far.x, far.y) - 0.5) / (far.x + far.y - 1);
    float alone = smoothstep(0.0, 1.0, abs(dot(near * 2 + corners, vec4(1)) / 12 - here) / jump);
    result.rgb = textureLod(_MainTex, at + across * max(covered, alone * alone * _FXAAInfo.x * 0.6), 0).rgb;
}

#endif
