// Heroes, monsters and followers.
#include "Character"
