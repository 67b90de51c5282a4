// A ".har" file: any number of named entries in one file, scrambled against a casual look. A document that is saved
// archived is the single entry with the empty name.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Ids.h"

struct ArchiveEntry {
  std::string name;
  std::vector<char> data;
};

class ResourceArchive {
 public:
  struct Cursor {
    const std::string* name = nullptr;
    const std::vector<char>* data = nullptr;
  };

  // Takes what is sound of the file; nothing when it is missing or no archive. False when something is lost.
  bool Load(const std::string& path);

  // False when the file could not be written; the old one then stays whole.
  bool Save(const std::string& path) const;

  // Takes over the data. False, and nothing changes, when the name is taken or longer than 255 bytes.
  bool AddEntry(const std::string& name, std::vector<char>& data);

  const std::vector<char>* GetEntryData(const std::string& name) const;  // null when there is none

  // In the order of the names: begin with an empty cursor, hand each result back; an empty one ends the walk.
  Cursor NextEntry(Cursor cursor) const;

  const std::string& GetPath() const { return path_; }  // of the last load

 private:
  static bool ParseEntry(std::string_view& block, ArchiveEntry& entry);

  std::map<std::string, std::vector<char>> entries_;
  std::string path_;
};

// 32 characters that key the scramble of one file.
void MakeArchiveHeaderText(std::string& text);

// The same function both ways; the length stays.
std::string ScrambleData(std::string_view data, std::string_view headerText);
std::string DescrambleData(std::string_view data, std::string_view headerText);
