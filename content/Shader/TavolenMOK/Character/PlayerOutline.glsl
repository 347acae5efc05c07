// The outline that marks the player's own hero.
#include "TavolenMOK/Character/BodyOutline"
