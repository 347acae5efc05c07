// What lives: flat colours in two tones with a soft border, a gleam and a rim of light. The colours come from the mesh,
// its texture and "_Color". The alpha of the mesh says how much of the light a corner takes: eyes and magic shine.
#include "Parts/Body"

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _RimColor = vec4(1, 0.95, 0.85, 1);
uniform vec4 _SpecRimInfo = vec4(24, 0.15, 3, 0.35);       // gleam: sharpness and strength; rim: the same
uniform vec4 _ShadowInfo = vec4(0, -10000, 1, 1);          // y: height of the ground, near which it is darker
uniform vec4 _AmbientInfo = vec4(1);                       // how much of it comes from above and from below
uniform vec4 _SpecColor = vec4(1);                         // in squares
uniform sampler2D _RampMap;                                // from the dark side to the bright one
uniform sampler2D _MaskTex; // black
uniform vec4 _MaskOneColor = vec4(1);
uniform vec4 _MaskTwoColor = vec4(1);

#ifdef FRAGMENT

vec4 surfaceAt()
{
    vec4 surface = vec4(tint.rgb, 1) * texture(_MainTex, spotAt) * _Color;
    vec2 mask = texture(_MaskTex, spotAt).rg;
    surface.rgb *= mix(vec3(1), _MaskOneColor.rgb, mask.r) * mix(vec3(1), _MaskTwoColor.rgb, mask.g);
    return surface;
}

vec3 shaded(vec3 color)
{
    vec3 way = normalize(place - eye);
    vec3 up = normalize(normal);
    float facing = -dot(up, lightWay);
    float sun = smoothstep(-0.05, 0.3, facing) * lightAt(place, up);
    vec3 ramp = bright(texture(_RampMap, vec2(min(facing * 0.5 + 0.5, sun * 0.5 + 0.5), 0.5)).rgb);
    vec3 ambient = ambientBelow * _AmbientInfo.y * (1 - up.y) + ambientAbove * _AmbientInfo.x * (1 + up.y);
    vec3 light = ambient * 0.5 + (lightColor * sun + _ShadowColor.rgb * (1 - sun)) * ramp;
    light *= mix(0.6, 1.0, smoothstep(0.0, 0.7, place.y - _ShadowInfo.y));

    float gleam = pow(max(-dot(reflect(lightWay, up), way), 0), max(_SpecRimInfo.x, 1)) * _SpecRimInfo.y * sun;
    vec3 lit = eased(bright(color) * light) + _SpecColor.rgb * lightColor * gleam;

    // The rim is brighter towards the light and above, so that it reads as light and not as a border.
    float rim = pow(clamp(1 + dot(up, way), 0.05, 1.0), _SpecRimInfo.z) * _SpecRimInfo.w;
    // A flash goes all round, but leaves the body its colours: several in a second can make people ill.
    bool isFlash = _SpecRimInfo.w > 1;
    rim = isFlash ? min(rim, 0.1) : min(rim * (0.35 + 0.65 * smoothstep(-0.4, 0.6, facing + up.y * 0.5)), 1.0);
    lit += bright(_RimColor.rgb) * _RimColor.a * rim;
    return mix(bright(color) * 1.25, lit, tint.a);
}

#endif
