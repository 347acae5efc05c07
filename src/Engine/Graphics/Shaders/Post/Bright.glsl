// What is bright enough to shine over its edges, and a little of everything else.
#include "Parts/Picture"

uniform float _GlowThreshold = 0.8;
uniform float _GlowPreIntensity = 1;
uniform float _BloomIntensity = 0;
uniform float _OutputRatio = 0;              // lowers the threshold, and softens what shines

#ifdef FRAGMENT
void main()
{
    // The mean of a block, or single bright spots would flicker.
    vec2 step = spotSize();
    vec3 color = (texture(_MainTex, at - step).rgb + texture(_MainTex, at + step).rgb +
        texture(_MainTex, at + vec2(step.x, -step.y)).rgb + texture(_MainTex, at + vec2(-step.x, step.y)).rgb) / 4;
    float high = max(color.r, max(color.g, color.b));
    float from = _GlowThreshold * (1 - 0.4 * _OutputRatio);
    float soft = max(1 - 2.2 * _OutputRatio, 0.1);
    float glow = clamp((high - from) / max(1.05 - from, 0.05), 0, 1);
    // Beside the glow the rest is a haze. Without it, it is all that a blurred picture has, and must not fade as quickly.
    float rest = _GlowPreIntensity > 0 ? 0.37 * pow(_BloomIntensity, 3) : 0.22 * pow(_BloomIntensity, 0.25);
    result = vec4(color * (glow * _GlowPreIntensity * soft + rest), 1);
}
#endif
