// Saved values: little-endian, without padding. A read that fails leaves its target unchanged, puts the stream into its
// fail state and returns false. Readers of counted lists stop at the first failed read and never reserve by a count
// that comes from the file.
#pragma once

#include <bit>
#include <concepts>
#include <cstddef>
#include <iosfwd>
#include <string>
#include <string_view>
#include <type_traits>

#include "foundation/Ids.h"

static_assert(std::endian::native == std::endian::little, "Values are written as they lie in memory.");

void WriteBytes(std::ostream& out, const void* bytes, std::size_t count);
bool ReadBytes(std::istream& in, void* bytes, std::size_t count);

template <class T>
requires std::is_arithmetic_v<T> || std::is_enum_v<T>
void WriteValue(std::ostream& out, T value) {
  if constexpr (std::same_as<T, bool>) {
    WriteValue<u8>(out, value ? 1 : 0);
  } else {
    WriteBytes(out, &value, sizeof value);
  }
}

template <class T>
requires std::is_arithmetic_v<T> || std::is_enum_v<T>
bool ReadValue(std::istream& in, T& value) {
  if constexpr (std::same_as<T, bool>) {
    u8 byte = 0;
    if (!ReadBytes(in, &byte, 1)) return false;
    value = byte != 0;
    return true;
  } else {
    T read;
    if (!ReadBytes(in, &read, sizeof read)) return false;
    value = read;
    return true;
  }
}

// A u32 byte count, then the bytes.
void WriteString(std::ostream& out, std::string_view text);
bool ReadString(std::istream& in, std::string& text);

// How many bytes can still be read; 0 for a stream in its fail state.
u64 BytesLeft(std::istream& in);
