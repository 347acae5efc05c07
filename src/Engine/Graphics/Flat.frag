#version 330

in vec3 place;
in vec2 spot;
in vec3 inside;
flat in vec3 eyeInside;

uniform sampler2D picture;
uniform vec4 color;
uniform float glow;
uniform float soft;
uniform vec3 eye;
uniform vec3 lightWay;
uniform vec4 lightColor;
uniform vec4 ambient;
uniform vec4 fogColor;
uniform vec4 above;
uniform vec3 fogAt; // near, far, sun

out vec4 result;

// What stands behind everything, and what things far away turn into.
vec3 backdrop(vec3 way)
{
    float sun = max(-dot(way, lightWay), 0);
    vec3 sky = mix(fogColor.rgb, above.rgb, smoothstep(0.0, 0.42, way.y));
    return sky + lightColor.rgb * fogAt.z * (pow(sun, 6) * 0.35 + pow(sun, 60) * 0.5);
}

void main()
{
    vec3 way = place - eye;
    float distance = length(way);
    way /= distance;

    // One normal for each triangle, turned towards the eye.
    vec3 normal = normalize(cross(dFdx(place), dFdy(place)));
    normal = faceforward(normal, way, normal);

    vec3 light = ambient.rgb * (0.8 + 0.2 * normal.y) + lightColor.rgb * max(-dot(normal, lightWay), 0);
    float rim = pow(1 + dot(normal, way), 4) * (1 - abs(normal.y));
    light += rim * (ambient.rgb + lightColor.rgb * 0.5);

    vec4 surface = color * texture(picture, spot);
    if (soft > 0)
    {
        // The nearer the line of sight passes to the middle, the more of the body it goes through.
        float off = 2 * length(cross(eyeInside, normalize(inside - eyeInside)));
        surface.a *= mix(1, pow(max(1 - off * off, 0), 2), soft);
    }
    float fog = clamp((distance - fogAt.x) / (fogAt.y - fogAt.x), 0, 1);
    result = vec4(mix(surface.rgb * mix(light, vec3(1), glow), backdrop(way), fog), surface.a);
}
