#version 330

layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 pictureAt;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 kind; // which picture, what it is, how grey, how much it only adds light

uniform mat4 toPicture;

out vec2 spot;
out vec4 hue;
flat out vec4 how;

void main()
{
    spot = pictureAt;
    hue = color;
    how = kind;
    gl_Position = vec4(corner, 1) * toPicture; // matrices are those of the engine, for row vectors
}
