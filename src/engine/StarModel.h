// The looks of a star seen up close.
#pragma once

#include "data/codes/StarType.h"

class AnimationSet;
class TextureCake;

// A tint can only darken, so a star's white-hot middle is a picture of its own over the tinted ones.
constexpr const char* starCorePicture = "planet\\texture\\Special\\StarCore.tga";

void ColourStar(TextureCake& star, StarType type);  // an ordinary one
void InitAnomalyAnimation(AnimationSet& animation, StarType type);
