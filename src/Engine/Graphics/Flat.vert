#version 330

layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 pictureAt;

uniform mat4 toWorld;
uniform mat4 toPicture;
uniform vec3 eye;
uniform float soft;

out vec3 place;
out vec2 spot;
out vec3 inside;           // the place in the shape's own coordinates
flat out vec3 eyeInside;

void main()
{
    // Matrices are those of the engine, for row vectors.
    vec4 world = vec4(corner, 1) * toWorld;
    place = world.xyz;
    spot = vec2(pictureAt.x, 1 - pictureAt.y);
    inside = corner;
    eyeInside = soft > 0 ? (vec4(eye, 1) * inverse(toWorld)).xyz : vec3(0);
    gl_Position = world * toPicture;
}
