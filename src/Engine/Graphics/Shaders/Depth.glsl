// Only how far away things are from the light.
#include "Parts/Body"
#ifdef FRAGMENT
void main() { result = vec4(1); }
#endif
