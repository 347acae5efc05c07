// Meshes, with bones or without. A shader that moves corners further defines BEND(place, normal) before it includes this;
// one that only shows beside other bodies defines BEHIND as a distance;
// one that works out more for each corner defines AT_CORNER, and then atCorner().
#include "Parts/World"

#ifdef VERTEX

uniform float foot;          // where the lower edge of "_MainTex" is: 1, but 0 for what a camera has drawn

layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 pictureAt;
layout(location = 2) in vec3 normalAt;
layout(location = 3) in vec4 colorAt;
layout(location = 4) in vec4 bones;
layout(location = 5) in vec4 shares;

out vec3 place;
out vec3 normal;
out vec2 spotAt;
out vec4 tint;
out vec3 inside;             // the place on the mesh as it was made, whatever its pose
flat out vec4 more;          // what the renderer adds: see its class

vec3 moved(int at, vec4 point) { return vec3(dot(row(at), point), dot(row(at + 1), point), dot(row(at + 2), point)); }

#ifdef AT_CORNER
void atCorner();
#endif

void main()
{
    int at = (first + gl_InstanceID * 5);
    more = row(at + 4);
    int pose = int(more.w) - 1;
    if (pose >= 0)
    {
        vec4 share = shares * step(vec4(0.5, 1.5, 2.5, 3.5), vec4(more.z));
        share /= dot(share, vec4(1));
        // Rows of a mix of matrices are the mix of their rows.
        ivec4 bone = pose + ivec4(bones) * 3;
        vec4 x = row(bone.x) * share.x, y = row(bone.x + 1) * share.x, z = row(bone.x + 2) * share.x;
        if (share.y > 0) { x += row(bone.y) * share.y; y += row(bone.y + 1) * share.y; z += row(bone.y + 2) * share.y; }
        if (share.z > 0) { x += row(bone.z) * share.z; y += row(bone.z + 1) * share.z; z += row(bone.z + 2) * share.z; }
        if (share.w > 0) { x += row(bone.w) * share.w; y += row(bone.w + 1) * share.w; z += row(bone.w + 2) * share.w; }
        vec4 point = vec4(corner, 1);
        place = vec3(dot(x, point), dot(y, point), dot(z, point));
        normal = vec3(dot(x.xyz, normalAt), dot(y.xyz, normalAt), dot(z.xyz, normalAt));
    }
    else
    {
        place = moved(at, vec4(corner, 1));
        // Normals keep upright on what is stretched.
        vec3 a = vec3(row(at).x, row(at + 1).x, row(at + 2).x);
        vec3 b = vec3(row(at).y, row(at + 1).y, row(at + 2).y);
        vec3 c = vec3(row(at).z, row(at + 1).z, row(at + 2).z);
        vec3 ab = cross(a, b);
        normal = (cross(b, c) * normalAt.x + cross(c, a) * normalAt.y + ab * normalAt.z) * sign(dot(ab, c));
    }
    normal = normalize(normal);
    inside = corner;
    spotAt = vec2(pictureAt.x, abs(foot - pictureAt.y));
    tint = colorAt * row(at + 3);
#ifdef BEND
    BEND(place, normal);
#endif
    gl_Position = vec4(place, 1) * toPicture;
#ifdef AT_CORNER
    atCorner();
#endif
#ifdef BEHIND
    // Hidden by whatever lies less than so far behind it.
    vec4 further = vec4(place + normalize(place - eye) * BEHIND, 1) * toPicture;
    gl_Position.z = further.z / further.w * gl_Position.w;
#endif
}

#else

in vec3 place;
in vec3 normal;
in vec2 spotAt;
in vec4 tint;
in vec3 inside;
flat in vec4 more;

out vec4 result;

#endif
