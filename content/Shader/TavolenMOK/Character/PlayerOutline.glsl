// The player's own hero, who is seen through whatever stands before him.
#include "Character"
#pragma queue 2900
#pragma hidden TavolenMOK/Character/Hidden
uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineMultiplier = 1;
uniform float _OutlineWidth = 1;
