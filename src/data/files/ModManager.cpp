#include "data/files/ModManager.h"

#include <algorithm>
#include <set>

#include "data/files/LocaleManager.h"
#include "data/files/XmlDocument.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

// One name of a folder, not a way out of the folder "mods".
bool IsPlainFolderName(const std::string& name) {
  return IsSafeRelativePath(name) && name != "." && name.find_first_of("/\\") == std::string::npos;
}

std::string LowerPath(const std::string& path) {
  return ToLowerCopy(ToForwardSlashes(path));
}

std::string ModsXmlPath() {
  return CombinePath(GetUserDataFolder(), "mods.xml");
}

// Empty, with a report, when the mod says nothing readable about itself.
std::optional<XmlDocument> ReadModInfoXml(const ModInfo& mod) {
  XmlDocument document;
  try {
    document.Load(CombinePath(mod.folder, "modinfo.xml"), false);
  } catch (const std::exception& error) {
    WarnOfMod(FormatString("Failed to load Mod %1%: %2%", mod.modDir, error.what()));
    return std::nullopt;
  }
  return document;
}

}  // namespace

ModManager& ModManager::Instance() {
  static ModManager manager;
  return manager;
}

void ModManager::LoadModList() {
  mods.clear();
  active = true;
  ReadModsXml();
  AddNewFolders();
  SortAndSave();
}

void ModManager::ReadModsXml() {
  XmlDocument document;
  try {
    document.Load(ModsXmlPath(), false);
  } catch (const std::exception& error) {
    WriteLog(logs::modding, error.what(), true);
    // A new list takes its place; the player's choice and order may still be read out of the old one.
    if (FileExists(ModsXmlPath())) MoveFileOver(ModsXmlPath(), CombinePath(GetUserDataFolder(), "mods_damaged.xml"));
    return;
  }
  const XmlElement root = document.GetRootElement();
  active = GetBoolAttribute(root, "enabled").value_or(false);
  root.ForEachChild("Mod", [this](XmlElement& element) {
    const std::string modDir = GetStringAttribute(element, "modDir").value_or("");
    if (!IsPlainFolderName(modDir)) {
      WriteLog(logs::modding, "Invalid Mods.xml data - missing modDir", true);
      return;
    }
    const std::string name = ToLowerCopy(modDir);
    if (std::ranges::any_of(mods, [&](const ModInfo& mod) { return ToLowerCopy(mod.modDir) == name; })) return;
    ModInfo mod = LoadModInfo(modDir, GetBoolAttribute(element, "enabled").value_or(false));
    mod.order = u32(mods.size());
    mods.push_back(std::move(mod));
  });
}

void ModManager::AddNewFolders() {
  std::vector<std::string> folders;
  ListSubFolders(folders, "mods", false);
  for (const std::string& path : folders) {
    const std::string folder = LowerPath(path);
    if (std::ranges::any_of(mods, [&](const ModInfo& mod) { return mod.folder == folder; })) continue;
    if (FileExists(CombinePath(folder, "ignore.me"))) continue;
    ModInfo mod = LoadModInfo(quorvex_helpers::GetFileName(folder), false);
    mod.order = u32(mods.size());
    mods.push_back(std::move(mod));
  }
}

bool ModManager::SaveModsXml() {
  XmlDocument document("1.0");
  XmlElement root = XmlElement::CreateElement("Mods");
  document.SetRootElement(root);
  root.SetAttribute("enabled", BoolToString(active));
  for (const ModInfo& mod : mods) {
    XmlElement element = XmlElement::CreateElement("Mod");
    root.Append(element);
    element.SetAttribute("modDir", mod.modDir);
    element.SetAttribute("enabled", BoolToString(mod.enabled || mod.enabledWhenBack));
  }
  bool saved = false;
  document.Save(ModsXmlPath(), false, &saved);
  return saved;
}

bool ModManager::SortAndSave() {
  std::ranges::stable_sort(mods, {}, &ModInfo::order);
  return SaveModsXml();
}

void ModManager::ForEachEnabledMod(const ModVisit& visit) const {
  if (!active) return;
  for (auto mod = mods.rbegin(); mod != mods.rend(); ++mod) {
    if (mod->enabled) visit(*mod);
  }
}

