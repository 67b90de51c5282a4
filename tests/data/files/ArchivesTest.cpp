#include <cstring>

#include "data/DataFixture.h"
#include "data/files/ResourceArchive.h"
#include "data/files/XmlDocument.h"

class Archives : public DataTest {
 protected:
  static void Add(ResourceArchive& archive, const std::string& name, const std::string& text) {
    std::vector<char> data(text.begin(), text.end());
    archive.AddEntry(name, data);
  }

  // "name=data;" of each entry, in order.
  static std::string Contents(const std::string& path) {
    ResourceArchive archive;
    archive.Load(path);
    std::string result;
    for (auto entry = archive.NextEntry({}); entry.name; entry = archive.NextEntry(entry)) {
      result += *entry.name + "=" + std::string(entry.data->begin(), entry.data->end()) + ";";
    }
    return result;
  }
};

TEST_F(Archives, ComeBackInTheOrderOfTheirNames) {
  ResourceArchive archive;
  for (const char* name : {"ab", "beta", "Beta", "a", "Alpha"}) Add(archive, name, std::string(name) + "!");
  Add(archive, "a", "too late");
  Add(archive, std::string(256, 'x'), "the name is too long");
  ASSERT_TRUE(archive.Save("a.har"));
  EXPECT_EQ(Contents("a.har"), "Alpha=Alpha!;Beta=Beta!;a=a!;ab=ab!;beta=beta!;");

  ASSERT_TRUE(ResourceArchive().Save("empty.har"));
  EXPECT_EQ(Read("empty.har").size(), 316u);
  EXPECT_EQ(Contents("empty.har"), "");
  EXPECT_EQ(Contents("missing.har"), "");
}

TEST_F(Archives, YieldWhatIsSoundOfADamagedFile) {
  ResourceArchive archive;
  Add(archive, "a", "one");
  Add(archive, "b", "two");
  ASSERT_TRUE(archive.Save("whole.har"));
  const std::string whole = Read("whole.har");
  for (std::size_t length = 0; length < whole.size(); length += 13) {
    Write("cut.har", whole.substr(0, length));
    EXPECT_EQ(Contents("cut.har"), length < 316 + 260 + 3 ? "" : "a=one;") << length;
  }

  // A block length and an entry size that promise more than is there.
  std::string boastful = whole;
  std::memset(&boastful[312], 0xff, 4);
  Write("boastful.har", boastful);
  EXPECT_EQ(Contents("boastful.har"), "a=one;b=two;");
  const std::string header = whole.substr(0, 32);
  std::string block = DescrambleData(whole.substr(316), header);
  std::memset(&block[256], 0xff, 4);
  Write("boastful.har", whole.substr(0, 316) + ScrambleData(block, header));
  EXPECT_EQ(Contents("boastful.har"), "");
}

class Documents : public Archives {
 protected:
  static std::string LoadError(const std::string& path, bool archived) {
    try {
      XmlDocument document;
      document.Load(path, archived);
      return document.IsLoaded() ? "" : "not loaded";
    } catch (const std::exception& error) {
      return error.what();
    }
  }
};

TEST_F(Documents, LiveInFilesNamedAfterTheirForm) {
  const struct {
    const char* path;
    bool archived;
    const char* file;
  } cases[] = {{"gamedata\\star_names", false, "gamedata\\star_names.xml"},
               {"gamedata\\star_names", true, "gamedata\\star_names.har"},
               {"templates/My.Race", false, "templates/My.xml"},
               {"old.dir/file", false, "old.dir/file.xml"},
               {"x.xml", true, "x.har"}};
  for (const auto& test : cases) EXPECT_EQ(MakeXmlFileName(test.path, test.archived), test.file);
}

