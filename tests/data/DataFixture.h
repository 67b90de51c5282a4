// A game folder of its own for each test, with the user's folder inside, and no mods and no language until the test
// makes some.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "data/files/DataFiles.h"
#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "foundation/Files.h"
#include "foundation/Text.h"

class DataTest : public testing::Test {
 protected:
  DataTest() : contentFolder_(std::filesystem::current_path()), documents_(std::getenv("XDG_DOCUMENTS_DIR")) {
    std::string pattern = (std::filesystem::temp_directory_path() / "data_test_XXXXXX").string();
    folder_ = mkdtemp(pattern.data());
    std::filesystem::current_path(folder_);
    setenv("XDG_DOCUMENTS_DIR", (folder_ / "documents").c_str(), 1);
    ModManager::Instance().LoadModList();
    LocaleManager::Instance().SetLanguage("en");
  }

  ~DataTest() override {
    std::filesystem::current_path(contentFolder_);
    setenv("XDG_DOCUMENTS_DIR", documents_.c_str(), 1);
    std::filesystem::remove_all(folder_);
    ModManager::Instance().mods.clear();
    ModManager::Instance().active = false;
    ResetDataTables();
  }

  static void Write(const std::string& path, const std::string& text) { ASSERT_TRUE(ReplaceFile(path, text)) << path; }

  static std::string Read(const std::string& path) {
    std::string text;
    ReadWholeFile(path, text);
    return text;
  }

  static std::string Log(const std::string& name) { return Read(CombinePath(GetUserDataFolder(), "Logs/" + name)); }

  // Mods by the order in which they count; all are enabled.
  static void EnableMods(const std::vector<std::string>& names) {
    std::string list = "<Mods enabled=\"true\">";
    for (const std::string& name : names) {
      Write("mods/" + name + "/modinfo.xml", "<Mod><Name>" + name + "</Name></Mod>");
      list += "<Mod modDir=\"" + name + "\" enabled=\"true\"/>";
    }
    Write(CombinePath(GetUserDataFolder(), "mods.xml"), list + "</Mods>");
    ModManager::Instance().LoadModList();
  }

  std::filesystem::path contentFolder_, folder_;

 private:
  std::string documents_;
};
