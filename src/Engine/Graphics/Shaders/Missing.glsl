// In place of a shader that does not exist: a colour that no artist would choose.
#include "Parts/Body"
#ifdef FRAGMENT
void main() { result = vec4(1, 0, 0.8, 1); }
#endif
