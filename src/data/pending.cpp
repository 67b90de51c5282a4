// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "data/AttributePointManager.h"
#include "data/DataFiles.h"
#include "data/LocaleManager.h"
#include "data/ModManager.h"
#include "data/RaceTemplates.h"
#include "data/VideoPaths.h"
#include "data/XmlDocument.h"

void CAsh::LoadXMLData() {}
void LoadXMLStarNamesData() {}
XmlElement XmlElement::GetChild(const std::string&) const {
  return {};
}
std::string XmlElement::GetName() const {
  return {};
}
std::string XmlElement::GetText() const {
  return {};
}
void XmlElement::ForEachChild(const std::string&, const Visit&) const {}
XmlElement XmlElement::FindChild(const std::string&, const Predicate&, bool) const {
  return {};
}
XmlElement XmlElement::FindAncestor(const Predicate&) const {
  return {};
}
void XmlElement::CopyChildren(XmlElement, XmlElement, const std::string&) {}
std::optional<std::string> GetStringAttribute(XmlElement, const std::string&) {
  return {};
}
std::optional<bool> GetBoolAttribute(XmlElement, const std::string&) {
  return {};
}
std::optional<int> GetIntAttribute(XmlElement, const std::string&) {
  return {};
}
XmlDocument::XmlDocument(const std::string&, const std::string&, const std::string&) {}
void XmlDocument::Load(const std::string&, bool) {}
void XmlDocument::Parse(const std::vector<char>&) {}
XmlElement XmlDocument::GetRootElement() const {
  return {};
}
ModManager& ModManager::Instance() {
  static ModManager manager;
  return manager;
}
void ModManager::LoadModList() {}
void ModManager::ForEachEnabledMod(const ModVisit&) const {}
void ModManager::ForEachEnabledModInOrder(const ModVisit&) const {}
std::string GetModdedPath(const std::string& path, bool) {
  return path;
}
std::string GetUnmoddedPath(const std::string& path) {
  return path;
}
LocaleManager& LocaleManager::Instance() {
  static LocaleManager manager;
  return manager;
}
void LocaleManager::SetLanguage(const std::string&) {}
void LocaleManager::ReloadChanged() {}
LocaleItem LocaleManager::GetItem(const std::string&) const {
  return {};
}
float LocaleManager::GetScale(const std::string&) const {
  return 1;
}
float LocaleManager::GetWidth(const std::string&, float fallback) const {
  return fallback;
}
float LocaleManager::GetFontSize(const std::string&, float fallback) const {
  return fallback;
}
const Vector2* LocaleManager::GetPosition(const std::string&, const Vector2* fallback) const {
  return fallback;
}
IntRect LocaleManager::GetRect(const std::string&, IntRect fallback) const {
  return fallback;
}
std::string LocaleManager::GetLocalizedPath(const std::string& relative) const {
  return relative;
}
bool LocaleManager::IsLanguage(const std::string&) const {
  return false;
}
RaceTemplateStore& GetRaceTemplates() {
  static RaceTemplateStore store;
  return store;
}
void LoadAllRaceTemplates(RaceTemplateStore&) {}
std::string quorvex_helpers::GetRaceFolder(int) {
  return {};
}
std::string quorvex_helpers::GetVideoPath(const std::string& fileName, bool, const std::string&) {
  return fileName;
}
