#pragma once

#include <cstdio>
#include <string_view>

namespace platform {

// For reading. Null when that fails, and for a pipe or a device, which might never end. Resolves the path.
FILE* OpenFile(std::string_view path);

}  // namespace platform
