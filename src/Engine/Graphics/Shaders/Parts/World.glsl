// What every shader of the world begins with. Values without an underscore come from the engine; those with one are
// the material's, or else everybody's. Matrices are those of the engine, for row vectors.
//
// Light adds up in squares of the colours that people see: bright(...) turns one into the other, seen(...) back.

uniform sampler2D rows;      // what differs between things that are drawn together
uniform int first;           // where the first of them begins
uniform mat4 toPicture;
uniform vec3 eye;
uniform vec4 clock;          // game time and real time in this scene, seconds of the frame, how much of the fog there is

vec4 row(int at) { return texelFetch(rows, ivec2(at & 1023, at >> 10), 0); }

vec3 bright(vec3 color) { return color * color; }

#ifdef FRAGMENT
// Neighbours are rounded differently, or skies would show stripes.
vec3 seen(vec3 light) { return sqrt(max(light, vec3(0))) + (fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5) / 255; }
#endif

#ifdef FRAGMENT

uniform vec3 lightWay;
uniform vec3 lightColor;
uniform vec3 ambientAbove;
uniform vec3 ambientBelow;
uniform sampler2D shadowMap;
uniform mat4 toShadow;
uniform vec4 shadowInfo;     // size of a spot, bias, how dark
uniform vec3 skyColor;       // high above
uniform float skySun;        // how brightly the light shows in the fog

uniform vec4 _FogColor = vec4(0.6, 0.7, 0.8, 1);    // in squares
uniform vec4 _FogInfo = vec4(0, 0, 1, 2);           // up to which height it is thick, density, where it begins, where it is full
uniform vec4 _ShadowColor = vec4(0);                // what the light leaves where it does not reach, in squares

#if SHADOWS == 0

float lightAt(vec3 place, vec3 normal) { return 1.0; }

#else

float spot(vec2 at, float depth) { return step(depth, texelFetch(shadowMap, ivec2(at), 0).r); }

#if SHADOWS == 1

// Four neighbours, blended by how near they are.
float shadowAt(vec2 at, float depth)
{
    vec2 part = fract(at - 0.5);
    at = floor(at - 0.5);
    return mix(mix(spot(at, depth), spot(at + vec2(1, 0), depth), part.x),
        mix(spot(at + vec2(0, 1), depth), spot(at + vec2(1, 1), depth), part.x), part.y);
}

#else

// The mean of a square of three spots each way, wherever it begins.
float shadowAt(vec2 at, float depth)
{
    vec2 part = fract(at - 0.5);
    at = floor(at - 0.5) - 1;
    float free = 0;
    for (int y = 0; y < 4; y++)
    {
        float row = spot(at + vec2(0, y), depth) * (1 - part.x) + spot(at + vec2(1, y), depth) + spot(at + vec2(2, y), depth) + spot(at + vec2(3, y), depth) * part.x;
        free += row * (y == 0 ? 1 - part.y : y == 3 ? part.y : 1.0);
    }
    return free / 9;
}

#endif

// How much of the light reaches a place: 1 is all of it.
float lightAt(vec3 place, vec3 normal)
{
    // Surfaces that the light only grazes are tested further out, or they would shade themselves.
    float graze = 1 - max(-dot(normal, lightWay), 0);
    vec3 at = (vec4(place + normal * shadowInfo.y * (1 + 2 * graze), 1) * toShadow).xyz;
    vec2 off = abs(at.xy - 0.5) * 2;
    float edge = max(off.x, off.y);
    if (edge >= 1 || at.z >= 1)
        return 1.0;
    return mix(shadowAt(at.xy / shadowInfo.x, at.z), 1, max(1 - shadowInfo.z, smoothstep(0.85, 1.0, edge)));
}

#endif

vec3 ambientAt(vec3 normal) { return mix(ambientBelow, ambientAbove, normal.y * 0.5 + 0.5); }

// What stands behind everything, and what things far away turn into.
vec3 backdrop(vec3 way)
{
    vec3 sky = mix(_FogColor.rgb, skyColor, smoothstep(0.0, 0.42, way.y));
    // The 6th and the 64th power, which a processor that draws by itself works out much faster this way.
    float sun = max(-dot(way, lightWay), 0), two = sun * sun, four = two * two, eight = four * four, high = eight * eight;
    high *= high;
    return sky + lightColor * skySun * (four * two * 0.25 + high * high * 0.5);
}

float fogAt(vec3 place)
{
    float far = clamp((distance(place, eye) - _FogInfo.z) / (_FogInfo.w - _FogInfo.z), 0, 1);
    float thick = 1 / (1 + max(place.y - _FogInfo.x, 0) * 0.15);
    return far * min(_FogInfo.y * thick, 1) * clock.w;
}

vec3 fogged(vec3 light, vec3 place) { return mix(light, backdrop(normalize(place - eye)), fogAt(place)); }

#endif
