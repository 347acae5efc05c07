// Where the corners of particles are. ParticleRows writes the rows, and RibbonRenderer those of bands.
#pragma belongs air
#include "Parts/World"

uniform sampler2D _MainTex;

#ifdef VERTEX

uniform vec3 eyeRight;
uniform vec3 eyeUp;

layout(location = 0) in vec3 corner;

out vec3 place;
out vec2 spotAt;             // in the texture
out vec2 inside;             // in the particle, from 0 0 to 1 1
out vec4 tint;
flat out float age;          // from 0 to 1
flat out float shine;
flat out float core;
flat out float isBand;

vec2 unpacked(float both) { return vec2(floor(both / 4096), mod(both, 4096)); }

vec3 turned(vec3 point, vec3 turn)
{
    float w = sqrt(max(1 - dot(turn, turn), 0));
    return point + 2 * cross(turn, cross(turn, point) + w * point);
}

void main()
{
    int at = first + gl_InstanceID * 4;
    vec4 where = row(at), look = row(at + 2), way = row(at + 3);
    tint = row(at + 1);
    int kind = int(look.w);
    age = fract(look.w);
    shine = float((kind >> 3) & 15) / 15;
    core = float(kind >> 7) / 15;
    kind &= 7;

    inside = corner.xy + 0.5;
    isBand = step(5.0, float(kind));
    if (kind >= 5)
    {
        // A piece reaches from its own place to that of the next one.
        at += corner.y > 0 ? int(look.x) * 4 : 0;
        place = row(at).xyz;
        vec3 side = row(at + 3).xyz;
        if (kind == 5)
            side = normalize(cross(side, eye - place) + 1e-12) * length(side);
        place += side * corner.x * 2;
        tint = row(at + 1);
        spotAt = vec2(0);
        gl_Position = vec4(place, 1) * toPicture;
        return;
    }
    spotAt = (unpacked(where.w) + vec2(inside.x, 1 - inside.y) * unpacked(way.w)) / vec2(textureSize(_MainTex, 0));
    vec2 off = corner.xy * look.xy;
    off = vec2(off.x * cos(look.z) - off.y * sin(look.z), off.x * sin(look.z) + off.y * cos(look.z));
    place = where.xyz;
    vec3 toEye = normalize(eye - place);
    if (kind == 0)
        place += eyeRight * off.x + eyeUp * off.y;
    else if (kind == 1)
    {
        vec3 along = dot(way.xyz, way.xyz) > 0 ? normalize(way.xyz) : vec3(0, 1, 0);
        place += along * (corner.y - 0.5) * look.y + normalize(cross(along, toEye)) * corner.x * look.x;
    }
    else if (kind == 2)
        place += turned(vec3(off.x, 0, off.y), way.xyz);
    else if (kind == 3)
        place += turned(vec3(off, 0), way.xyz);
    else
        place += vec3(0, off.y, 0) + normalize(cross(toEye, vec3(0, 1, 0))) * off.x;
    gl_Position = vec4(place, 1) * toPicture;
    // What lies on the ground is seen over it, and what faces the eye is not cut off where it reaches into the ground or
    // a body: it counts as a little nearer; what is large, such as a glow, much. No corner may come behind the eye by that.
    float closer = kind == 2 ? 0.05 : look.y * mix(0.5, 1.5, smoothstep(3.0, 6.0, look.y));
    vec4 nearer = vec4(place + toEye * min(closer, dot(eye - place, toEye) * 0.9), 1) * toPicture;
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}

#else

in vec3 place;
in vec2 spotAt;
in vec2 inside;
in vec4 tint;
flat in float age;
flat in float shine;
flat in float core;
flat in float isBand;

out vec4 result;

#endif
