#include "data/files/DataFiles.h"

#include <tinyxml.h>

#include <algorithm>
#include <charconv>
#include <cstring>
#include <limits>

#include "app/CAsh.h"
#include "data/files/LoadableTables.h"
#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "data/files/XmlDocument.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

// One loader understands every table in every file; the split is for people who look for something.
const char* const dataFiles[] = {
    "misc_text.xml",  "tech_def.xml",    "ship_design_stats.xml", "ship_design.xml", "ship_design_names.xml",
    "sector_def.xml", "planet_text.xml", "galaxy_text.xml",       "race_text.xml",   "diplomacy.xml",
    "events.xml",     "help_def.xml"};

void NameFile(const XmlElement& element) {
  WriteLog(logs::localization, FormatString("\tFile: %1%", ToForwardSlashes(element.GetFile())), false);
}

void ReportSurplus(const XmlElement& element, const std::string& table, std::size_t index, std::size_t size) {
  ReportDataMistake(element, FormatString("Failed to load %1%[%2%] - the structure only has %3% elements", table,
                                          ToString(index), ToString(size)));
}

void StoreText(const XmlElement& element, const std::string& field, const std::string& text, std::span<char> target,
               int sourceLine = 0) {
  SetTableText(field, text, target, sourceLine);
  if (!target.empty() && text.size() >= target.size() && text != "##INHERIT##") NameFile(element);  // it was too long
}

// The whole text must be a number that fits.
template <typename T>
std::optional<T> ParseWhole(const std::string& text) {
  const std::string trimmed = TrimmedString(text);
  T value = 0;
  const auto [end, error] = std::from_chars(trimmed.data(), trimmed.data() + trimmed.size(), value);
  if (error != std::errc() || trimmed.empty() || end != trimmed.data() + trimmed.size()) return std::nullopt;
  return value;
}

template <typename T>
bool StoreNumber(char* field, const std::string& text) {
  std::optional<T> value = ParseWhole<T>(text);
  if (const std::optional<i32> keyword = FindDataKeyword(text)) value = static_cast<T>(*keyword);
  if (value) std::memcpy(field, &*value, sizeof(T));
  return value.has_value();
}

void LoadNumber(const NumberColumn& column, const LoadableTable& table, std::size_t row, const XmlElement& element) {
  const std::optional<std::string> text = GetStringAttribute(element, column.attribute);
  if (!text) return;
  char* field = column.first + row * column.stride;
  const bool stored = column.size == 1  ? StoreNumber<u8>(field, *text)
                      : column.isSigned ? StoreNumber<i32>(field, *text)
                                        : StoreNumber<u32>(field, *text);
  if (!stored)
    ReportDataMistake(
        element, FormatString("%1%[%2%].%3% is no number: %4%", table.tag, ToString(row), column.attribute, *text));
}

void LoadText(const TextColumn& column, const LoadableTable& table, std::size_t row, const XmlElement& element) {
  std::optional<std::string> text;
  if (!column.attribute.empty()) {
    text = GetStringAttribute(element, column.attribute);
    if (!text) return;
  }
  if (!text) text = GetStringAttribute(element, "text");
  if (!text) text = GetStringAttribute(element, "name");
  if (!text) text = element.GetText();
  const std::string field = column.attribute.empty() ? "name" : column.attribute;
  StoreText(element, table.tag + "[dataPtr]." + field, *text, {column.first + row * column.stride, column.capacity});
}

// A misspelt one does no harm, but nothing comes of it.
void ReportUnknownAttributes(const XmlElement& element, const LoadableTable& table, std::size_t row) {
  const auto isRead = [&](const std::string& name) {
    return std::ranges::any_of(table.numbers, [&](const NumberColumn& column) { return column.attribute == name; }) ||
           std::ranges::any_of(table.texts, [&](const TextColumn& column) {
             return column.attribute == name || (column.attribute.empty() && (name == "text" || name == "name"));
           });
  };
  for (const TiXmlAttribute* next = element.Get()->FirstAttribute(); next; next = next->Next()) {
    if (!isRead(next->NameTStr()))
      ReportDataMistake(
          element, FormatString("Unknown attribute '%1%' in %2%[%3%]", next->NameTStr(), table.tag, ToString(row)));
  }
}

// The k-th child fills the k-th row, whatever its tag.
void LoadRows(const XmlElement& element, const LoadableTable& table) {
  std::size_t row = table.firstRow;
  element.ForEachChild("", [&](XmlElement& child) {
    if (row < table.rows) {
      for (const TextColumn& column : table.texts) LoadText(column, table, row, child);
      for (const NumberColumn& column : table.numbers) LoadNumber(column, table, row, child);
      ReportUnknownAttributes(child, table, row);
    } else {
      ReportSurplus(child, table.tag, row - table.firstRow, table.rows - table.firstRow);
    }
    ++row;
  });
}

void LoadTable(XmlElement& element, const std::string& tag) {
  const LoadableTable* table = FindLoadableTable(tag);
  if (!table) {
    ReportDataMistake(element, FormatString("Unknown table '%1%'", tag));
  } else if (table->named) {
    LoadNamedTextArray(element, *table->named);
  } else {
    LoadRows(element, *table);
  }
}

// The four groups of hover texts of the opponents' page, each with its own entries.
void LoadOpponentTexts(XmlElement& element) {
  std::size_t field = 0;
  element.ForEachChild("", [&](XmlElement& child) {
    LoadTable(child, "selectOppHover/" + ToString(field));
    ++field;
  });
}

// Any child may name the points that a race costs.
void LoadTotalPoints(XmlElement& element) {
  const LoadableTable* table = FindLoadableTable("raceTemplates");
  element.ForEachChild("", [&](XmlElement& child) { LoadNumber(table->numbers[0], *table, 0, child); });
}

