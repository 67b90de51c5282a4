// The data files below "gamedata\", which replace texts and figures of the tables for a language or a mod.
#pragma once

#include <cstddef>
#include <functional>
#include <span>
#include <string>

class TextFields;
class XmlElement;
struct ModInfo;
struct STAR_DEF;

using ElementLoader = std::function<void(XmlElement&)>;

// Loads every variant of one file, each over the earlier ones: the game's, the language's, then those of the mods.
void LoadDataFile(const std::string& path, const ElementLoader& loader);

// Puts one element of a data file into its table; an element that nobody knows is ignored.
void LoadDataElement(XmlElement& element);

// Writes a mistake of a data file or a locale to "Logs/localization.txt", and behind it the element's file.
void ReportDataMistake(const XmlElement& element, const std::string& mistake);

// Every table that a data file can change goes back to what the program was built with.
void ResetDataTables();

void LoadNamedTextArray(XmlElement& element, TextFields& table);
void LoadXMLStarNamesData(std::span<STAR_DEF> stars);

namespace xml_dataLoading {

struct VariantLoadContext {
  ElementLoader loader;
  bool* anyLoaded;
};

struct NamedArrayContext {
  unsigned* counter;
  TextFields* table;
  const std::string* tableName;
};

void LoadFileVariant(const VariantLoadContext& context, const std::string& path, bool archived);
void LoadModFileVariants(const VariantLoadContext& context, const std::string& path, const ModInfo& mod);
void LoadNamedArrayElement(const NamedArrayContext& context, XmlElement& element);

}  // namespace xml_dataLoading
