// The same with an outline around it.
#pragma also TavolenMOK/Character/Hull
#include "Character"
uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineMultiplier = 1;
uniform float _OutlineWidth = 1;
