// Transmissions, from either end.
#include "ai/talks/TalkSupport.h"
#include "app/whole_game/Ruler.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"

bool Ruler::Say(const std::string& beginning) {
  const std::optional<int> row = currentScreenId == Screen::Diplomacy ? FindRow(beginning) : std::nullopt;
  if (!row) return false;
  const IntRect line = talkView::GetOptionRow(*row);
  ClickBar(player, {line.left, line.top, line.left + 40, line.top + 18});
  return true;
}

// He signs nothing that he hasn't asked for, but takes a surrender.
void Ruler::HearCaller() {
  if (diplomacyContext.page == TalkPage::FirstContact) Picture("contact");
  if (diplomacyContext.proposal == DiplomaticOption::Surrender && Say("Agree")) return;
  for (const char* words : {"Open", "Continue", "Refuse", "End"})
    if (Say(words)) return;
  player.Tap(SDLK_ESCAPE);
}

void Ruler::Call(int race) {
  player.Tap(SDLK_F8);
  Await([] { return currentScreenId == Screen::Relations; }, "no screen of relations");
  player.Frames(10);
  const auto block = std::ranges::find(relationsView::screen.raceBlocks, race, &relationsView::RaceBlock::race);
  Need(block != relationsView::screen.raceBlocks.end(), "no portrait");
  player.MoveTo(GetMiddle(*block->portrait));
  Await([&] { return block->communicateButton->GetOpacity() == 100; }, "no button to call");
  player.Click(block->communicateButton.get());
  Need(currentScreenId == Screen::Diplomacy, "no connection");
  Say("Offer a friendly");
}

void Ruler::HangUp() {
  for (int i = 0; i < 10 && currentScreenId != Screen::GalaxyMap; ++i) {
    if (!Say("End")) player.Tap(SDLK_ESCAPE);
  }
  Await([] { return currentScreenId == Screen::GalaxyMap && galaxyMapView::GetInputDelay() == 0; }, "no way back");
}
