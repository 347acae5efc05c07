#include "Parts/Picture"
#ifdef FRAGMENT
void main() { result = texture(_MainTex, at); }
#endif
