// Pictures in the air and on the ground. Colours come out multiplied by how much they cover, so that some can add light
// while others hide what is behind, all in one go.
#pragma blend light
#pragma depth off
#pragma cull none
#include "Parts/Particle"

#ifdef FRAGMENT
void main()
{
    vec4 picture = texture(_MainTex, spotAt);
    vec4 color = tint * picture;
    color.rgb = mix(color.rgb, vec3(1), core * smoothstep(0.55, 1.0, picture.a) * (1 - smoothstep(0.1, 0.8, length(inside - 0.5) * 2)));
    color.a *= 1 - fogAt(place);
    result = vec4(color.rgb * color.a, color.a * (1 - shine));
}
#endif
