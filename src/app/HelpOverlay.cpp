#include "app/HelpOverlay.h"

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"

namespace {

// The game has no such pictures. They show only if a language or a mod brings them; else the help lies over the screen.
struct HelpPage {
  Screen screen;  // None: a page of the managed interface
  const char* picture;
  HelpTopic page;
};
constexpr HelpPage screenPages[] = {{Screen::NewGame, "Help/Help_GameSetup.tga", HelpTopic::GameSetup},
                                    {Screen::Sector, "Help/Help_SectorView.tga", HelpTopic::TacticalCombat},
                                    {Screen::Research, "Help/Help_ResearchView.tga", HelpTopic::TechResearch},
                                    {Screen::Discovery, "Help/Help_TechView.tga", HelpTopic::Tech},
                                    {Screen::ShipDesign, "Help/Help_ShipDesignView.tga", HelpTopic::ShipDesign},
                                    {Screen::GalaxyMap, "Help/Help_GalaxyView.tga", HelpTopic::GalaxyMap},
                                    {Screen::Council, "Help/Help_CouncilVote.tga", HelpTopic::GalacticCouncil},
                                    {Screen::Statistics, "Help/Help_StatsView.tga", HelpTopic::Stats},
                                    {Screen::Invasion, "Help/Help_InvasionView.tga", HelpTopic::Invasion},
                                    {Screen::Relations, "Help/Help_RelationsView.tga", HelpTopic::Relations},
                                    {Screen::RaceReport, "Help/Help_ReportView.tga", HelpTopic::Report},
                                    {Screen::Diplomacy, "Help/Help_DiplomacyView.tga", HelpTopic::Communication},
                                    {Screen::Opponents, "Help/Help_OpponentsView.tga", HelpTopic::OpponentSelection}};
constexpr HelpPage managedPages[] = {{Screen::None, "Help/Help_SelectRace.tga", HelpTopic::SelectRace},
                                     {Screen::None, "Help/Help_CustomizeRace1.tga", HelpTopic::CustomizeRaceGeneral},
                                     {Screen::None, "Help/Help_CustomizeRace2.tga", HelpTopic::CustomizeRaceTraits},
                                     {Screen::None, "Help/Help_CustomizeRace3.tga", HelpTopic::CustomizeRaceTechnology},
                                     {Screen::None, "Help/Help_StatsRace.tga", HelpTopic::RaceStats}};

HelpPage FindHelpPage() {
  const auto managed = ManagedInterface::Instance();
  if (managed->IsVisible())
    for (const HelpPage& page : managedPages)
      if (page.page == managed->GetHelpTopic()) return page;
  if (currentScreenId == Screen::Planet)
    return pAsh->IsOwnView() ? HelpPage{Screen::Planet, "Help/Help_PlanetView.tga", HelpTopic::Colony}
                             : HelpPage{Screen::Planet, "Help/Help_PlanetView2.tga", HelpTopic::Planet};
  for (const HelpPage& page : screenPages)
    if (page.screen == currentScreenId) return page;
  return {currentScreenId, nullptr, {}};
}

class CloseHelp : public ModalDialogue::Callback {
  void operator()(ModalDialogue&, int, int) override { ToggleHelpOverlay(); }
} closeHelp;

}  // namespace

void ToggleHelpOverlay() {
  if (!pAsh || !pAsh->modalDialogue) return;
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  const bool dialogueOpen = dialogue.GetWindow().IsVisible();
  if (dialogueOpen && !pAsh->helpOverlayShown) return;  // another dialogue has the screen
  if (currentScreenId == Screen::Sector && !tactical.tacticalPaused && !dialogueOpen) return;
  const HelpPage help = !dialogueOpen ? FindHelpPage() : HelpPage{};
  pAsh->helpOverlayShown = help.picture != nullptr;
  if (pAsh->helpOverlayShown) {
    constexpr IntRect picture{0, 0, 1024, 768};
    dialogue.Setup({.title = helpTitles[help.page],
                    .text = screenHelpText[help.page],
                    .buttons = {dialogueOptionText[DialogueOption::Close]},
                    .callback = &closeHelp,
                    .image = LocaleManager::Instance().GetLocalizedPath(help.picture),
                    .imageRect = picture,
                    .revealInterval = 1.0f / 30});
  }
  dialogue.Show(pAsh->helpOverlayShown, dialogueFade);
  dialogue.ShowHelpOverlay(pAsh->helpOverlayShown, help.page);
}
