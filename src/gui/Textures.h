// Textures by name, through the toolkit's context.
#pragma once

#include <string>

#include "foundation/Geometry.h"

// Surface number; -1 while there is no texture manager.
int FindTexture(const std::string& name);

// The whole picture; empty when it can't be had.
IntRect GetWholeTexture(const std::string& name);

// The language's own picture of that name, or the common one.
int FindLocalizedTexture(const std::string& name);
