// One triangle that covers the picture, at its far end. "way" is where each point of it lies from the eye.
#pragma depth off
#pragma cull none
#pragma belongs sky
#include "Parts/World"

uniform vec4 _LightMapInfo = vec4(1);
uniform mat4 toWorld;        // from the picture back to the world

#ifdef VERTEX

out vec3 way;

void main()
{
    vec2 at = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
    vec4 far = vec4(at, 1, 1) * toWorld;
    way = far.xyz / far.w - eye;
    gl_Position = vec4(at, 1, 1);
}

#else

in vec3 way;
out vec4 result;

#endif
