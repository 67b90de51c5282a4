// How the engine and those above it hold a picture of the graphics device.
#pragma once

#include <memory>

namespace platform {
class Texture;
}

using TexturePtr = std::shared_ptr<platform::Texture>;
