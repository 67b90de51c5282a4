#include <algorithm>
#include <cstring>
#include <map>

#include "app/CAsh.h"
#include "data/Buildings.h"
#include "data/DataFixture.h"
#include "data/DiplomacyMenus.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/files/LoadableTables.h"
#include "data/files/XmlDocument.h"
#include "data/races/AttributePointManager.h"
#include "data/texts/TextTables.h"
#include "galaxy/GameState.h"

class DataFiles : public DataTest {
 protected:
  // What CAsh::LoadXMLData does, without a game object.
  static void Load(const std::string& file) {
    ResetDataTables();
    LoadDataFile("gamedata\\" + file, LoadDataElement);
  }
  static void LoadElements(const std::string& elements) {
    Write("gamedata/test.xml", "<r>" + elements + "</r>");
    Load("test.xml");
  }
};

namespace {

// Dialogue lines have a form of their own.
bool HasRows(const LoadableTable& table) {
  return !table.tag.starts_with("proposals/") && !table.tag.starts_with("responses/");
}

// By the alphabet of the attributes, whatever field each leads to. Columns of one attribute share a place.
template <typename Column>
int GetPlace(const std::vector<Column>& columns, const Column& column) {
  return int(std::ranges::count_if(columns, [&](const Column& other) { return other.attribute < column.attribute; }));
}

// A file that sets the first rows of every table, each text to the word and its place, and each figure to the number
// and its place.
std::string MakeElement(const LoadableTable& table, std::size_t rows, const std::string& word, int number) {
  const std::size_t slash = table.tag.find('/');
  const std::string tag = table.tag.substr(slash == std::string::npos ? 0 : slash + 1);
  std::string text = "<" + tag + ">";
  for (std::size_t row = 0; row < std::min(rows, table.rows - table.firstRow); ++row) {
    text += "<name";
    std::map<std::string, std::string> attributes;
    bool hasContent = false;
    for (const TextColumn& column : table.texts) {
      if (column.attribute.empty()) {
        hasContent = true;
      } else {
        attributes[column.attribute] = word + std::to_string(GetPlace(table.texts, column));
      }
    }
    for (const NumberColumn& column : table.numbers) {
      attributes[column.attribute] = std::to_string(number + GetPlace(table.numbers, column));
    }
    for (const auto& [name, value] : attributes) text += " " + name + "='" + value + "'";
    text += ">" + (hasContent ? word + "0" : "") + "</name>";
  }
  return text + "</" + tag + ">";
}

std::string MakeFile(std::size_t rows, const std::string& word, int number) {
  std::string text = "<r>", benefits = "<buildingsBenefitInfo>", opponents;
  std::map<std::string, std::string> opponentFields;
  ForEachLoadableTable([&](const LoadableTable& table) {
    if (!HasRows(table)) return;
    const std::string element = MakeElement(table, rows, word, number);
    if (table.tag.starts_with("buildingsBenefitInfo/")) {
      benefits += element;
    } else if (table.tag.starts_with("selectOppHover/")) {
      opponentFields[table.tag] = "<field>" + element.substr(3, element.size() - 7) + "</field>";
    } else {
      text += element;
    }
  });
  for (const auto& [tag, element] : opponentFields) opponents += element;
  return text + benefits + "</buildingsBenefitInfo><selectOppHover>" + opponents + "</selectOppHover></r>";
}

// Each less its place.
std::vector<std::string> ReadTexts(std::size_t row) {
  std::vector<std::string> texts;
  ForEachLoadableTable([&](const LoadableTable& table) {
    if (!HasRows(table) || table.firstRow + row >= table.rows) return;
    for (const TextColumn& column : table.texts) {
      std::string& text = texts.emplace_back(column.first + (table.firstRow + row) * column.stride);
      const std::string place = std::to_string(GetPlace(table.texts, column));
      if (text.ends_with(place)) text.resize(text.size() - place.size());
    }
  });
  return texts;
}

// Each less its place.
std::vector<i32> ReadFigures(std::size_t row) {
  std::vector<i32> figures;
  ForEachLoadableTable([&](const LoadableTable& table) {
    if (!HasRows(table) || table.firstRow + row >= table.rows) return;
    for (const NumberColumn& column : table.numbers) {
      i32 value = 0;
      std::memcpy(&value, column.first + (table.firstRow + row) * column.stride, column.size);
      figures.push_back(value - GetPlace(table.numbers, column));
    }
  });
  return figures;
}

template <typename T>
bool AllAre(const std::vector<T>& values, const T& expected) {
  return !values.empty() && std::ranges::all_of(values, [&](const T& value) { return value == expected; });
}

}  // namespace

