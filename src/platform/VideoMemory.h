#pragma once

#include <new>

namespace platform {

// Thrown when the graphics device has no room for another picture.
struct OutOfVideoMemory : std::bad_alloc {
  const char* what() const noexcept override { return "Out of Video Memory"; }
};

}  // namespace platform
