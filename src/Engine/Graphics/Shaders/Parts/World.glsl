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
vec3 seen(vec3 light)
{
    // Neighbours are rounded differently, or skies would show stripes.
    float noise = fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5;
    return sqrt(max(light, vec3(0))) + noise / 255;
}
#endif

uniform vec3 lightWay;
uniform vec3 lightColor;
uniform vec3 ambientAbove;
uniform vec3 ambientBelow;
uniform sampler2D shadowMap;
uniform mat4 toShadow;
uniform vec4 shadowInfo;     // size of a spot, bias, how dark, its width by its depth
uniform vec3 nearShadow;     // where in the whole map the fine one has its middle, and how many times finer it is
uniform vec3 skyColor;       // high above
uniform float skySun;        // how brightly the light shows in the fog

uniform vec4 _FogColor = vec4(0.6, 0.7, 0.8, 1);    // in squares
uniform vec4 _FogInfo = vec4(0, 0, 1, 2);           // up to which height it is thick, density, where it begins, where it is full
uniform vec4 _ShadowColor = vec4(0);                // what the light leaves where it does not reach, in squares

#if SHADOWS == 0

float lightAt(vec3 place, vec3 normal) { return 1.0; }

#else

float spot(ivec2 at, int x, float depth) { return step(depth, texelFetch(shadowMap, at + ivec2(x, 0), 0).r); }

#if SHADOWS == 1

// Four neighbours, blended by how near they are.
float shadowAt(vec2 place, float depth, vec2 slope)
{
    vec2 part = fract(place - 0.5);
    ivec2 at = ivec2(place - 0.5), next = at + ivec2(0, 1);
    depth -= dot(slope, part);
    return mix(mix(spot(at, 0, depth), spot(at, 1, depth + slope.x), part.x),
        mix(spot(next, 0, depth + slope.y), spot(next, 1, depth + slope.y + slope.x), part.x), part.y);
}

#else

float rowAt(ivec2 at, vec4 depths, float part)
{
    return mix(spot(at, 0, depths.x), spot(at, 3, depths.w), part) + spot(at, 1, depths.y) + spot(at, 2, depths.z);
}

// The mean of a square of three spots each way, wherever it begins.
float shadowAt(vec2 place, float depth, vec2 slope)
{
    vec2 part = fract(place - 0.5);
    ivec2 at = ivec2(place - 1.5);
    vec4 depths = depth - dot(slope, part + 1) + slope.x * vec4(0, 1, 2, 3);
    float outer = mix(rowAt(at, depths, part.x), rowAt(at + ivec2(0, 3), depths + slope.y * 3, part.x), part.y);
    return (outer + rowAt(at + ivec2(0, 1), depths + slope.y, part.x) + rowAt(at + ivec2(0, 2), depths + slope.y * 2, part.x)) / 9;
}

#endif

// How much of the light reaches a place: 1 is all of it.
float lightAt(vec3 place, vec3 normal)
{
    vec3 at = (vec4(place, 1) * toShadow).xyz;
    vec2 off = abs(at.xy - 0.5) * 2, nearOff = abs(at.xy - nearShadow.xy) * nearShadow.z * 2;
    float edge = max(off.x, off.y);
    if (edge >= 0.98 || at.z >= 1)
        return 1.0;
    bool isNear = max(nearOff.x, nearOff.y) < 0.97;
    float fine = isNear ? nearShadow.z : 1.0;
    // A little above the surface, or it would shade itself.
    vec3 up = (vec4(normal, 0) * toShadow).xyz;
    at += up * shadowInfo.y / fine;
    if (isNear)
        at.xy = (at.xy - nearShadow.xy) * fine + vec2(1.5, 0.5);
    at.xy /= shadowInfo.x;
    // How much deeper the surface lies one spot further: each spot is held against it where it is.
    vec2 slope = clamp(up.xy * shadowInfo.w / max(-up.z, 1e-6), -8, 8) * shadowInfo.w * shadowInfo.x / fine;
    float free = shadowAt(at.xy, at.z, slope);
    return mix(free, 1, max(1 - shadowInfo.z, smoothstep(0.85, 0.98, edge)));
}

#endif

// More light than a screen can show leaves a colour what it is, only paler. Cut off, skin in the sun would turn yellow.
vec3 eased(vec3 light)
{
    const float from = 0.7, room = 1.05 - from;
    float over = max(max(light.r, max(light.g, light.b)) - from, 0), kept = over * room / (over + room);
    return mix(light * (from + kept) / (from + over), vec3(from + kept), 0.3 * over / (over + 3));
}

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
