#include <algorithm>

#include "data/DataFixture.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/files/XmlDocument.h"
#include "data/races/AttributePointManager.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignPrices.h"

class Templates : public DataTest {
 protected:
  static RaceTemplate Make(const std::string& name) {
    RaceTemplate result;
    result.archived = true;
    result.name = name;
    result.race = std::make_shared<RACE>();
    result.race->name = name;
    return result;
  }

  static std::string Names(const RaceTemplateStore& store, int race) {
    std::string names;
    for (const RaceTemplate& entry : store.lists[race]) names += entry.name + (entry.readOnly ? "*, " : ", ");
    return names;
  }
};

TEST_F(Templates, AreKeptUnderNamesThatStayInTheirFolder) {
  const struct {
    const char *name, *stem;
  } cases[] = {{"Default", "Default"},
               {"../x", "___x"},
               {"Fleet v.2", "Fleet v_2"},
               {"a/b\\c:d*e?f\"g<h>i|j\n", "a_b_c_d_e_f_g_h_i_j_"},
               {"X_lang", "X_lang_"},  // else it would be named like the texts of another
               {"Mine_LANG", "Mine_LANG_"},
               {"X_lang2", "X_lang2"},
               {"", "_"},
               {"\xC3\x84", "\xC3\x84"}};
  for (const auto& test : cases) EXPECT_EQ(MakeTemplateStem(test.name), test.stem);
  EXPECT_EQ(GetRaceTemplatePath(4, Make("../x"), true), GetUserDataFolder() + "/races/Race04/templates/___x_lang.har");
}

TEST_F(Templates, ComeBackAsTheyWereWritten) {
  RaceTemplate made = Make("Mine");
  RACE& race = *made.race;
  race.description = "A\nB <&>";
  race.treasury = -5;
  race.planetType = Climate::Volcanic;
  race.startingBuildingLevels[5] = 3;
  race.startingRelations[10] = Relation::AtWar;
  race.specialAbilities[0] = Ability::Parasitic;
  race.specialAbilities[2] = Ability::Immaterial;
  race.advancedRace = true;
  made.startingTechs[ResearchField::Propulsion] = {1, -2, 3};
  made.startingTechs[ResearchField::Weapons] = {4, 5};
  for (const bool archived : {true, false}) {
    made.archived = archived;
    WriteRaceTemplate(10, made);
    RaceTemplate read;
    ReadRaceTemplate(GetUserDataFolder() + "/races/Race10/templates/" + made.fileName, archived, read);
    EXPECT_EQ(read.name, "Mine");
    EXPECT_EQ(read.race->description, "AB <&>");
    EXPECT_EQ(read.race->treasury, -5);
    EXPECT_EQ(read.race->planetType, Climate::Volcanic);
    EXPECT_EQ(read.race->startingBuildingLevels[5], 3u);
    EXPECT_EQ(read.race->startingRelations[10], Relation::AtWar);
    EXPECT_EQ(read.race->specialAbilities[1], Ability::Immaterial);
    EXPECT_EQ(read.race->specialAbilities[2], Ability::None);
    EXPECT_TRUE(read.race->advancedRace);
    EXPECT_EQ(read.startingTechs[ResearchField::Propulsion], (std::vector<i32>{1, -2, 3}));
    EXPECT_EQ(read.startingTechs[ResearchField::Weapons], (std::vector<i32>{4, 5, -1, -1, -1, -1, -1, -1, -1, 1}));
  }
}

TEST_F(Templates, IgnoreWhatTheyHaveTooMuchOf) {
  std::string text = "<Template advancedRace=' FALSE '><SpecialAbilities>";
  for (int i = 0; i < 30; ++i) text += "<Ability>1</Ability>";
  text +=
      "</SpecialAbilities><StartingRelations><Relation raceId='11'>3</Relation><Relation raceId='-1'>3</Relation>"
      "<Relation>3</Relation></StartingRelations><StartingTechs><Armor>";
  for (int i = 0; i < 99; ++i) text += "<Tech customizable='false'>2</Tech>";
  Write("t/a.xml", text + "</Armor></StartingTechs></Template>");
  Write("t/a_lang.xml", "<Template/>");
  RaceTemplate read;
  ReadRaceTemplate("t/a.xml", false, read);
  EXPECT_EQ(read.startingTechs[ResearchField::Armor], std::vector<i32>(10, techNotCustomizable));
  EXPECT_FALSE(read.race->advancedRace);
  EXPECT_EQ(read.race->startingRelations[0], Relation::Unknown);
  EXPECT_NE(Log("errorlog.txt").find("scientists don't make 100 percent"), std::string::npos);

  StartingTechTables[ResearchField::Armor][0][4] = 9;
  ApplyRaceTemplate(3, read);
  EXPECT_EQ(StartingTechTables[ResearchField::Armor][9][3], -1);
  EXPECT_EQ(StartingTechTables[ResearchField::Armor][0][4], 9);
  ApplyRaceTemplate(11, read);
  ApplyRaceTemplate(-1, read);
}

