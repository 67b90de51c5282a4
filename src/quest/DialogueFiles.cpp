#include "quest/DialogueFiles.h"

#include <tinyxml.h>

#include <stdexcept>

#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "data/files/ResourceArchive.h"
#include "data/files/XmlDocument.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "quest/QuestFile.h"

namespace {

const std::string looseFolder = "gamedata/Quests/Dialogue/";

void ReadItems(XmlElement root, const std::string& path, DialogueFiles::Items& items) {
  root.ForEachChild("", [&](XmlElement& element) {
    const std::optional<std::string> id = GetStringAttribute(element, "id");
    if (element.GetName() != "Item") {
      throw std::runtime_error(
          FormatString("Error dialogue file '%1%' - '%2%' node unexpected", path, element.GetName()));
    }
    if (!id)
      throw std::runtime_error(FormatString("Error dialogue file '%1%' - 'Item' lacks its attribute 'id'", path));
    items[*id] = {element.GetChild("Title").GetText(), element.GetChild("Image").GetText(),
                  element.GetChild("Text").GetText()};
  });
}

void ReadLooseFile(const std::string& path, DialogueFiles::Items& items) {
  XmlDocument document;
  document.Load(path, false);
  ReadItems(document.GetRootElement(), path, items);
}

// Names in archives mix letter case and separators like paths do.
const std::vector<char>* FindArchiveEntry(const ResourceArchive& archive, const std::string& name) {
  const std::string wanted = ToLowerCopy(ToForwardSlashes(name));
  for (ResourceArchive::Cursor entry = archive.NextEntry({}); entry.name; entry = archive.NextEntry(entry)) {
    if (ToLowerCopy(ToForwardSlashes(*entry.name)) == wanted) return entry.data;
  }
  return nullptr;
}

void ReadArchiveEntry(const ResourceArchive& archive, const std::string& file, DialogueFiles::Items& items) {
  const std::vector<char>* data = FindArchiveEntry(archive, "Dialogue/" + file);
  if (!data) {
    WriteLog(logs::quests,
             FormatString("Quest dialogue file '%1%' could not be found in archive '%2%'. This is expected for mods.",
                          file, archive.GetPath()),
             true);
    return;
  }
  TiXmlDocument document;
  if (ParseXmlText(document, *data) != 0) {
    throw std::runtime_error(
        FormatString("Failed to parse Quest dialogue file '%1%' in archive '%2%'.", file, archive.GetPath()));
  }
  ReadItems(document.RootElement(), file, items);
}

}  // namespace

const DialogueTexts* DialogueFiles::Find(const std::string& file, const std::string& id) {
  auto known = files_.find(file);
  if (known == files_.end()) known = files_.emplace(file, Read(file)).first;
  const auto item = known->second.find(id);
  return item == known->second.end() ? nullptr : &item->second;
}

DialogueFiles::Items DialogueFiles::Read(const std::string& file) const {
  // The name comes from a mod's file and must not lead out of its folder.
  if (!IsSafeRelativePath(file)) throw std::runtime_error(FormatString("Refused dialogue file '%1%'", file));
  Items items;
  if (archive_) {
    ReadArchiveEntry(*archive_, file, items);
  } else if (FileExists(looseFolder + file)) {
    ReadLooseFile(looseFolder + file, items);
  }
  const ModManager& mods = ModManager::Instance();
  mods.ForEachEnabledMod([&](const ModInfo& mod) {
    const std::string localized = LocaleManager::Instance().GetLocalizedPath(looseFolder + file);
    for (const std::string& path : {looseFolder + file, localized}) {
      std::string found;
      if (mods.FindFileInMod(mod, path, false, found)) ReadLooseFile(found, items);
    }
  });
  return items;
}
