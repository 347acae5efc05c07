// What is seen where nothing stands.
#pragma depth off
#pragma cull none
#include "Parts/World"

uniform mat4 toWorld;        // from the picture back to the world

#ifdef VERTEX

out vec3 way;

void main()
{
    // One triangle that covers the picture, at its far end.
    vec2 at = vec2(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1);
    vec4 far = vec4(at, 1, 1) * toWorld;
    way = far.xyz / far.w - eye;
    gl_Position = vec4(at, 1, 1);
}

#else

in vec3 way;
out vec4 result;

void main() { result = vec4(seen(backdrop(normalize(way))), 1); }

#endif
