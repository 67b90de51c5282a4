// The years before the war.
#include "app/whole_game/Chapters.h"
#include "data/Technologies.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"
#include "screens/research_design/TechScreen.h"
#include "support/SavedGame.h"

namespace {

void ClickTech(Ruler& ruler, Technology tech) {
  const TechListPlace& place = techListLayout[tech.field];
  const std::vector<int>& list = techScreen.techList[tech.field];
  const int row = int(std::ranges::find(list, tech.tech) - list.begin());
  ruler.Need(row < std::min(int(list.size()), place.visible), "the technology is not listed");
  const int top = place.rowsTop + row * techRowHeight;
  ClickBar(ruler.player, {place.panel.left, top, place.panel.left + 100, top + techRowHeight});
}

void ClickInSaves(Ruler& ruler, const std::string& name) {
  SaveGameInterface& saves = *pAsh->saveGameInterface;
  ruler.Await([&] { return saves.IsVisible() && saves.IsFadeDone(); }, "no window of saves");
  ruler.Need(ruler.player.Click(saves.FindChild(name)), "no " + name);
}

}  // namespace

void FoundColony(Ruler& ruler) {
  const u32 capital = GetOwnRace().GetCapitalPlanet(), colonies = GetOwnRace().colonyCount;
  const auto findSettlers = [] { return FindOwnShips(ShipType::Transport, ShipRole::Colonizer); };
  ruler.VisitColony(capital);
  if (findSettlers().empty())
    ruler.OrderShips(ShipType::Transport, FindBranch(ShipType::Transport, ShipRole::Colonizer), 1);
  ruler.Picture("capital");
  ruler.Return();
  ruler.RuleUntil([&] { return GetOwnRace().colonyCount > colonies; }, "colony", 40,
                  [&] {
                    Explore(ruler);
                    for (const u32 id : findSettlers())
                      if (IsShipIdle(id) && FindRoomiestPlanet()) ruler.SendToPlanet(id, SDLK_c, FindRoomiestPlanet());
                  });
  ruler.VisitColony(GetOwnRace().colonies[colonies]);
  ruler.Picture("colony");
  ruler.player.Click(backBufferWidth / 2, backBufferHeight / 2);  // the notice of its founding
  if (pAsh->textEntry.textEntryActive) ruler.player.Tap(SDLK_RETURN);
  ruler.Return();
}

// A cruiser with as many guns as it has room and power for.
void DesignWarship(Ruler& ruler) {
  GamePlayer& player = ruler.player;
  const SHIP_DESIGN& design = designScreen.editedDesign;
  ruler.PressOnMap("Design");
  ClickBar(player, GetDesignCell(ShipType::Cruiser, warshipBranch));
  ClickBar(player, designSlotRects[firstWeaponPosition]);
  for (int i = 0; i < 18 && HasRoomAndPower(design); ++i) ClickBar(player, GetSlotControl(0, SlotControl::More));
  if (!HasRoomAndPower(design)) ClickBar(player, GetSlotControl(0, SlotControl::Fewer));
  ClickBar(player, nameField);
  player.Type("Last Word");
  player.Tap(SDLK_RETURN);
  ruler.Picture("design");
  player.Tap(SDLK_s);
  ruler.Need(ReadText(GetStoredDesign().name) == "Last Word" && !designScreen.designChanged, "the design is not saved");
  ruler.Return();
}

void ResearchTranslator(Ruler& ruler) {
  constexpr Technology translator = Tech::UniversalTranslator;
  const int level = GetOwnRace().GetTechLevel(translator);
  ruler.PressOnMap("Techs");
  for (int y = 0; y < backBufferHeight && GetOwnRace().focusedField != translator.field; ++y)
    if (IsOnFieldLabel(translator.field, y)) ClickBar(ruler.player, {100, y + 10, 100, y + 10});
  if (!GetOwnRace().IsFocusedTech(translator.field, translator.tech)) ClickTech(ruler, translator);
  ruler.Need(GetOwnRace().IsFocusedTech(translator.field, translator.tech), "nobody works on the translator");
  ruler.Picture("research");
  ruler.Return();
  ruler.RuleUntil([&] { return GetOwnRace().GetTechLevel(translator) > level; }, "translator", 40,
                  [&] { Prepare(ruler); });
}

void MeetRival(Ruler& ruler) {
  ruler.RuleUntil([] { return IsInContact(GetOwnRace().GetRelation(rival)); }, "contact", 60, [&] { Prepare(ruler); });
  ruler.Need(ruler.chronicle.screens.contains(Screen::Diplomacy), "the strangers never called");
}

// He asks every year, and meets what they want for it.
void SignTreaty(Ruler& ruler) {
  ruler.RuleUntil([] { return GetOwnRace().HasAgreement(rival, Agreement::TradeRoutes); }, "treaty", 20,
                  [&] {
                    Prepare(ruler);
                    ruler.Call(rival);
                    if (ruler.Say("Propose") && ruler.Say("Trade treaty")) ruler.Say("Agree");
                    if (GetOwnRace().HasAgreement(rival, Agreement::TradeRoutes)) ruler.Picture("treaty");
                    ruler.HangUp();
                  });
}

// He plays a year too far and takes it back.
void SaveAndLoad(Ruler& ruler) {
  const auto describe = [] {
    return std::tuple(gameState.turn, gameState.objectCount, GetOwnRace().treasury, GetRival().treasury,
                      GetOwnRace().GetPopulationTotal(), GetOwnRace().HasAgreement(rival, Agreement::TradeRoutes));
  };
  const auto saved = describe();
  ruler.OpenGameMenu();
  ruler.Press("btnSaveGame");
  for (const char* name : {"3", "Txt"}) ClickInSaves(ruler, name);
  ruler.player.Type("Before the war");
  ClickInSaves(ruler, "Save");
  ruler.player.Frames(30);
  ruler.CloseGameMenu();
  ruler.EndYear();

  ruler.OpenGameMenu();
  ruler.Press("btnLoadGame");
  ClickInSaves(ruler, "3");
  ruler.Picture("load");
  ClickInSaves(ruler, "Load");
  ruler.player.Frames(5);
  if (IsAsked()) ruler.Answer(0);
  ruler.Await([&] { return gameState.turn == std::get<0>(saved) && galaxyMapView::GetInputDelay() == 0; }, "no load");
  ruler.Picture("loaded");
  EXPECT_EQ(describe(), saved);
}
