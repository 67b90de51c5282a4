#include "app/CAsh.h"
#include "app/Input.h"
#include "data/LocaleManager.h"
#include "data/TextTables.h"
#include "fleet/TacticalRound.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"

namespace {

constexpr int noPage = 22;

struct HelpPage {
  int screen;  // or page of the managed interface
  const char* picture;
  int page;
};
constexpr HelpPage screenPages[] = {{4, "Help/Help_GameSetup.tga", 4},        {5, "Help/Help_SectorView.tga", 11},
                                    {6, "Help/Help_ResearchView.tga", 10},    {7, "Help/Help_TechView.tga", 14},
                                    {15, "Help/Help_ShipDesignView.tga", 12}, {18, "Help/Help_GalaxyView.tga", 3},
                                    {19, "Help/Help_CouncilVote.tga", 16},    {20, "Help/Help_StatsView.tga", 13},
                                    {25, "Help/Help_InvasionView.tga", 2},    {28, "Help/Help_RelationsView.tga", 8},
                                    {29, "Help/Help_ReportView.tga", 9},      {30, "Help/Help_DiplomacyView.tga", 1},
                                    {31, "Help/Help_OpponentsView.tga", 6}};
constexpr HelpPage managedPages[] = {{17, "Help/Help_SelectRace.tga", 17},
                                     {18, "Help/Help_CustomizeRace1.tga", 18},
                                     {19, "Help/Help_CustomizeRace2.tga", 19},
                                     {20, "Help/Help_CustomizeRace3.tga", 20},
                                     {21, "Help/Help_StatsRace.tga", 21}};

HelpPage FindHelpPage() {
  const auto managed = ManagedInterface::Instance();
  if (managed->IsVisible())
    for (const HelpPage& page : managedPages)
      if (page.page == managed->GetHelpTopic()) return page;
  constexpr int planetScreen = 22;
  if (currentScreenId == planetScreen)
    return pAsh->viewOrigin == 1 ? HelpPage{planetScreen, "Help/Help_PlanetView.tga", 7}
                                 : HelpPage{planetScreen, "Help/Help_PlanetView2.tga", 15};
  for (const HelpPage& page : screenPages)
    if (page.screen == currentScreenId) return page;
  return {currentScreenId, nullptr, noPage};
}

}  // namespace

void ToggleHelpOverlay() {
  if (!pAsh || !pAsh->modalDialogue) return;
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  const bool dialogueOpen = dialogue.GetWindow().IsVisible();
  if (dialogueOpen && !pAsh->helpOverlayShown) return;  // another dialogue has the screen
  if (currentScreenId == 5 && !tactical.tacticalPaused && !dialogueOpen) return;
  // Its own button may have closed it.
  const bool open = !(dialogueOpen && pAsh->helpOverlayShown);
  const HelpPage help = open ? FindHelpPage() : HelpPage{0, nullptr, noPage};
  pAsh->helpOverlayShown = open && help.picture;
  if (pAsh->helpOverlayShown) {
    constexpr IntRect picture{0, 0, 1024, 768};
    const auto page = static_cast<std::size_t>(help.page);
    dialogue.Setup(helpTitles[page], screenHelpText[page], 0, LocaleManager::Instance().GetLocalizedPath(help.picture),
                   &ModalDialogue::GenericCloseModalCallback::Instance(), "CLOSE", "", "", true, 1.0f / 30, &picture);
  }
  dialogue.Show(pAsh->helpOverlayShown, 0.5f);
  dialogue.ShowHelpOverlay(pAsh->helpOverlayShown, help.page);
}
