// Bodies made of light or smoke: up to four pictures over each other, which can move and change.
#pragma depth off
#pragma cull none
#include "Parts/Body"

uniform sampler2D _MainTex;
uniform sampler2D _Layer1Tex;
uniform sampler2D _Layer2Tex;
uniform sampler2D _Layer3Tex;
uniform vec4 _MainTexPlace = vec4(1, 1, 0, 0);           // which part of the picture: scale, then offset
uniform vec4 _Layer1TexPlace = vec4(1, 1, 0, 0);
uniform vec4 _Layer2TexPlace = vec4(1, 1, 0, 0);
uniform vec4 _Layer3TexPlace = vec4(1, 1, 0, 0);
uniform vec4 _TintColor = vec4(1);
uniform vec4 _TintColorLayer1 = vec4(1);
uniform vec4 _TintColorLayer2 = vec4(1);
uniform vec4 _TintColorLayer3 = vec4(1);
uniform vec4 _TimeOffset = vec4(0);                      // seconds since it began, share of its length
uniform vec4 _AnimationInfo = vec4(1, 1, 0, 1);          // tiles across and down, pictures a second, the first one

#ifdef FRAGMENT

vec4 layer(sampler2D picture, vec4 part)
{
    vec2 at = vec2(spotAt.x, 1 - spotAt.y) * part.xy + part.zw;
    return texture(picture, vec2(at.x, 1 - at.y));
}

vec4 effectAt()
{
    // The tiles run from left to right and from above.
    vec2 tiles = max(_AnimationInfo.xy, vec2(1));
    float number = mod(floor(_TimeOffset.x * _AnimationInfo.z) + max(_AnimationInfo.w - 1, 0), tiles.x * tiles.y);
    vec2 tile = vec2(mod(number, tiles.x), tiles.y - 1 - floor(number / tiles.x));
    vec4 part = vec4(_MainTexPlace.xy / tiles, _MainTexPlace.zw + tile / tiles);
    vec4 color = layer(_MainTex, part) * _TintColor * tint;
    color *= layer(_Layer1Tex, _Layer1TexPlace) * _TintColorLayer1;
    color *= layer(_Layer2Tex, _Layer2TexPlace) * _TintColorLayer2;
    color *= layer(_Layer3Tex, _Layer3TexPlace) * _TintColorLayer3;
    color.a *= 1 - fogAt(place);
    return color;
}

#endif
