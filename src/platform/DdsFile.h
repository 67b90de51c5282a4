#pragma once

#include <string_view>

#include "platform/Image.h"

// DDS pictures: plain 24 and 32 bits, and the compressed forms DXT1, DXT3 and DXT5. Only the largest level is read.
namespace platform {

bool IsDds(std::string_view bytes);
bool ReadDdsSize(std::string_view bytes, int& width, int& height);
Image ReadDds(std::string_view bytes);  // empty when it is damaged or has another form

}  // namespace platform
