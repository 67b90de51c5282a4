#include "data/texts/TextTable.h"

#include <algorithm>
#include <cstring>

#include "foundation/Log.h"
#include "foundation/Text.h"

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
    for (std::size_t index = entry.first; index <= entry.last; ++index) {
      std::strcpy(bytes_ + index * capacity_, entry.text);
    }
  }
}

void SetTableText(std::string_view fieldName, std::string_view text, std::span<char> target, int sourceLine) {
  if (target.empty() || text == "##INHERIT##") return;
  const std::size_t room = target.size() - 1;
  if (text.size() > room) {
    const std::string log = logs::localization;
    WriteLog(log, std::string(fieldName) + " is too long", true);
    WriteLog(log, FormatString("\tLength %1% of %2% max", ToString(text.size()), ToString(room)), false);
    WriteLog(log, FormatString("\tLine: %1%", ToString(sourceLine)), false);
    WriteLog(log, ReadTextBytes(target.data(), target.size()), false);
  }
  CopyTextBytes(target.data(), target.size(), text);
}
