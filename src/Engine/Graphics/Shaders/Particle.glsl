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
    float white = smoothstep(0.55, 1.0, picture.a) * (1 - smoothstep(0.1, 0.8, length(inside - 0.5) * 2));
    if (isBand > 0)
    {
        float middle = 1 - abs(inside.x * 2 - 1);
        picture = vec4(1, 1, 1, smoothstep(0.0, 0.25, middle));
        white = smoothstep(0.35, 0.9, middle) * tint.a;
    }
    vec4 color = tint * picture;
    color.rgb = mix(color.rgb, vec3(1), core * white);
    color.a *= 1 - fogAt(place);
    // Light takes some of what is behind it away, so that much of it stays a colour and does not add up to white.
    float covers = mix(1.0, 0.6 * max(color.r, max(color.g, color.b)), shine);
    result = vec4(color.rgb * color.a, color.a * covers);
}
#endif