TEST_F(DataFiles, ReplacePartsOfEveryTableForALanguageAndAMod) {
  ResetDataTables();
  const std::vector<std::string> english[] = {ReadTexts(0), ReadTexts(1), ReadTexts(2)};
  const std::vector<i32> figures = ReadFigures(2);

  Write("lang/en/gamedata/misc_text.xml", MakeFile(2, "L", 7));
  Write("mods/a/gamedata/misc_text.xml", MakeFile(1, "A", 8));
  Write("mods/b/gamedata/misc_text.xml", MakeFile(1, "B", 9));
  EnableMods({"a", "b"});
  Load("misc_text.xml");
  EXPECT_TRUE(AllAre<std::string>(ReadTexts(0), "A"));
  EXPECT_TRUE(AllAre<std::string>(ReadTexts(1), "L"));
  EXPECT_EQ(ReadTexts(2), english[2]);
  EXPECT_TRUE(AllAre(ReadFigures(0), 8));
  EXPECT_TRUE(AllAre(ReadFigures(1), 7));
  EXPECT_EQ(ReadFigures(2), figures);
  EXPECT_EQ(Log("localization.txt"), "");
  const TECHFIELD& changed = technologyTables[ResearchField::Propulsion][1];
  const TechModStat& refined = techModStats.data()[0];
  const SlotStat& slot = slotStats.data()[0];
  EXPECT_EQ(std::string(changed.name) + changed.bitmap + changed.description, "A2A0A1");
  EXPECT_EQ(std::string(refined.stat1name) + refined.stat1suffix, "A0A1");
  EXPECT_EQ(std::string(slot.stat1name) + slot.stat1suffix + slot.stat2name + slot.stat2suffix + slot.stat3name +
                slot.stat3suffix + slot.stat4name + slot.stat4suffix + slot.stat5name + slot.stat5suffix,
            "A0A1A2A3A4A5A6A7A8A9");
  EXPECT_EQ(
      (std::vector{changed.space, changed.power, changed.cost, changed.maxLevel, changed.costBase, changed.required}),
      (std::vector<u32>{13, 11, 8, 10, 9, 12}));
  EXPECT_STREQ(selectOppHoverText[3][1], "L0");
  EXPECT_EQ(totalPoints, 8);

  // Switched off, they leave nothing behind.
  ModManager::Instance().active = false;
  std::filesystem::remove_all("lang");
  Load("misc_text.xml");
  EXPECT_EQ(ReadTexts(0), english[0]);
  EXPECT_EQ(ReadTexts(1), english[1]);
  EXPECT_NE(Log("files.txt").find("No variants of gamedata\\misc_text.xml have loaded"), std::string::npos);
}

TEST_F(DataFiles, FillTheEntriesInOrderAndReportWhatIsTooMuch) {
  LoadElements(
      "<difficultyLevels><other>no</other><name>a</name><name>##INHERIT##</name><name/></difficultyLevels>"
      "<govTypes><x text='T'/><y name='N'/><z>Z</z><z>surplus</z></govTypes><unknown/>"
      "<events><turnMsgs><m type='__moveMsg' text='hi'/><m type='__odd' text='ho'/></turnMsgs></events>"
      "<deals><diplomaticDealMsgs><d text='one' text2='two'/></diplomaticDealMsgs></deals>"
      "<listWeapons><define type='__mine' minDmg='77'/><define minDmg='12x' maxDmg='-3' range='' MinDmg='9'/>"
      "</listWeapons>"
      "<nosuchTable/>");
  EXPECT_STREQ(difficultyLevels[0], "a");
  EXPECT_STREQ(difficultyLevels[1], "Easy");
  EXPECT_STREQ(difficultyLevels[2], "");
  EXPECT_STREQ(difficultyLevels[3], "Hard");
  EXPECT_EQ(std::string(govTypes[Government::Totalitarian]) + govTypes[Government::Representative] +
                govTypes[Government::Unification],
            "TNZ");
  EXPECT_EQ(TurnMessageTexts[TurnMessageId(0)].type, MessageType::Arrival);
  EXPECT_EQ(TurnMessageTexts[TurnMessageId(1)].type, MessageType::Announcement);
  EXPECT_STREQ(TurnMessageTexts[TurnMessageId(1)].text, "ho");
  EXPECT_STREQ(DiplomaticDealTexts[1].text, "two");
  EXPECT_EQ(listWeapons[WeaponRow(1)].type, WeaponType::Mine);
  EXPECT_EQ(listWeapons[WeaponRow(1)].minDmg, 77u);
  EXPECT_EQ(listWeapons[WeaponRow(2)].minDmg, 8u);
  const std::string log = Log("localization.txt");
  EXPECT_NE(log.find("Failed to load govTypes[3] - the structure only has 3 elements"), std::string::npos);
  for (const char* mistake :
       {"minDmg is no number: 12x", "maxDmg is no number: -3", "range is no number: ", "Unknown table 'nosuchTable'",
        "Unknown attribute 'MinDmg' in listWeapons[2]\n\tFile: gamedata/test.xml\n"}) {
    EXPECT_NE(log.find(mistake), std::string::npos) << mistake;
  }

  std::string seven;
  for (int i = 0; i < 7; ++i) seven += "<name>1</name>";
  LoadElements("<difficultyLevels>" + seven + "</difficultyLevels>");
  EXPECT_STREQ(difficultyLevels[4], "1");
  EXPECT_NE(Log("localization.txt").find("Failed to load difficultyLevels[6] - the structure only has 5 elements"),
            std::string::npos);
}

