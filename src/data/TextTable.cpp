#include "data/TextTable.h"

#include <algorithm>
#include <cstring>

TextFields::TextFields(char* bytes, std::size_t count, std::size_t capacity, std::span<const DefaultText> defaults)
    : bytes_(bytes), count_(count), capacity_(capacity), defaults_(defaults) {}

const char* TextFields::operator[](std::size_t index) const {
  return index < count_ ? bytes_ + index * capacity_ : "";
}

std::span<char> TextFields::Field(std::size_t index) {
  if (index >= count_) return {};
  return {bytes_ + index * capacity_, capacity_};
}

void TextFields::Reset() {
  std::memset(bytes_, 0, count_ * capacity_);
  for (const DefaultText& entry : defaults_) {
    const std::size_t length = std::min(std::strlen(entry.text), capacity_ - 1);
    for (std::size_t index = entry.first; index <= entry.last && index < count_; ++index) {
      std::memcpy(bytes_ + index * capacity_, entry.text, length);
    }
  }
}
