#include "foundation/Files.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"

namespace {

namespace fs = std::filesystem;

// An empty folder of each test's own.
class FilesTest : public ::testing::Test {
 protected:
  void SetUp() override { fs::remove_all(folder), fs::create_directories(folder); }
  void TearDown() override { fs::remove_all(folder); }
  std::string At(const std::string& name) { return folder + "/" + name; }
  void Write(const std::string& name, const std::string& text = "x") { ASSERT_TRUE(ReplaceFile(At(name), text)); }

  std::string folder = testing::TempDir() + "foundation_files";
};

TEST_F(FilesTest, ListingsDependOnNamesOnly) {
  for (const char* name : {"b.TXT", "A.txt", "c.dat", "noextension", ".hidden.txt", "Sub/d.txt", "Sub/deep/e.txt"})
    Write(name);
  fs::create_directory_symlink(folder, At("loop"));
  std::vector<std::string> list;
  EXPECT_EQ(ListFilesRecursive(list, folder + "\\", "txt", false), 0);
  EXPECT_EQ(list, (std::vector<std::string>{At("A.txt"), At("b.TXT")}));
  list.clear();
  EXPECT_EQ(ListFilesRecursive(list, folder, "*", true), 0);
  EXPECT_EQ(list, (std::vector<std::string>{At("A.txt"), At("b.TXT"), At("c.dat"), At("noextension"), At("Sub/d.txt"),
                                            At("Sub/deep/e.txt")}));
  list.clear();
  EXPECT_EQ(ListSubFolders(list, At("sUB"), true), 0);
  EXPECT_EQ(list, std::vector<std::string>{At("sUB/deep")});
  EXPECT_EQ(ListFilesRecursive(list, At("missing"), "*", true), 0);
  EXPECT_EQ(list.size(), 1u);
}

TEST_F(FilesTest, DeletionTellsWhatItFound) {
  Write("Old.txt");
  fs::permissions(At("Old.txt"), fs::perms::owner_read);
  EXPECT_EQ(DeleteFileForced(At("old.TXT")), 1);
  EXPECT_EQ(DeleteFileForced(At("old.txt")), 2);
  EXPECT_EQ(DeleteFileForced(At("no/old.txt")), 3);
  EXPECT_EQ(DeleteFileForced(folder), 1);
  EXPECT_TRUE(FileExists(folder));
  EXPECT_FALSE(FileExists(At("old.txt")));
}

TEST_F(FilesTest, MovesOverTheTarget) {
  Write("a.txt", "new");
  Write("b/c.txt", "old");
  ASSERT_TRUE(MoveFileOver(At("A.txt"), At("B\\c.txt")));
  std::string text;
  ASSERT_TRUE(ReadWholeFile(At("b/c.txt"), text));
  EXPECT_EQ(text, "new");
  EXPECT_FALSE(MoveFileOver(At("a.txt"), At("d.txt")));
}

TEST(PathTexts, KnowBothSeparators) {
  EXPECT_EQ(CombinePath("a", "b"), "a\\b");
  EXPECT_EQ(CombinePath("a/", "b"), "a/b");
  EXPECT_EQ(CombinePath("", "b"), "b");
  EXPECT_EQ(quorvex_helpers::GetFileName("a/b\\c.d"), "c.d");
  EXPECT_EQ(SetFileExtension("a.b/c", ".tga"), "a.b/c.tga");
  EXPECT_EQ(SetFileExtension("a/c.png", "tga"), "a/c.tga");
  const std::pair<std::string, std::string> stripped[] = {
      {"a\\b/c.txt", "a\\b"}, {"c.txt", "./"}, {"a.b/folder", "a.b/folder"}, {"/c.txt", "/"}};
  for (auto [path, left] : stripped) EXPECT_EQ(StripFileName(path), left);
  EXPECT_TRUE(PathContains("races\\Race04/x", "Race04\\x"));
}

TEST(PathTexts, RefuseWhatLeadsOutOfAFolder) {
  for (const char* good : {"a", "races/Race04/a..b.txt", "..a"}) EXPECT_TRUE(IsSafeRelativePath(good)) << good;
  for (const char* bad : {"", "/etc", "\\a", "..", "a/../b", "a\\..", "C:a", "a\nb"}) {
    EXPECT_FALSE(IsSafeRelativePath(bad)) << bad;
  }
}

TEST_F(FilesTest, TheUserFolderLiesInTheDocuments) {
  const char* documents = std::getenv("XDG_DOCUMENTS_DIR");
  const std::string kept = documents ? documents : "";
  setenv("XDG_DOCUMENTS_DIR", "/tmp/docs", 1);
  EXPECT_EQ(GetUserDataFolder(), "/tmp/docs/Quorvex Game");
  EXPECT_EQ(GetSaveSlotPath(7, false), "/tmp/docs/Quorvex Game\\Saves\\Slot_007.qv");
  EXPECT_EQ(GetSaveSlotPath(1234, true), "/tmp/docs/Quorvex Game\\Saves\\AutosaveBackups\\Slot_1234.qv");
  setenv("XDG_DOCUMENTS_DIR", "relative", 1);
  setenv("XDG_CONFIG_HOME", folder.c_str(), 1);
  Write("user-dirs.dirs", "# comment\nXDG_DOCUMENTS_DIR=\"$HOME/Papers\"\n");
  EXPECT_EQ(GetUserDataFolder(), std::string(std::getenv("HOME")) + "/Papers/Quorvex Game");
  unsetenv("XDG_CONFIG_HOME");
  setenv("XDG_DOCUMENTS_DIR", kept.c_str(), 1);
}

TEST(Log, MarkersSurviveAnExceptionUntilTheNextFrame) {
  FlushCallStackMarkers();
  DeleteStartLogs();
  try {
    const CallStackMarker outer("Outer", "a.cpp", 1);
    const CallStackMarker inner("Inner", "b.cpp", 2);
    throw 1;
  } catch (int) {
  }
  DumpCallStackMarkers();
  std::string log;
  ASSERT_TRUE(ReadWholeFile(GetUserDataFolder() + "/Logs/critical.txt", log));
  const std::vector<std::string> lines = Split(log, '\n');
  ASSERT_EQ(lines.size(), 3u);
  EXPECT_TRUE(lines[0].ends_with("Call stack markers (max depth is 50):"));
  EXPECT_TRUE(lines[1].ends_with("b.cpp Inner (2)"));
  EXPECT_TRUE(lines[2].ends_with("a.cpp Outer (1)"));
}

TEST_F(FilesTest, SettingsAreReadLeniently) {
  Write("user.ini",
        "\xEF\xBB\xBF; comment=1\r\n[section=x]\n  Volume = 80 \r\nvolume=70\nName=a=b\nno "
        "pair\n=empty\nFlag=0\nEmpty=\n");
  Write("default.ini", "NAME=default\nOther=12abc\n");
  GameSettings settings;
  ASSERT_TRUE(settings.Load(At("user.ini"), At("default.ini"), false));
  EXPECT_EQ(settings.GetString("VOLUME"), "70");
  EXPECT_EQ(settings.GetString("name"), "a=b");
  EXPECT_FALSE(settings.GetBool("flag") || settings.GetBool("missing") || settings.GetBool("empty"));
  EXPECT_TRUE(settings.GetBool("name"));
  int number = 5;
  settings.GetInt("name", number);
  EXPECT_EQ(number, 5);
  settings.GetInt("other", number);
  EXPECT_EQ(number, 12);
  std::string text = "preset";
  EXPECT_EQ(GetSettingInto(settings, "empty", text), "preset");
  EXPECT_FALSE(GameSettings().Load(At("no.ini"), "", false));
}

TEST_F(FilesTest, SettingsAreWrittenWhenTheyChange) {
  Write("default.ini", "a=1\n");
  GameSettings settings;
  ASSERT_TRUE(settings.Load(At("new.ini"), At("default.ini"), false));
  std::string changed;
  auto& signal = InitAppSignals().settingChanged;
  signal.Connect(&changed, [&changed](const std::string& key) { changed += key + ";"; });
  settings.SetString("A", "1");
  settings.SetString("b", "two\nlines");
  settings.SetBool("C", true);
  signal.Disconnect(&changed);
  EXPECT_EQ(changed, "b;C;");
  EXPECT_FALSE(settings.Save(At("default.ini/x")));
  ASSERT_TRUE(settings.Save(At("new.ini")));
  std::string text;
  ReadWholeFile(At("new.ini"), text);
  EXPECT_EQ(text, "A=1\nB=two lines\nC=TRUE\n");
  Write("merged.ini", "a=3");
  ASSERT_TRUE(settings.Load(At("merged.ini"), "", true));
  EXPECT_EQ(settings.GetString("a") + settings.GetString("c"), "3TRUE");
}

}  // namespace
