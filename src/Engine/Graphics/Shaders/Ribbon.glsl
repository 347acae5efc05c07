// Trails and lines. More: which part of the texture is laid along them, how far they add light, how white their middle is.
#pragma blend light
#pragma depth off
#pragma cull none
#include "Parts/World"

uniform sampler2D _MainTex;

#ifdef VERTEX

layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 pictureAt;
layout(location = 2) in vec3 along;
layout(location = 3) in vec4 colorAt;

out vec3 place;
out vec2 spotAt;
out float across;
out vec4 tint;
flat out vec4 more;

vec2 unpacked(float both) { return vec2(floor(both / 4096), mod(both, 4096)); }

void main()
{
    int at = first + gl_InstanceID * 5;
    vec4 point = vec4(corner, 1);
    place = vec3(dot(row(at), point), dot(row(at + 1), point), dot(row(at + 2), point));
    across = pictureAt.y * 2 - 1;
    if (dot(along, along) > 0)
    {
        vec3 way = vec3(dot(row(at).xyz, along), dot(row(at + 1).xyz, along), dot(row(at + 2).xyz, along));
        place += normalize(cross(way, eye - place)) * length(way) * across;
    }
    tint = colorAt * row(at + 3);
    more = row(at + 4);
    spotAt = (unpacked(more.x) + pictureAt * unpacked(more.y)) / vec2(textureSize(_MainTex, 0));
    gl_Position = vec4(place, 1) * toPicture;
}

#else

in vec3 place;
in vec2 spotAt;
in float across;
in vec4 tint;
flat in vec4 more;

out vec4 result;

void main()
{
    vec4 color = tint * texture(_MainTex, spotAt);
    float middle = 1 - abs(across);
    color.a *= smoothstep(0.0, 0.25, middle) * (1 - fogAt(place));
    color.rgb = mix(color.rgb, vec3(1), more.w * smoothstep(0.35, 0.9, middle) * tint.a);
    result = vec4(color.rgb * color.a, color.a * (1 - more.z));
}

#endif