void ModManager::ForEachEnabledModInOrder(const ModVisit& visit) const {
  if (!active) return;
  for (const ModInfo& mod : mods) {
    if (mod.enabled) visit(mod);
  }
}

void ModManager::ForEachAvailableMod(const ModVisit& visit) const {
  for (const ModInfo& mod : mods) {
    if (mod.available) visit(mod);
  }
}

std::string ModManager::ResolvePath(const std::string& path, bool localized) const {
  std::string found = path;
  FindFile(path, &found, localized);
  return found;
}

bool ModManager::FindFile(const std::string& path, std::string* out, bool localized) const {
  for (const ModInfo& mod : mods) {
    std::string found;
    if (mod.enabled && FindFileInMod(mod, path, localized, found)) {
      if (out) *out = found;
      return true;
    }
  }
  return false;
}

bool ModManager::FindFileInMod(const ModInfo& mod, const std::string& path, bool localized, std::string& out) const {
  if (!active) return false;
  std::vector<std::string> candidates = {path};
  if (localized) {
    const LocaleManager& locale = LocaleManager::Instance();
    const std::string languageFolder = locale.GetLocalizedPath("");
    if (path.find(languageFolder) != std::string::npos) {
      std::string plain = ReplaceCopy(path, languageFolder, "");
      if (plain.starts_with('/')) plain.erase(0, 1);
      candidates = {path, plain};
    } else {
      candidates = {locale.GetLocalizedPath(path), path};
    }
  }
  for (const std::string& candidate : candidates) {
    const std::string modPath = MakeModPath(mod, candidate);
    if (!mod.files.contains(modPath)) continue;
    out = modPath;
    return true;
  }
  out = path;
  return false;
}

std::string ModManager::GetUnmoddedPath(const std::string& path) const {
  const std::string lower = LowerPath(path);
  if (!active) return lower;
  for (const ModInfo& mod : mods) {
    if (mod.enabled && lower.starts_with(mod.folder + "/")) return lower.substr(mod.folder.size() + 1);
  }
  return lower;
}

std::optional<ModInfo> ModManager::GetModInfo(unsigned index) const {
  return index < mods.size() ? std::optional(mods[index]) : std::nullopt;
}

void WarnOfMod(const std::string& text) {
  WriteLog(logs::modding, text, true);
  if (ModManager::Instance().showWarning) ModManager::Instance().showWarning(text, "Failed to load mod");
}

std::string GetModdedPath(const std::string& path, bool localized) {
  return ModManager::Instance().ResolvePath(path, localized);
}

std::string GetUnmoddedPath(const std::string& path) {
  return ModManager::Instance().GetUnmoddedPath(path);
}

bool IsModFile(const std::string& path) {
  return GetUnmoddedPath(path) != LowerPath(path);
}

std::optional<ModInfo> GetModInfo(unsigned index) {
  return ModManager::Instance().GetModInfo(index);
}

ModInfo LoadModInfo(const std::string& modDir, bool enabled) {
  ModInfo mod;
  mod.modDir = modDir;
  mod.folder = LowerPath(CombinePath("mods", modDir));
  mod.enabledWhenBack = enabled;
  if (!FileExists(mod.folder)) return mod;

  const std::optional<XmlDocument> document = ReadModInfoXml(mod);
  if (!document) return mod;
  const XmlElement root = document->GetRootElement();
  mod.name = root.GetChild("Name").GetText();
  mod.description = root.GetChild("Description").GetText();
  mod.author = root.GetChild("Author").GetText();
  mod.website = root.GetChild("Website").GetText();
  mod.modVersion = root.GetChild("ModVersion").GetText();
  mod.gameVersion = root.GetChild("GameVersion").GetText();
  mod.available = GetBoolAttribute(root, "available").value_or(true);
  mod.enabled = mod.available && enabled;
  mod.enabledWhenBack = enabled && !mod.available;

  std::vector<std::string> files;
  ListFilesRecursive(files, mod.folder, "*", true);
  for (const std::string& file : files) mod.files.insert(LowerPath(file));
  mod.files.erase(MakeModPath(mod, "modinfo.xml"));
  mod.files.erase(MakeModPath(mod, "readme.txt"));
  return mod;
}

std::string MakeModPath(const ModInfo& mod, const std::string& path) {
  return LowerPath(CombinePath(mod.folder, path));
}
