#include "platform/FolderFixture.h"
#include "platform/Paths.h"

#include <gtest/gtest.h>
#include <stdlib.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

class PathsTest : public FolderTest {
 protected:
  PathsTest() {
    fs::create_directories(folder + "/Races/Race04");
    std::ofstream(folder + "/Races/Race04/Éclair.XML") << "text";
  }
};

TEST_F(PathsTest, FindsFilesWhateverTheCaseAndTheSeparators) {
  const struct {
    const char *given, *expected;
  } cases[] = {
      {"/Races/Race04/Éclair.XML", "/Races/Race04/Éclair.XML"},
      {"\\races\\\\RACE04/éclair.xml", "/Races/Race04/Éclair.XML"},
      {"/races/./race04/../RACE04", "/Races/./Race04/../Race04"},
      {"/races/race04/New/File.txt", "/Races/Race04/New/File.txt"},
      {"/races/race04/éclair.xml/x", "/Races/Race04/Éclair.XML/x"},
      {"/races/", "/Races/"},
  };
  for (const auto& c : cases) EXPECT_EQ(platform::ResolvePath(folder + c.given), folder + c.expected) << c.given;
  EXPECT_EQ(platform::ResolvePath(""), "");
}

TEST_F(PathsTest, PrefersTheExactNameThenTheFirstInByteOrder) {
  for (const char* name : {"/b.txt", "/B.txt", "/b.TXT"}) std::ofstream(folder + name) << name;
  EXPECT_EQ(platform::ResolvePath(folder + "/b.txt"), folder + "/b.txt");
  EXPECT_EQ(platform::ResolvePath(folder + "/B.TXT"), folder + "/B.txt");
}

TEST_F(PathsTest, ReplacesFilesWholeOrNotAtAll) {
  std::string bytes;
  ASSERT_TRUE(platform::ReplaceFile(folder + "\\races\\new folder\\a.bin", std::string("a\0b", 3)));
  ASSERT_TRUE(platform::ReadWholeFile(folder + "/Races/New Folder/A.bin", bytes));
  EXPECT_EQ(bytes, std::string("a\0b", 3));

  // A folder stands where the file should go.
  EXPECT_FALSE(platform::ReplaceFile(folder + "/Races", "x"));
  EXPECT_FALSE(fs::exists(folder + "/Races.tmp"));
  EXPECT_FALSE(platform::ReadWholeFile(folder + "/Races", bytes));
  EXPECT_EQ(bytes, "");
}

TEST_F(PathsTest, ReadsNothingThatMightNeverEnd) {
  std::string bytes;
  ASSERT_EQ(mkfifo((folder + "/pipe").c_str(), 0600), 0);
  EXPECT_FALSE(platform::ReadWholeFile(folder + "/pipe", bytes));
  fs::create_symlink("/dev/zero", folder + "/zero");
  EXPECT_FALSE(platform::ReadWholeFile(folder + "/zero", bytes));
}
