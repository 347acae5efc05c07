#version 330

in vec2 spot;
in vec4 hue;
flat in vec4 how;

uniform sampler2D pictures[PICTURES]; // 1 or 8
uniform vec4 window; // of a mask: lower left and upper right corner, in pixels
uniform vec4 soft;   // over how many pixels it fades at the left, bottom, right and top

uniform float presence; // how much of the canvas has appeared

out vec4 result;

// Stretched frames are often squeezed along one side only: the other one decides how sharp they are.
vec4 look(sampler2D picture)
{
    vec2 size = vec2(textureSize(picture, 0));
    vec2 across = dFdx(spot) * size, up = dFdy(spot) * size;
    return textureLod(picture, spot, 0.5 * log2(max(min(dot(across, across), dot(up, up)), 1)));
}

// An array of pictures can only be asked with constants.
vec4 look(int which)
{
#if PICTURES == 1
    return look(pictures[0]);
#else
    if (which < 4)
    {
        if (which < 2)
            return which == 0 ? look(pictures[0]) : look(pictures[1]);
        return which == 2 ? look(pictures[2]) : look(pictures[3]);
    }
    if (which < 6)
        return which == 4 ? look(pictures[4]) : look(pictures[5]);
    return which == 6 ? look(pictures[6]) : look(pictures[7]);
#endif
}

void main()
{
    vec4 seen = hue;
    if (how.y > 0)
    {
        vec4 picture = look(int(how.x));
        seen *= how.y > 1 ? vec4(1, 1, 1, picture.r) : picture;
    }
    // Grey is a little blue, like all that is quiet here.
    seen.rgb = mix(seen.rgb, dot(seen.rgb, vec3(0.3, 0.59, 0.11)) * vec3(0.93, 0.98, 1.1), how.z / 255);
    vec4 inside = vec4(gl_FragCoord.xy - window.xy, window.zw - gl_FragCoord.xy);
    vec4 fade = clamp(inside / max(soft, 0.001), 0, 1);
    seen.a *= fade.x * fade.y * fade.z * fade.w;
    // Colours go out multiplied by their alpha, so that light can be added with none.
    result = vec4(seen.rgb * seen.a, seen.a * (1 - how.w / 255)) * presence;
}
