// Ground, walls, trees: what a stage is made of.
#include "Shape"
