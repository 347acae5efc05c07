#version 330

in vec2 spot;
in vec4 hue;
flat in vec4 how;

uniform sampler2D pictures[8];

out vec4 result;

// An array of pictures can only be asked with constants.
vec4 look(int which)
{
    if (which < 4)
    {
        if (which < 2)
            return which == 0 ? texture(pictures[0], spot) : texture(pictures[1], spot);
        return which == 2 ? texture(pictures[2], spot) : texture(pictures[3], spot);
    }
    if (which < 6)
        return which == 4 ? texture(pictures[4], spot) : texture(pictures[5], spot);
    return which == 6 ? texture(pictures[6], spot) : texture(pictures[7], spot);
}

void main()
{
    vec4 seen = hue;
    if (how.y > 0)
    {
        vec4 picture = look(int(how.x));
        seen *= how.y > 1 ? vec4(1, 1, 1, picture.r) : picture;
    }
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), how.z / 255);
    // Colours go out multiplied by their alpha, so that light can be added with none.
    result = vec4(seen.rgb * seen.a, seen.a * (1 - how.w / 255));
}
