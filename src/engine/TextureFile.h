#pragma once

#include <string>

#include "engine/Texture.h"

// Null when the picture can't be had; the log says why. When memory has run out the player is told, and the game goes
// on so that he can save it.
TexturePtr ReadTextureFile(const std::string& path);