TEST_F(Templates, TellWhichFiguresAreWrong) {
  std::string text =
      "<Template><General><Treasury>plenty</Treasury><GovernmentType> 1 </GovernmentType></General><Home><HomeWorld>"
      "<StartinPopulation>4 billion</StartinPopulation><Farmers>100</Farmers><Barracks/><StartingBuildingLevels>"
      "<Trade>two</Trade></StartingBuildingLevels></HomeWorld></Home><StartingTechs>";
  for (const auto& [field, count] : {std::pair{"Propulsion", 11},
                                     {"Armor", 10},
                                     {"Electronics", 10},
                                     {"BioTechs", 11},
                                     {"Construction", 22},
                                     {"Weapons", 43}}) {
    text += FormatString("<%1%>", field);
    for (int i = 0; i < count; ++i) text += "<Tech>-1</Tech>";
    text += FormatString("</%1%>", field);
  }
  Write("t/a.xml", text + "</StartingTechs></Template>");
  Write("t/a_lang.xml", "<Template/>");
  RaceTemplate read;
  ReadRaceTemplate("t/a.xml", false, read);
  const std::string log = Log("errorlog.txt");
  const char* const mistakes[] = {"its Treasury is no whole number: plenty",
                                  "its StartinPopulation is no whole number: 4 billion",
                                  "its Barracks is no whole number: ",
                                  "its Trade is no whole number: two",
                                  "its Propulsion has 11 technologies instead of 12",
                                  "its Weapons has 43 technologies instead of 42",
                                  "some of its figures name nothing"};
  for (const char* mistake : mistakes)
    EXPECT_NE(log.find(FormatString("In the race template t/a.xml, %1%", mistake)), std::string::npos) << mistake;
  EXPECT_EQ(std::ranges::count(log, '\n'), std::ssize(mistakes)) << log;
}

TEST_F(Templates, AreFoundInThePlayersTheModsAndTheGamesFolder) {
  std::filesystem::create_directory("races");
  std::filesystem::copy(contentFolder_ / "races/Race03", "races/Race03", std::filesystem::copy_options::recursive);
  std::filesystem::copy(contentFolder_ / "races/Race04", "races/Race04", std::filesystem::copy_options::recursive);
  Write("mods/m_lang/races/Race03/templates/Default.xml", "<Template immutable='false'/>");
  Write("mods/m_lang/races/Race03/templates/Default_lang.xml", "<Template name='Modded'/>");
  Write("mods/m_lang/races/Race03/templates/Broken.xml", "<Template>");
  Write("mods/m_lang/races/Race03/templates/TextsMissing.xml", "<Template/>");
  Write("mods/m_lang/races/Race04/templates/Default_lang.xml", "<Template>");
  EnableMods({"m_lang"});
  RaceTemplate mine = Make("Mine");
  WriteRaceTemplate(3, mine);
  // What can't be read doesn't hide the sound one behind it.
  Write("mods/m_lang/races/Race04/templates/Default.xml", "<Template>");
  Write(GetUserDataFolder() + "/races/Race04/templates/Default.har", "no archive");

  RaceTemplateStore store;
  LoadAllRaceTemplates(store);
  EXPECT_EQ(Names(store, 3), "Mine, Modded*, ");
  EXPECT_EQ(Names(store, 4), "Default*, ");
  EXPECT_NE(Log("errorlog.txt").find("races/Race04/templates/Default.xml is left out"), std::string::npos);
  EXPECT_NE(Log("errorlog.txt").find("races/race04/templates/default_lang.xml are left out"), std::string::npos);
  EXPECT_EQ(FindRaceTemplateIndex(store, "x/DEFAULT.har", 3), 1u);
  EXPECT_EQ(FindStandardTemplate(store, 3)->name, "Modded") << "not the player's, which comes before it";
  EXPECT_EQ(FindStandardTemplate(store, 12), nullptr);
  EXPECT_FALSE(FindRaceTemplateIndex(store, "default", 12));

  // Only the player's own can be deleted.
  DeleteRaceTemplate(store, 3, 1);
  DeleteRaceTemplate(store, 4, 0);
  DeleteRaceTemplate(store, 4, 7);
  DeleteRaceTemplate(store, 3, 0);
  EXPECT_EQ(Names(store, 3) + Names(store, 4), "Modded*, Default*, ");
  EXPECT_TRUE(FileExists("races/Race03/templates/Default.har"));
  EXPECT_FALSE(FileExists(GetUserDataFolder() + "/races/Race03/templates/Mine.har"));
  EXPECT_NE(Log("critical.txt").find("Attempting to delete an immutable template: race 4, template Default.har"),
            std::string::npos);
}

