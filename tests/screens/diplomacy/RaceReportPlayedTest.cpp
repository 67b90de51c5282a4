#include "screens/diplomacy/RaceReportPanels.h"

#include "galaxy/Places.h"
#include "gui/Window.h"
#include "gui/controls/Accordion.h"
#include "gui/controls/Label.h"
#include "gui/controls/TextBox.h"
#include "race/diplomacy/Contact.h"
#include "screens/diplomacy/RaceReportScreen.h"
#include "support/GameFixture.h"
#include "support/MapPlayer.h"

using namespace raceReportView;

namespace {

std::vector<std::string> GetLines(const GuiControl* box) {
  std::vector<std::string> lines;
  for (const auto& line : dynamic_cast<const TextBox&>(*box).GetLines()) lines.push_back(line->GetText());
  return lines;
}

class RaceReport : public GameFixture {
 protected:
  RaceReport() {
    StartNewGalaxy();
    shown = game->playerRaceId == 1 ? 2 : 1;
  }
  RelationMemory& Memory() { return Player().relationMemory[shown]; }
  Report MakeReport() { return {shown, Memory()}; }

  int shown;
};

using Lines = std::vector<std::string>;

}  // namespace

TEST_F(RaceReport, GroupsEventsByYearNewestFirst) {
  Memory().events = {{2251, "a"}, {2251, "b"}, {2254, "c"}};
  EXPECT_EQ(GetLines(CreateEventsPanel(MakeReport()).get()), (Lines{"Year 2254", "- c", "Year 2251", "- b", "- a"}));
  Memory().events.clear();
  EXPECT_FALSE(CreateEventsPanel(MakeReport())->GetAllowTruncation()) << "no arrows without lines";
}

TEST_F(RaceReport, ListsKnownAlliesAndEnemiesThatStillLive) {
  Memory().knownRelations = {{3, Relation::Alliance},
                             {4, Relation::AtWar},
                             {5, Relation::HolyWar},
                             {6, Relation::AtWar},
                             {99, Relation::AtWar}};
  game->races[6]->colonyCount = 0;
  ASSERT_TRUE(game->races[6]->DefeatCheck());
  const auto panel = CreateRelationsPanel(MakeReport());
  EXPECT_EQ(GetLines(panel->FindSection("Allies")).size(), 1u);
  EXPECT_EQ(GetLines(panel->FindSection("Enemies")).size(), 1u);
}

TEST_F(RaceReport, KeepsEveryTraitInThePanelBelowTheDescription) {
  for (shown = 0; shown < raceSlots; ++shown) {
    if (shown == int(game->playerRaceId)) continue;
    LearnRaceDetails(shown, int(game->playerRaceId));
    const auto panel = CreateDetailPanel(MakeReport());
    for (const auto& part : panel->GetChildren())
      EXPECT_LE(part->GetPosition().y + part->GetHeight(), panel->GetHeight()) << "race " << shown;
  }
}

// Only a system where the race alone was seen is painted.
TEST_F(RaceReport, PaintsTheRacesTerritory) {
  for (auto& cell : Player().presence) std::fill(std::begin(cell), std::end(cell), 0u);
  const auto countMarks = [&] { return CreateTerritoryPanel(MakeReport(), 300)->GetChildren().size() - 1; };
  EXPECT_EQ(countMarks(), 0u);
  const STAR_DEF& star = *FindStar(1);
  auto& cell = Player().presence[GetCellIndex(star.sector, star.subSector)];
  cell[shown] = 1;
  EXPECT_EQ(countMarks(), 1u);
  cell[7] = 1;
  EXPECT_EQ(countMarks(), 0u);
}

TEST(PlayedRaceReport, OpensAtTheNewestEventsAndBearsAnyRace) {
  PreparePlayer("report", 1024, 768);
  const int code = RunGame("report", [](GamePlayer& player) {
    StartMap(player);
    const auto open = [&](int race) {
      player.Run([=] {
        SetScreen(Screen::RaceReport);
        RaceReportView(*pAsh, race);
      });
      Look(player, "report_of" + std::to_string(race));
    };
    for (u32 year = 2160; year < 2180; ++year)
      pAsh->races[pAsh->playerRaceId]->relationMemory[1].events.push_back({year, "War"});
    open(1);
    const auto* events = dynamic_cast<const TextBox*>(GetReportWindow()->FindChild("EventsTb"));
    ASSERT_TRUE(events);
    EXPECT_EQ(events->GetFirstVisibleLine(), events->GetMinimumFirstLine());
    EXPECT_GT(events->GetLineHeight() * float(events->GetLineCount()), events->GetHeight());

    for (const int stranger : {12, -1}) {
      open(stranger);
      player.Tap(SDLK_ESCAPE);
      EXPECT_EQ(currentScreenId, Screen::Relations);
    }
  });
  EXPECT_EQ(code, 0);
}
