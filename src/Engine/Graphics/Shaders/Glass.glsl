// A plain body that lets through what is behind.
#pragma blend alpha
#pragma depth off
#include "Shape"
