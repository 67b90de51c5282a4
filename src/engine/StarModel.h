// The looks of a star seen up close.
#pragma once

#include "data/codes/StarType.h"

class AnimationSet;
class TextureCake;

void ColourStar(TextureCake& star, StarType type);  // an ordinary one
void InitAnomalyAnimation(AnimationSet& animation, StarType type);
