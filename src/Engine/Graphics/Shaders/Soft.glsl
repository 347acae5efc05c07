// Light in the air, mist, the shade below a tree: the nearer the line of sight passes to the middle of the ball, the
// more of it it goes through. More: how far it shines by itself, how far it fades.
#pragma blend alpha
#pragma depth off
#include "Parts/World"

#ifdef VERTEX

layout(location = 0) in vec3 corner;

out vec3 place;
out vec3 inside;             // the place in the ball's own coordinates
flat out vec3 eyeInside;
flat out vec4 tint;
flat out vec4 more;

void main()
{
    int at = first + gl_InstanceID * 5;
    mat4 toWorld = mat4(row(at), row(at + 1), row(at + 2), vec4(0, 0, 0, 1));
    place = (vec4(corner, 1) * toWorld).xyz;
    inside = corner;
    eyeInside = (vec4(eye, 1) * inverse(toWorld)).xyz;
    tint = row(at + 3);
    more = row(at + 4);
    gl_Position = vec4(place, 1) * toPicture;
}

#else

in vec3 place;
in vec3 inside;
flat in vec3 eyeInside;
flat in vec4 tint;
flat in vec4 more;

out vec4 result;

void main()
{
    float off = 2 * length(cross(eyeInside, normalize(inside - eyeInside)));
    float alpha = tint.a * mix(1, pow(max(1 - off * off, 0), 2), more.y);
    vec3 color = bright(tint.rgb) * mix(ambientAt(vec3(0, 1, 0)) + lightColor * 0.5, vec3(1), more.x);
    result = vec4(seen(fogged(color, place)), alpha);
}

#endif
