#include "data/files/LocaleManager.h"

#include <tinyxml.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "data/files/AutoReloadingXmlData.h"
#include "data/files/DataFiles.h"
#include "data/files/ModManager.h"
#include "foundation/Files.h"
#include "foundation/Text.h"

namespace {

// A number, or several with commas between them; "build" may stand before those of a rectangle.
bool HoldsNumbers(std::string text) {
  if (const std::size_t keyword = text.find("build"); keyword != std::string::npos) text.erase(keyword, 5);
  return std::ranges::all_of(Split(text, ','),
                             [](const std::string& piece) { return IsNumeric(TrimmedString(piece)); });
}

// Overwrites the value in place: screens may hold a pointer to it.
template <typename T, typename Parse>
void ReadField(const XmlElement& item, const char* name, std::shared_ptr<T>& field, Parse parse) {
  const XmlElement element = item.GetChild(name);
  if (!element) return;
  if (!HoldsNumbers(element.GetText())) {
    const std::string key = GetStringAttribute(item, "key").value_or("");
    ReportDataMistake(element, FormatString("%1%.%2% is no number: %3%", key, name, element.GetText()));
  }
  if (!field) field = std::make_shared<T>();
  *field = parse(element.GetText());
}

int CutToInt(float value) {
  if (std::isnan(value)) return 0;
  return int(std::clamp<double>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

}  // namespace

LocaleManager& LocaleManager::Instance() {
  static LocaleManager manager;
  return manager;
}

void LocaleManager::SetLanguage(const std::string& name) {
  language = ToLowerCopy(name);
  localeFolder = CombinePath("lang", name);
  documents.clear();

  const std::string file = CombinePath(localeFolder, "locale.xml");
  const auto add = [this](const std::string& path) {
    documents.push_back(std::make_shared<AutoReloadingXmlData>(path, false));
  };
  add(file);
  ModManager::Instance().ForEachEnabledMod([&](const ModInfo& mod) {
    for (const std::string& path : {CombinePath(mod.folder, "locale.xml"), CombinePath(mod.folder, file)}) {
      if (FileExists(path)) add(path);
    }
  });
  for (const auto& document : documents) IndexDocument(*document);
}

void LocaleManager::ReloadChanged() {
  for (const auto& changed : documents) {
    if (!changed->IsOutdated()) continue;
    changed->Reload();
    for (const auto& document : documents) IndexDocument(*document);
    return;
  }
}

void LocaleManager::IndexDocument(AutoReloadingXmlData& data) {
  const XmlDocument document = data.Document();
  XmlElement root = document.GetRootElement();
  while (root && root.GetName() != "Locale") root = root.Get()->NextSiblingElement();
  root.ForEachChild("Item", [this](XmlElement& item) { ReadItem(item); });
}

void LocaleManager::ReadItem(XmlElement& element) {
  const std::string key = GetStringAttribute(element, "key").value_or("");
  if (key.empty()) return;
  LocaleItem& item = items[key];
  ReadField(element, "Position", item.position, ParseFloatPair);
  ReadField(element, "Rect", item.rect, ParseRectText);
  ReadField(element, "Scale", item.scale, StringToFloat);
  ReadField(element, "Width", item.width, StringToFloat);
  ReadField(element, "Height", item.height, StringToFloat);
  ReadField(element, "FontSize", item.fontSize, StringToFloat);
}

LocaleItem LocaleManager::GetItem(const std::string& key) const {
  const auto item = items.find(key);
  if (item != items.end()) return item->second;
  LocaleItem none;
  none.missing = true;
  return none;
}

float LocaleManager::GetScale(const std::string& key) const {
  const LocaleItem item = GetItem(key);
  return item.scale ? *item.scale : 1.0f;
}

float LocaleManager::GetWidth(const std::string& key, float fallback) const {
  const LocaleItem item = GetItem(key);
  return item.width ? *item.width : fallback;
}

float LocaleManager::GetFontSize(const std::string& key, float fallback) const {
  const LocaleItem item = GetItem(key);
  return item.fontSize ? *item.fontSize : fallback;
}

const Vector2* LocaleManager::GetPosition(const std::string& key, const Vector2* fallback) const {
  const LocaleItem item = GetItem(key);
  return item.position ? item.position.get() : fallback;
}

IntRect LocaleManager::GetRect(const std::string& key, IntRect fallback) const {
  const LocaleItem item = GetItem(key);
  if (!item.rect) return fallback;
  return {CutToInt(item.rect->left), CutToInt(item.rect->top), CutToInt(item.rect->right), CutToInt(item.rect->bottom)};
}

std::string LocaleManager::GetLocalizedPath(const std::string& relative) const {
  return CombinePath(localeFolder, relative);
}

bool LocaleManager::IsLanguage(const std::string& name) const {
  return ToLowerCopy(name) == language;
}
