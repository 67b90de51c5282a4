#include "data/DataFixture.h"

class Mods : public DataTest {
 protected:
  static std::string List() {
    std::string result;
    for (const ModInfo& mod : ModManager::Instance().mods) {
      result += mod.modDir + (mod.enabled ? "+ " : mod.available ? "- " : "? ");
    }
    return result;
  }
};

TEST_F(Mods, AreFoundAndListedDisabled) {
  Write("mods/Beta/modinfo.xml", "<Mod><Author>me</Author></Mod>");
  Write("mods/alpha/modinfo.xml", "<Mod available='False'/>");
  Write("mods/broken/modinfo.xml", "<Mod>");
  Write("mods/hidden/ignore.me", "");
  std::filesystem::remove(ResolvePath(CombinePath(GetUserDataFolder(), "mods.xml")));
  std::vector<std::string> warnings;
  ModManager::Instance().showWarning = [&](const std::string& text, const std::string&) { warnings.push_back(text); };
  ModManager::Instance().LoadModList();
  ModManager::Instance().showWarning = {};

  EXPECT_EQ(List(), "alpha? beta- broken? ");
  EXPECT_TRUE(ModManager::Instance().active);
  EXPECT_EQ(GetModInfo(1)->author, "me");
  EXPECT_FALSE(GetModInfo(3));
  ASSERT_EQ(warnings.size(), 1u);
  EXPECT_TRUE(warnings[0].starts_with("Failed to load Mod broken: "));
  const std::string saved = Read(CombinePath(GetUserDataFolder(), "mods.xml"));
  EXPECT_NE(saved.find("<Mod modDir=\"beta\" enabled=\"false\""), std::string::npos);
}

TEST_F(Mods, KeepTheirOrderAndNeverLeaveTheirFolder) {
  Write("secret/modinfo.xml", "<Mod/>");
  Write("mods/One/modinfo.xml", "<Mod/>");
  Write("mods/two/modinfo.xml", "<Mod/>");
  Write(CombinePath(GetUserDataFolder(), "mods.xml"),
        "<M enabled='0'><Mod modDir='gone' enabled='true'/><Mod modDir='../secret' enabled='true'/><Mod/>"
        "<Mod modDir=''/><Mod modDir='.'/><Mod modDir='two' enabled='true'/><Mod modDir='One' enabled='true'/>"
        "<Mod modDir='ONE' enabled='false'/></M>");
  ModManager::Instance().LoadModList();
  EXPECT_EQ(List(), "gone? two+ One+ ");
  EXPECT_TRUE(ModManager::Instance().active);  // only "false" is false

  // What was gone for a while is still switched on.
  Write("mods/gone/modinfo.xml", "<Mod/>");
  ModManager::Instance().LoadModList();
  EXPECT_EQ(List(), "gone+ two+ One+ ");
}

TEST_F(Mods, KeepADamagedListBesideTheNewOne) {
  Write("mods/One/modinfo.xml", "<Mod/>");
  Write(CombinePath(GetUserDataFolder(), "mods.xml"), "<Mods><Mod modDir='One' enabled='true'/>");
  ModManager::Instance().LoadModList();
  EXPECT_EQ(List(), "one- ");
  EXPECT_EQ(Read(CombinePath(GetUserDataFolder(), "mods_damaged.xml")), "<Mods><Mod modDir='One' enabled='true'/>");
}

TEST_F(Mods, ResolveFilesByTheirOrder) {
  Write("mods/my/gamedata/x.xml", "");
  Write("mods/mymod/GameData/X.xml", "");
  Write("mods/mymod/lang/en/gamedata/y.xml", "");
  Write("mods/mymod/gamedata/y.xml", "");
  EnableMods({"mymod", "my"});
  EXPECT_EQ(GetModdedPath("gamedata\\X.XML", false), "mods/mymod/gamedata/x.xml");
  EXPECT_EQ(GetModdedPath("gamedata\\y.xml", true), "mods/mymod/lang/en/gamedata/y.xml");
  EXPECT_EQ(GetModdedPath("lang\\en\\gamedata\\y.xml", true), "mods/mymod/lang/en/gamedata/y.xml");
  EXPECT_EQ(GetModdedPath("gamedata\\None.xml", true), "gamedata\\None.xml");
  EXPECT_EQ(GetUnmoddedPath("mods/mymod/gamedata/x.xml"), "gamedata/x.xml");
  EXPECT_EQ(GetUnmoddedPath("Mods\\my\\a.xml"), "a.xml");

  ModManager::Instance().active = false;
  EXPECT_EQ(GetModdedPath("gamedata\\x.xml", false), "gamedata\\x.xml");
}

TEST_F(Mods, MoveTheLanguagesPlacesFieldByField) {
  Write("lang/en/locale.xml",
        "<Locale><Item key='a'><Position>1,2</Position><Width>3</Width></Item><Item><Scale>9</Scale></Item>"
        "<Item key='b'><Rect>10.7,20.2,30.9,-40.5</Rect></Item></Locale>");
  Write("mods/m/locale.xml",
        "<Locale><Item key='a'><Width>7</Width></Item>"
        "<Item key='c'><Rect>build 10,20,100,50</Rect></Item><Item key='d'><Scale>zero</Scale></Item></Locale>");
  EnableMods({"m"});
  LocaleManager& locale = LocaleManager::Instance();
  locale.SetLanguage("EN");
  const Vector2 fallback;
  const Vector2* position = locale.GetPosition("a", &fallback);
  EXPECT_EQ(*position, (Vector2{1, 2}));
  EXPECT_EQ(locale.GetWidth("a", 1), 7);
  EXPECT_EQ(locale.GetRect("b", {}), (IntRect{10, 20, 30, -40}));
  EXPECT_EQ(locale.GetRect("c", {}), (IntRect{10, 20, 110, 70}));
  EXPECT_EQ(locale.GetScale("none"), 1);
  EXPECT_EQ(locale.GetPosition("none", &fallback), &fallback);
  EXPECT_TRUE(locale.GetItem("none").missing);
  EXPECT_TRUE(locale.IsLanguage("en"));
  const std::string log = Log("localization.txt");
  EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
  EXPECT_NE(log.find("d.Scale is no number: zero\n\tFile: mods/m"), std::string::npos) << log;

  // What a screen holds stays good when the file is read again.
  Write("lang/en/locale.xml", "<Locale><Item key='a'><Position>5,6</Position></Item></Locale>");
  locale.SetLanguage("en");
  EXPECT_EQ(*position, (Vector2{5, 6}));
}
