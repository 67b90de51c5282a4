// The language: its folder of localised files, and where and how large it wants the parts of the screens. Screens ask
// with a key and the value they would use otherwise.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/Geometry.h"

class AutoReloadingXmlData;
class XmlElement;

// What a language sets for one key; the other fields are empty. Once set, a field keeps its place in memory.
struct LocaleItem {
  std::shared_ptr<FLOATRECT> rect;
  std::shared_ptr<Vector2> position;
  std::shared_ptr<float> scale, width, height, fontSize;
  bool missing = false;  // nobody knows the key
};

class LocaleManager {
 public:
  static LocaleManager& Instance();

  void SetLanguage(const std::string& language);  // once, at start
  void ReloadChanged();                           // each frame

  LocaleItem GetItem(const std::string& key) const;
  float GetScale(const std::string& key) const;  // 1 when the language sets none
  float GetWidth(const std::string& key, float fallback) const;
  float GetFontSize(const std::string& key, float fallback) const;
  const Vector2* GetPosition(const std::string& key, const Vector2* fallback) const;
  IntRect GetRect(const std::string& key, IntRect fallback) const;

  std::string GetLocalizedPath(const std::string& relative) const;
  bool IsLanguage(const std::string& name) const;

 private:
  void IndexDocument(AutoReloadingXmlData& document);
  void ReadItem(XmlElement& item);

  std::vector<std::shared_ptr<AutoReloadingXmlData>> documents;
  std::string language;      // lower case
  std::string localeFolder;  // as it was given: "lang\en"
  std::unordered_map<std::string, LocaleItem> items;
};
