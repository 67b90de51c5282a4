#include "data/files/ResourceArchive.h"

#include <algorithm>
#include <cstring>

#include "foundation/Files.h"
#include "foundation/Random.h"
#include "foundation/Time.h"

namespace {

// File: header text (32 characters and a zero), time of writing at 40, number of entries at 48; from 312 on the length
// of the entry block and the scrambled block. Entry: name field, size, data.
constexpr std::size_t headerSize = 312, timeOffset = 40, countOffset = 48;
constexpr std::size_t nameFieldSize = 256, entryHeaderSize = nameFieldSize + sizeof(u32);

template <typename T>
T ReadNumber(const char* bytes) {
  T value;
  std::memcpy(&value, bytes, sizeof value);
  return value;
}

template <typename T>
void AppendNumber(std::string& bytes, T value) {
  bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

std::string TextUntilZero(std::string_view bytes) {
  return std::string(bytes.substr(0, bytes.find('\0')));
}

}  // namespace

void MakeArchiveHeaderText(std::string& text) {
  constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
  text.resize(32);
  for (char& character : text) character = alphabet[RandomInt(0, int(alphabet.size()) - 1, looksTwister)];
}

std::string ScrambleData(std::string_view data, std::string_view headerText) {
  u32 state = 2166136261u;
  for (const char character : headerText) state = (state ^ u8(character)) * 16777619u;
  if (state == 0) state = 1;

  std::string result(data);
  for (char& byte : result) {
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    byte = char(u8(byte) ^ (state & 255));
  }
  return result;
}

std::string DescrambleData(std::string_view data, std::string_view headerText) {
  return ScrambleData(data, headerText);
}

bool ResourceArchive::ParseEntry(std::string_view& block, ArchiveEntry& entry) {
  if (block.size() < entryHeaderSize) return false;
  const std::size_t size = ReadNumber<u32>(block.data() + nameFieldSize);
  if (size > block.size() - entryHeaderSize) return false;
  entry.name = TextUntilZero(block.substr(0, nameFieldSize));
  const char* data = block.data() + entryHeaderSize;
  entry.data.assign(data, data + size);
  block.remove_prefix(entryHeaderSize + size);
  return true;
}

bool ResourceArchive::Load(const std::string& path) {
  entries_.clear();
  path_ = path;
  std::string bytes;
  if (!ReadWholeFile(path, bytes) || bytes.size() < headerSize + sizeof(u32)) return false;

  const std::size_t left = bytes.size() - headerSize - sizeof(u32);
  const std::size_t length = std::min<std::size_t>(ReadNumber<u32>(bytes.data() + headerSize), left);
  const std::string headerText = TextUntilZero(std::string_view(bytes).substr(0, headerSize));
  const std::string plain =
      DescrambleData(std::string_view(bytes).substr(headerSize + sizeof(u32), length), headerText);

  std::string_view block = plain;
  for (ArchiveEntry entry; ParseEntry(block, entry);) entries_[entry.name] = std::move(entry.data);
  return entries_.size() == ReadNumber<u32>(bytes.data() + countOffset);
}

bool ResourceArchive::Save(const std::string& path) const {
  std::string headerText;
  MakeArchiveHeaderText(headerText);

  std::string block;
  for (const auto& [name, data] : entries_) {
    block += name;
    block.append(nameFieldSize - name.size(), '\0');
    AppendNumber(block, u32(data.size()));
    block.append(data.begin(), data.end());
  }
  if (block.size() > UINT32_MAX) return false;

  std::string file = headerText;
  file.resize(timeOffset);
  AppendNumber<i64>(file, GetCalendarTime());
  file.resize(countOffset);
  AppendNumber(file, u32(entries_.size()));
  file.resize(headerSize);
  AppendNumber(file, u32(block.size()));
  file += ScrambleData(block, headerText);
  return ReplaceFile(path, file);
}

bool ResourceArchive::AddEntry(const std::string& name, std::vector<char>& data) {
  if (name.size() >= nameFieldSize || entries_.contains(name)) return false;
  entries_[name] = std::move(data);
  data.clear();
  return true;
}

const std::vector<char>* ResourceArchive::GetEntryData(const std::string& name) const {
  const auto entry = entries_.find(name);
  return entry == entries_.end() ? nullptr : &entry->second;
}

ResourceArchive::Cursor ResourceArchive::NextEntry(Cursor cursor) const {
  auto entry = entries_.begin();
  if (cursor.name) {
    entry = entries_.find(*cursor.name);
    if (entry != entries_.end()) ++entry;
  }
  if (entry == entries_.end()) return {};
  return {&entry->first, &entry->second};
}
