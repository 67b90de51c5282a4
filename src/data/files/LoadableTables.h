// Which tables a data file can change, and how the attributes of its elements map to their fields.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/RecordTable.h"
#include "foundation/Ids.h"

class TextFields;

// A text of each row. Without an attribute of its own it is the element's "text", "name" or content.
struct TextColumn {
  std::string attribute;
  char* first;
  std::size_t stride, capacity;
};

struct NumberColumn {
  std::string attribute;
  char* first;
  std::size_t stride, size;  // 1 or 4 bytes
  bool isSigned;
};

struct LoadableTable {
  std::string tag;
  std::size_t rows;
  std::size_t firstRow = 0;  // 1 where record 0 means none
  std::vector<TextColumn> texts = {};
  std::vector<NumberColumn> numbers = {};
  TextFields* named = nullptr;  // set: only the children "name" count
};

// Null for a tag that nobody knows. The first call must come before anything has changed a table.
const LoadableTable* FindLoadableTable(const std::string& tag);

void ForEachLoadableTable(const std::function<void(const LoadableTable&)>& visit);

// Every table as the program was built.
void RestoreLoadableTables();

// The number behind a keyword such as "__beam".
std::optional<i32> FindDataKeyword(const std::string& keyword);
