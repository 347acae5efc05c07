// Covers what is behind by its alpha.
#pragma blend alpha
#include "Parts/Effect"
#ifdef FRAGMENT
void main() { result = effectAt(); }
#endif
