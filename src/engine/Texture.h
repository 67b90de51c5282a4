// How the engine and those above it hold a picture of the graphics device.
#pragma once

#include <memory>

#include "foundation/Geometry.h"

namespace platform {
class Texture;
}

using TexturePtr = std::shared_ptr<platform::Texture>;

// All its texels; empty for no texture.
IntRect GetTextureRect(const TexturePtr& texture);
