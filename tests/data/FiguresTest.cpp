// The compiled tables must fit together: who changes a figure or a text finds here what relies on it.
#include <set>

#include "data/Buildings.h"
#include "data/DataFixture.h"
#include "data/DiplomacyMenus.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/Worlds.h"
#include "data/designs/DesignTables.h"
#include "data/files/XmlDocument.h"
#include "data/texts/TextTables.h"

TEST(Figures, LeadFromEveryTechnologyToItsComponentAndBack) {
  const CodeArray<ComponentKind, std::size_t, 10> rows = {
      {1, listEngines.size(), listGenerators.size(), listArmors.size(), listElectronics.size(), listBiotech.size(),
       listWeapons.size(), ListConstruction.size(), listAllMisc.size(), listAllMisc.size()}};
  for (const ResearchField field : allTechnologyFields) {
    ASSERT_EQ(technologyTables[field].size(), technologyCounts[field] + 1);
    for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
      const TECHFIELD& record = technologyTables[field][tech];
      ASSERT_LE(record.componentKind, ComponentKind::Special) << record.name;
      EXPECT_LT(record.componentIndex, rows[record.componentKind]) << record.name;
      EXPECT_TRUE(*record.name && *record.description && *record.bitmap) << ToNumber(field) << " " << tech;
      if (record.componentKind >= ComponentKind::HandWeapon) {
        EXPECT_EQ(listAllMisc[Special(record.componentIndex)].field, field) << record.name;
        EXPECT_EQ(listAllMisc[Special(record.componentIndex)].tech, tech) << record.name;
      }
    }
  }
}

TEST(Figures, KeepWeaponsAndModifiersInBounds) {
  for (const WeaponRecord& weapon : listWeapons) {
    EXPECT_LE(weapon.minDmg, weapon.maxDmg) << weapon.name;
    EXPECT_LE(weapon.special, WeaponEffect::WeakenEnergy) << weapon.name;
  }
  for (const TechStat stat : {TechStat::WasteControl, TechStat::PollutionResistance}) {  // everything at level 10
    int sum = 0;
    for (const ModifierRecord& record : listBiotech)
      sum += record.stat[stat] ? record.stat[stat] + 9 * record.perLvl : 0;
    EXPECT_LE(sum, 100);
  }
  for (const SpecialRecord& special : listAllMisc) {
    EXPECT_TRUE(special.field != ResearchField::Construction ||
                special.stat3 == 0);  // the sums over that field read it as farming
  }
}

TEST(Figures, NameOnlyWhatExistsInDesigns) {
  const RecordTable<SHIP_DESIGN>* tables[] = {&shipDesigns,      &stationDesigns,  &colonyDesigns,
                                              &shipyardsDesigns, &stargateDesigns, &missileDesigns,
                                              &fighterDesigns,   &probeDesigns,    &independentsDesigns};
  for (const auto* table : tables) {
    for (const SHIP_DESIGN& design : *table) {
      const std::string who = std::string(design.name) + " of " + std::to_string(design.raceId);
      for (const CoreSlot slot : allCoreSlots)
        EXPECT_LE(design.core[slot], technologyCounts[GetCoreField(slot)]) << who;
      for (int i = 0; i < 8; ++i) {
        EXPECT_TRUE(listAllMisc.Find(design.specials[i])) << who;
        const TECHFIELD& weapon = GetTechRecord(TechnologyOf(design.weaponTechs[i]));
        if (design.weaponTechs[i] == WeaponTech::None) continue;
        EXPECT_EQ(weapon.componentKind, ComponentKind::ShipWeapon) << who;
        EXPECT_LE(GetWeaponRecord(design.weaponTechs[i]).size, ToNumber(design.shipType)) << who;
        EXPECT_TRUE(design.emplacements[i] >= 1 && design.emplacements[i] <= 19 && design.mounts[i] <= Mount::Heavy)
            << who;
      }
    }
  }
  EXPECT_STREQ(shipDesigns[5].name, "Colonizer");
  EXPECT_EQ(shipDesigns[(10 * 4 + 3) * 4 + 3].raceId, 10u);
  EXPECT_EQ(independentsDesigns[255].raceId, 26u);
}

TEST(Figures, LetBuildingsGrowLevelByLevel) {
  for (const Building kind : allBuildings) {
    const auto& levels = GetBuildingTable(kind);
    for (std::size_t level = 0; level < levels.size(); ++level) {
      EXPECT_EQ(GetWorth(levels[level]), i32(level));
      EXPECT_TRUE(levels[level].nextLevel == 0 || levels[level].nextLevel == i32(level) + 1);
    }
  }
}

TEST(Texts, FillOnlyPlacesThatAreKnownWhenTheyAreSaid) {
  // "%6" and so on stand for the matter of the proposal; everything may name year, races and governments.
  const auto allowed = [](std::size_t block) -> std::string {
    if (block == 23 || block == 24 || block == 26) return "6";
    if (block == 25 || (block >= 27 && block <= 30) || block >= 56) return "7";
    if (block == 33 || block == 41) return "8";
    if (block == 38 || block == 40) return "9";
    if (block == 32 || block == 39) return "t";
    return block == 34 ? "q" : "";
  };
  for (std::size_t line = 1; line < proposals.Size(); ++line) {
    const std::string text = proposals[line];
    const std::size_t block = (line - 1) / 5;
    EXPECT_EQ(text.empty(), (line - 1) % 5 >= proposalCounts[block]) << line;
    for (std::size_t at = text.find('%'); at != std::string::npos; at = text.find('%', at + 1)) {
      const char place = at + 1 < text.size() ? text[at + 1] : ' ';
      EXPECT_TRUE((place >= '1' && place <= '5') || allowed(block).find(place) != std::string::npos) << text;
    }
  }
  for (std::size_t count = 0; count < responseCounts.size(); ++count) {
    const std::size_t first = count == 0 ? 11 : count == 1 ? 26 : 26 + 5 * count;
    for (std::size_t i = 0; i < responseCounts[count]; ++i) EXPECT_STRNE(responses[Reply(first + i)], "") << first + i;
  }
}

TEST(ShippedFiles, NameEnoughStarsDifferently) {
  XmlDocument document;
  document.Load("gamedata/star_names.xml", false);
  std::set<std::string> names;
  std::size_t count = 0;
  document.GetRootElement().GetChild("starNames").ForEachChild("name", [&](XmlElement& name) {
    names.insert(name.GetText());
    ++count;
  });
  EXPECT_GE(count, 210u);
  EXPECT_EQ(names.size(), count);
}

TEST(ShippedFiles, HoldTheHelpOfEveryScreen) {
  XmlDocument help;
  help.Load("lang/en/gamedata/help_def.xml", false);
  std::vector<int> texts;
  help.GetRootElement().GetChild("Screens").ForEachChild("Screen", [&](XmlElement& screen) {
    texts.push_back(0);
    screen.ForEachChild("Item", [&](XmlElement& item) { texts.back() += !item.GetText().empty(); });
  });
  constexpr auto topics = CodesFromTo<HelpTopic::RaceCustomization, HelpTopic::RaceStats>();
  ASSERT_EQ(texts.size(), std::size(topics));
  for (const HelpTopic topic : topics)
    EXPECT_EQ(texts[ToNumber(topic)] > 0, topic != HelpTopic::LastTurnEvents) << int(topic);
}
