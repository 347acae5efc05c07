// What the surroundings do to everything that belongs to them: shadows of clouds, snow, and the whole of it going dark
// while somebody else has the stage. These are everybody's values; without them nothing happens.

uniform vec4 _LightMapInfo = vec4(1);                    // sharpness and strength of the light, how much of all is left
uniform vec4 _CloudInfo = vec4(0);                       // speed along x and z, strength of their shadows, how much snow
uniform sampler2D _CloudShadowMap; // black
uniform sampler2D _NoiseMap;
uniform vec4 _NoiseColor = vec4(0.85, 0.9, 1, 1);

float clearSky()
{
    if (SHADOWS == 0 || _CloudInfo.z == 0)
        return 1.0;
    return 1 - texture(_CloudShadowMap, place.xz / 60 + _CloudInfo.xy * clock.x / 60).r * _CloudInfo.z * 0.6;
}

vec3 snowed(vec3 color, vec3 up)
{
    if (_CloudInfo.w == 0)
        return color;
    float patch_ = SHADOWS == 0 ? 0.5 : texture(_NoiseMap, place.xz / 9).r; // where shadows cost too much, so does this
    return mix(color, _NoiseColor.rgb, smoothstep(0.25, 0.75, up.y) * min(_CloudInfo.w * (0.5 + patch_), 1));
}
