// Brightness, contrast and gamma, then colours looked up in a strip of 16 squares, one for each step of blue; in each,
// red grows to the right and green upwards.
#include "Parts/Picture"

uniform sampler2D _LookUpTex;
uniform sampler2D _FocusTex;                                     // bright where the eye is meant to go
uniform vec4 _ColorCorrectionInfo = vec4(1, 1, 1, 1);            // brightness, contrast, gamma, amount
uniform vec4 _Coeffs = vec4(1, 1, 1, 0.5);                       // tint, brightness outside of the focus

#ifdef FRAGMENT
vec3 lookUp(vec3 color)
{
    if (textureSize(_LookUpTex, 0).x < 256)
        return color;
    color = clamp(color, 0, 1) * 15;
    float slice = floor(color.b);
    vec2 at = vec2((color.r + 0.5) / 256, 1 - (color.g + 0.5) / 16);
    vec3 before = textureLod(_LookUpTex, at + vec2(slice / 16, 0), 0).rgb;
    vec3 after = textureLod(_LookUpTex, at + vec2(min(slice + 1, 15) / 16, 0), 0).rgb;
    return mix(before, after, color.b - slice);
}

void main()
{
    vec3 color = texture(_MainTex, at).rgb;
    vec3 changed = (color * _ColorCorrectionInfo.x - 0.5) * _ColorCorrectionInfo.y + 0.5;
    changed = pow(max(changed, vec3(0)), vec3(1 / max(_ColorCorrectionInfo.z, 0.01)));
    changed = lookUp(changed) * _Coeffs.rgb;
    float focus = 1 - texture(_FocusTex, vec2(at.x, 1 - at.y)).r;
    changed *= mix(1.0, _Coeffs.a, focus);
    result = vec4(mix(color, changed, _ColorCorrectionInfo.w), 1);
}
#endif
