// Works on a finished picture, "_MainTex", as a whole.
#pragma depth off
#pragma cull none

uniform sampler2D _MainTex;
uniform vec4 clock;

#ifdef VERTEX

out vec2 at;

void main()
{
    at = vec2(gl_VertexID == 1 ? 2 : 0, gl_VertexID == 2 ? 2 : 0);
    gl_Position = vec4(at * 2 - 1, 0, 1);
}

#else

in vec2 at;
out vec4 result;

vec2 spotSize() { return 1.0 / vec2(textureSize(_MainTex, 0)); }

#endif