TEST_F(DataFiles, CutTextsBetweenCharacters) {
  const std::string text = std::string(28, 'x') + "\xC3\xA4";  // 30 bytes for a field that has room for 29
  LoadElements("<govTypes><a>" + text + "</a></govTypes>");
  EXPECT_EQ(govTypes[Government::Totalitarian], std::string(28, 'x'));
  const std::string log = Log("localization.txt");
  EXPECT_NE(log.find("govTypes[dataPtr].name is too long\n\tLength 30 of 29 max\n\tLine: 0\nTotalitarian\n\tFile: "),
            std::string::npos)
      << log;
}

TEST_F(DataFiles, CountTheActiveLinesOfADialogue) {
  LoadElements(
      "<responses><dialog><text>1</text><text><b/></text></dialog>"
      "<dialog><active count='9'/><text>3</text></dialog><dialog><active count='x'/></dialog>"
      "<dialog><active count='2'/></dialog></responses>");
  EXPECT_STREQ(responses[Reply(1)], "1");
  EXPECT_STREQ(responses[Reply(2)], "");
  EXPECT_STREQ(responses[Reply(3)], "3");
  EXPECT_STREQ(responses[Reply(5)], "%3 connection established...");
  EXPECT_EQ(responseCounts[0], 5);
  EXPECT_EQ(responseCounts[1], 0);
  EXPECT_EQ(responseCounts[2], 2);
  Load("none.xml");
  EXPECT_EQ(responseCounts[1], 4);
}

TEST_F(DataFiles, LoadWhatIsSoundBesideABrokenVariant) {
  Write("gamedata/test.xml", "<r><govTypes><a>G</a></govTypes></r>");
  Write("mods/m/gamedata/test.xml", "<r><govTypes>");
  EnableMods({"m"});
  Load("test.xml");
  EXPECT_STREQ(govTypes[Government::Totalitarian], "G");
  EXPECT_NE(Log("files.txt").find("Failed to load file mods/m\\gamedata\\test.xml: "), std::string::npos);
}

TEST_F(DataFiles, NameTheStars) {
  std::string names;
  for (int i = 0; i < 360; ++i) names += "<name>S" + std::to_string(i) + "</name>";
  Write("gamedata/star_names.xml", "<r><starNames>" + names + "</starNames></r>");
  LoadXMLStarNamesData(gameState.stars);
  EXPECT_STREQ(gameState.stars[0].name, "S0");
  EXPECT_STREQ(gameState.stars[349].name, "S349");
}

TEST_F(DataFiles, AnswerEmptyRecordsOutsideATable) {
  EXPECT_STREQ(technologyTables[ResearchField(99)][1].name, "");
  EXPECT_STREQ(technologyTables[ResearchField::Weapons][43].name, "");
  EXPECT_EQ(technologyTables[ResearchField::Weapons].Find(43), nullptr);
  EXPECT_STREQ(govTypes[Government::Unknown], "");
  EXPECT_EQ(GetBuildingTable(Building::ShipQueue).size(), 0u);
  EXPECT_EQ(GetBuildingTable(Building(-1))[3].cost, 0);
  listHulls[ShipType(99)].size = 5;
  EXPECT_EQ(listHulls[ShipType(99)].size, 0u);
}
