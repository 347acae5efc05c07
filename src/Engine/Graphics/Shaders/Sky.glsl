// What is seen where nothing stands: the colour of the fog, and the background's high above.
#include "Parts/Sky"

#ifdef FRAGMENT
void main() { result = vec4(seen(backdrop(normalize(way)) * _LightMapInfo.z), 1); }
#endif