// Lines count over all "dialog" elements; a dialog that begins with "active" also says how many of its lines count.
void LoadDialogueLines(XmlElement& element, TextFields& lines, const RecordTable<u8>& counts) {
  const std::string tag = element.GetName();
  std::size_t line = 1, count = 0;
  const auto loadLine = [&](XmlElement& text) {
    const bool isPlain = !text.GetText().empty() && !text.FindChild("", {}, false);
    if (line >= lines.Size()) {
      ReportSurplus(text, tag, line, lines.Size());
    } else if (isPlain) {
      StoreText(text, tag + "[dataPtr].name", text.GetText(), lines.Field(line));
    }
    ++line;
  };
  element.ForEachChild("dialog", [&](XmlElement& dialog) {
    const XmlElement active = dialog.FindChild("", {}, false);
    if (active.GetName() == "active") {
      const int value = StringToInt(active.GetFirstAttribute());
      if (count < counts.size()) {
        counts[count] = u8(std::clamp(value, 0, 5));
      } else {
        ReportSurplus(dialog, tag, count, counts.size());
      }
      ++count;
    }
    dialog.ForEachChild("text", loadLine);
  });
}

bool IsContainer(const std::string& tag) {
  return tag == "events" || tag == "deals" || tag == "buildings" || tag == "buildingsInfo";
}

}  // namespace

void ReportDataMistake(const XmlElement& element, const std::string& mistake) {
  WriteLog(logs::localization, mistake, true);
  NameFile(element);
}

void CAsh::LoadXMLData() {
  ResetDataTables();
  for (const char* file : dataFiles) LoadDataFile(CombinePath("gamedata", file), LoadDataElement);
  WriteLog(logs::system, "LoadXMLData complete", true);
}

void ResetDataTables() {
  RestoreLoadableTables();
}

void LoadDataElement(XmlElement& element) {
  const std::string tag = element.GetName();
  if (IsContainer(tag)) {
    element.ForEachChild("", LoadDataElement);
  } else if (tag == "buildingsBenefitInfo") {
    element.ForEachChild("", [&](XmlElement& child) { LoadTable(child, tag + "/" + child.GetName()); });
  } else if (tag == "selectOppHover") {
    LoadOpponentTexts(element);
  } else if (tag == "raceTemplates") {
    LoadTotalPoints(element);
  } else if (tag == "proposals") {
    LoadDialogueLines(element, proposals, proposalCounts);
  } else if (tag == "responses") {
    LoadDialogueLines(element, responses, responseCounts);
  } else if (tag != "Screens") {  // the help overlay's, which it reads itself
    LoadTable(element, tag);
  }
}

void LoadDataFile(const std::string& path, const ElementLoader& loader) {
  bool anyLoaded = false;
  const xml_dataLoading::VariantLoadContext context = {loader, &anyLoaded};
  const std::string localized = LocaleManager::Instance().GetLocalizedPath(path);
  for (const std::string& variant : {path, localized}) {
    xml_dataLoading::LoadFileVariant(context, variant, false);
    xml_dataLoading::LoadFileVariant(context, variant, true);
  }
  ModManager::Instance().ForEachEnabledMod(
      [&](const ModInfo& mod) { xml_dataLoading::LoadModFileVariants(context, path, mod); });
  if (!anyLoaded) WriteLog(logs::files, FormatString("No variants of %1% have loaded", path), true);
}

void LoadNamedTextArray(XmlElement& element, TextFields& table) {
  unsigned counter = 0;
  const std::string name = element.GetName();
  const xml_dataLoading::NamedArrayContext context = {&counter, &table, &name};
  element.ForEachChild("name", [&](XmlElement& child) { xml_dataLoading::LoadNamedArrayElement(context, child); });
}

void LoadXMLStarNamesData(std::span<STAR_DEF> stars) {
  LoadDataFile("gamedata\\star_names.xml", [stars](XmlElement& element) {
    if (element.GetName() != "starNames") return;
    std::size_t star = 0;
    element.ForEachChild("name", [&](XmlElement& name) {
      if (star < stars.size()) StoreText(name, "starNames[dataPtr].name", name.GetText(), stars[star].name);
      ++star;
    });
  });
  WriteLog(logs::system, "LoadXMLStarNamesData complete", true);
}

void xml_dataLoading::LoadFileVariant(const VariantLoadContext& context, const std::string& path, bool archived) {
  const std::string fileName = MakeXmlFileName(path, archived);
  if (!FileExists(fileName)) return;
  try {
    XmlDocument document("1.0");
    document.Load(fileName, archived);
    document.GetRootElement().ForEachChild("", context.loader);
    *context.anyLoaded = true;
  } catch (const std::exception& error) {
    WriteLog(logs::files, FormatString("Failed to load file %1%: %2%", fileName, error.what()), true);
  }
}

void xml_dataLoading::LoadModFileVariants(const VariantLoadContext& context, const std::string& path,
                                          const ModInfo& mod) {
  LoadFileVariant(context, CombinePath(mod.folder, path), false);
  LoadFileVariant(context, CombinePath(mod.folder, LocaleManager::Instance().GetLocalizedPath(path)), false);
}

void xml_dataLoading::LoadNamedArrayElement(const NamedArrayContext& context, XmlElement& element) {
  const unsigned index = (*context.counter)++;
  if (index < context.table->Size()) {
    StoreText(element, "_arr[idx].name", element.GetText(), context.table->Field(index), 55);
  } else {
    ReportSurplus(element, *context.tableName, index, context.table->Size());
  }
}
