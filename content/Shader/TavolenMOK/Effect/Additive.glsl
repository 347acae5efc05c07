// Adds light to what is behind.
#pragma blend add
#include "Parts/Effect"
#ifdef FRAGMENT
void main() { result = effectAt(); }
#endif
