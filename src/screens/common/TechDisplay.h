// How a technology is shown: its name, the numeral of its level, its picture.
#pragma once

#include <string>

#include "data/codes/Technology.h"
#include "engine/Texture.h"

class CAsh;

std::string GetTechName(Technology technology);
// The level as it stands behind a technology's name; nothing outside the numerals.
std::string GetLevelNumeral(i32 level);

// Null for a field that nobody researches. Loaded on first use, until it is unloaded.
TexturePtr LoadTechPicture(CAsh& game, Technology technology);
void UnloadTechPicture(CAsh& game, Technology technology);  // nothing for none