TEST_F(Documents, ComeBackFromBothForms) {
  for (const bool archived : {false, true}) {
    XmlDocument document;
    XmlElement root = XmlElement::CreateElement("Root");
    document.SetRootElement(root);
    root.SetAttribute("text", "<\"&'> \xC3\xA4");
    root.Append(MakeXmlComment("a comment"));
    XmlElement child = XmlElement::CreateElement("Child");
    root.Append(child);
    child.Append(MakeXmlText("a < b"));
    const std::string file = document.Save("new/folder/a", archived);

    XmlDocument loaded;
    loaded.Load(file, archived);
    ASSERT_TRUE(loaded.IsLoaded());
    EXPECT_EQ(GetStringAttribute(loaded.GetRootElement(), "text"), "<\"&'> \xC3\xA4");
    EXPECT_EQ(loaded.GetRootElement().GetChild("Child").GetText(), "a < b");
  }
}

TEST_F(Documents, TellWhatIsWrongWithTheirFile) {
  Write("bad.xml", "<a><b></a>");
  std::vector<char> bad = {'<', 'a'};
  ResourceArchive archive;
  archive.AddEntry("", bad);
  archive.Save("bad.har");
  ResourceArchive named;
  Add(named, "other", "<a/>");
  named.Save("named.har");
  std::filesystem::create_directory("folder.xml");

  EXPECT_EQ(LoadError("none", false), "Could not load XML file 'none.xml' - File does not exist.");
  EXPECT_EQ(LoadError("bad", false), "Could not load XML file 'bad.xml' - Bad XML form.");
  EXPECT_EQ(LoadError("folder", false), "Could not load XML file 'folder.xml' - Bad XML form.");
  EXPECT_EQ(LoadError("named", true), "Could not load XML file 'named.har' - Data not found in archive.");
  EXPECT_TRUE(LoadError("bad", true).starts_with("Could not load XML file 'bad.har' - Error Code "));
  EXPECT_NE(Log("critical.txt").find("<a"), std::string::npos);
  for (const std::string text : {"", "\xEF\xBB\xBF", "<a b", "<a b=\"", "&#x", "]]>"}) {
    Write("odd.xml", text);
    EXPECT_NE(LoadError("odd", false), "") << text;
  }
}

TEST_F(Documents, KeepTheOldFileWhenTheNewOneCannotBeWritten) {
  Write("kept/a.xml", "<old/>");
  std::filesystem::create_directory("kept/a.xml.tmp");  // in the way of the new file
  for (const bool archived : {false, true}) {
    std::filesystem::create_directories(archived ? "kept/a.har/in_the_way" : "unused");
    XmlDocument().Save("kept/a", archived);
  }
  EXPECT_EQ(Read("kept/a.xml"), "<old/>");
  const std::string log = Log("files.txt");
  EXPECT_NE(log.find("Failed to generate XmlDocument kept/a.xml"), std::string::npos);
  EXPECT_NE(log.find("Failed to generate XmlDocument kept/a.har"), std::string::npos);
}

TEST_F(Documents, FindAndCopyElements) {
  XmlDocument document;
  const std::string text = "<r><a n='1'><c n='2'>text</c></a><b n='3'/><c n='4'/></r>";
  document.Parse({text.begin(), text.end()});
  const XmlElement root = document.GetRootElement();
  const auto numbered = [](const char* number) {
    return [number](XmlElement& element) { return GetStringAttribute(element, "n") == number; };
  };
  EXPECT_EQ(root.FindChild("c", {}, false).GetText(), "");
  EXPECT_EQ(root.FindChild("", numbered("2"), true).GetText(), "text");
  EXPECT_FALSE(root.FindChild("", numbered("2"), false));
  EXPECT_EQ(root.FindChild("", numbered("2"), true).FindAncestor(numbered("1")).GetName(), "a");

  XmlElement copy = XmlElement::AppendCopy(root.GetChild("b"), root.GetChild("a"));
  EXPECT_EQ(GetStringAttribute(copy.GetChild("c"), "n"), "2");
  EXPECT_EQ(copy.GetChild("c").GetText(), "");  // texts are not copied

  XmlElement none;
  none.ForEachChild("", [](XmlElement&) { FAIL(); });
  EXPECT_FALSE(none.GetChild("a"));
  EXPECT_EQ(none.GetText() + none.GetName(), "");
}
