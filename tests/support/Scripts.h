// Small quest scripts for tests. They take the way of the game's own: through an archive into the quest manager.
#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "app/CAsh.h"
#include "data/files/ResourceArchive.h"
#include "foundation/Files.h"
#include "foundation/Text.h"
#include "quest/QuestManager.h"

// "SetGlobal key='a' value='1'; CloseModal" as elements of a quest file.
inline std::string Actions(const std::string& script) {
  std::string xml;
  for (std::string action : Split(script, ';')) {
    ReplaceAll(TrimString(action), "<", "&lt;");
    const std::size_t end = std::min(action.find(' '), action.size());
    xml += "<Action name='" + action.substr(0, end) + "'" + action.substr(end) + "/>";
  }
  return xml;
}

inline std::string Listener(const std::string& event, const std::string& script, const std::string& attributes = "") {
  return "<Listener event='" + event + "' " + attributes + ">" + Actions(script) + "</Listener>";
}

// Makes the stages the quest "Script" of the group "Test", and starts it. The items are its dialogue file "test.xml".
inline void StartScript(const std::string& stages, const std::string& dialogueItems = "") {
  ResourceArchive archive;
  const auto add = [&archive](const std::string& name, const std::string& text) {
    std::vector<char> data(text.begin(), text.end());
    archive.AddEntry(name, data);
  };
  add("Test.xml", "<QuestGroup id='Test'><Quest id='Script'>" + stages + "</Quest></QuestGroup>");
  add("Dialogue/test.xml", "<Dialogues>" + dialogueItems + "</Dialogues>");
  const std::string path = CombinePath(GetUserDataFolder(), "script.har");
  CreateDirectories(path);
  archive.Save(path);
  pAsh->questManager->Reset();
  pAsh->questManager->LoadQuestData(path);
  pAsh->questManager->StartQuest("Test", "Script");
}

// What has been logged since the last call.
inline std::string TakeQuestLog() {
  const std::string path = ResolvePath(CombinePath(GetUserDataFolder(), "Logs/questLog.txt"));
  std::ifstream file(path);
  const std::string text(std::istreambuf_iterator<char>(file), {});
  std::filesystem::remove(path);
  return text;
}