TEST_F(Templates, KeepToTheirOwnFilesWhenTwoShareAName) {
  RaceTemplate original = Make("Mine");
  WriteRaceTemplate(3, original);
  const std::string folder = GetUserDataFolder() + "/races/Race03/templates/";
  for (const char* end : {".har", "_lang.har"})
    std::filesystem::copy(folder + "Mine" + end, folder + "Mine v1.2" + end);
  RaceTemplateStore store;
  LoadAllRaceTemplates(store);
  ASSERT_EQ(Names(store, 3), "Mine, Mine, ");
  const unsigned copy = *FindRaceTemplateIndex(store, "Mine v1.2.har", 3);
  store.lists[3][copy].race->treasury = 7;
  WriteRaceTemplate(3, store.lists[3][copy]);
  RaceTemplate read;
  for (const char* name : {"Mine.har", "Mine v1.2.har"}) {
    ReadRaceTemplate(folder + name, true, read);
    EXPECT_EQ(read.race->treasury, read.fileName == "Mine.har" ? 0 : 7);
  }
  DeleteRaceTemplate(store, 3, copy);
  EXPECT_TRUE(FileExists(folder + "Mine.har") && FileExists(folder + "Mine_lang.har"));
  EXPECT_FALSE(FileExists(folder + "Mine v1.2.har") || FileExists(folder + "Mine v1.2_lang.har"));
}

TEST_F(Templates, CostWhatTheGameAsksWhenAModsPricesCantBeRead) {
  std::filesystem::create_directory("gamedata");
  std::filesystem::copy(contentFolder_ / "gamedata/trait_costs.xml", "gamedata/trait_costs.xml");
  Write("mods/m/gamedata/trait_costs.xml", "<TraitCosts>");
  EnableMods({"m"});
  AttributePointManager prices;
  EXPECT_EQ(prices.GetAptitudeCost("Farming", 75), 4);
  EXPECT_NE(Log("modding.txt").find("mods/m/gamedata/trait_costs.xml can't be read"), std::string::npos);
  ModManager::Instance().mods[0].enabled = false;  // as the player may do next
  EXPECT_EQ(prices.GetAptitudeCost("Farming", 75), 4);
}

TEST_F(Templates, GetNamesAndFilesOfTheirOwn) {
  RaceTemplateStore store;
  const auto add = [&](const std::string& name) { return store.lists[0][*AddRaceTemplate(store, 0, Make(name))].name; };
  EXPECT_EQ(add("Mine"), "Mine");
  EXPECT_EQ(add("Mine"), "Mine (01)");
  EXPECT_EQ(add("MINE"), "MINE (02)");  // (01) would share a file with the one above
  EXPECT_EQ(add("v.2"), "v.2");
  EXPECT_EQ(add("v_2"), "v_2 (01)");
  store.lists[0].front().fileName = "Default.har";  // shown under another name
  EXPECT_EQ(add("default"), "default (01)");
  EXPECT_EQ(AddRaceTemplate(store, 11, Make("x")), std::nullopt);
}

// The game's own eleven.
class ShippedTemplates : public Templates {
 protected:
  ShippedTemplates() { std::filesystem::current_path(contentFolder_); }
  ~ShippedTemplates() override {
    for (const auto& table : technologyTables) {
      for (TECHFIELD& technology : table) std::ranges::fill(technology.level, 0);
    }
  }
};

TEST_F(ShippedTemplates, CanBePlayedAndPaidFor) {
  RaceTemplateStore store;
  LoadAllRaceTemplates(store);
  EXPECT_EQ(Log("errorlog.txt"), "");
  AttributePointManager::Instance().Reload();
  for (int race = 0; race < raceSlots; ++race) {
    const std::optional<unsigned> index = FindRaceTemplateIndex(store, "default", race);
    ASSERT_TRUE(index) << race;
    const RaceTemplate& entry = store.lists[race][*index];
    EXPECT_TRUE(entry.immutable);
    if (!entry.race->advancedRace) {
      const int remaining = AttributePointManager::Instance().GetPointsRemaining(entry);
      EXPECT_TRUE(remaining >= 0 && remaining < 10) << race << ": " << remaining;
    }
    EXPECT_LE(entry.race->positionFromTheSun, entry.race->numberOfPlanetsInSystem);
    EXPECT_EQ(entry.race->farmers + entry.race->workers + entry.race->scientists, 100u);
    EXPECT_FALSE(entry.race->description.empty());

    // Ships need an engine, a generator and armour; battles a hand weapon.
    CodeArray<ComponentKind, int, 10> known = {};
    for (const ResearchField field : allResearchFields) {
      const std::vector<i32>& levels = entry.startingTechs[field];
      ASSERT_EQ(levels.size(), technologyCounts[field]) << race;
      for (std::size_t i = 0; i < levels.size(); ++i) {
        const TECHFIELD& technology = technologyTables[field][i + 1];
        if (levels[i] >= 1) ++known[technology.componentKind];
        EXPECT_TRUE(levels[i] >= 1 || !technology.required) << race << " lacks " << technology.name;
      }
    }
    for (const ComponentKind kind :
         {ComponentKind::Engine, ComponentKind::Generator, ComponentKind::Armor, ComponentKind::HandWeapon})
      EXPECT_GE(known[kind], 1) << race << " kind " << ToNumber(kind);
  }
}

TEST_F(ShippedTemplates, KnowAllThatTheirFirstShipsAreBuiltOf) {
  RaceTemplateStore store;
  LoadAllRaceTemplates(store);
  for (int race = 0; race < raceSlots; ++race) {
    const RaceTemplate& entry = store.lists[race].at(0);
    for (const ResearchField field : allResearchFields) {
      for (u32 i = 0; i < technologyCounts[field]; ++i) {
        technologyTables[field][i + 1].level[race] = entry.startingTechs[field].at(i);
      }
    }
    for (TECHFIELD& equipment : technologyTables[ResearchField::Equipment]) equipment.level[race] = 1;
  }
  for (SHIP_DESIGN design : shipDesignDefaults) {
    const std::string who = std::string(design.name) + " of race " + std::to_string(design.raceId);
    std::ranges::replace(design.weaponTechs, WeaponTech::ProtonTorpedoes, WeaponTech::None);  // fitted once known
    EXPECT_GE(quorvex_helpers::GetDesignAvailableSpace(design), 0) << who;
    EXPECT_LE(quorvex_helpers::GetDesignPowerUsage(false, design), i32(listHulls[design.shipType].power)) << who;
    const auto isKnown = [&](Technology part) { return !part.tech || GetTechRecord(part).level[design.raceId] >= 1; };
    for (const CoreSlot slot : allCoreSlots)
      EXPECT_TRUE(isKnown(TechnologyIn(design.core, slot))) << who << ", core " << int(slot);
    for (const WeaponTech weapon : design.weaponTechs)
      EXPECT_TRUE(isKnown(TechnologyOf(weapon))) << who << ", weapon " << int(weapon);
  }
}

// Parts shrink as they are refined, so the first level is the tightest fit.
TEST_F(ShippedTemplates, HaveDesignsThatFitTheirHullsOnceAllIsKnown) {
  for (const auto& table : technologyTables) {
    for (TECHFIELD& technology : table) std::ranges::fill(technology.level, 1);
  }
  for (const auto* designs : {&shipDesignDefaults, &stationDesignDefaults, &fighterDesignDefaults}) {
    for (const SHIP_DESIGN& design : *designs)
      EXPECT_TRUE(HasRoomAndPower(design)) << design.name << " of race " << design.raceId;
  }
}
