#include "app/RegisterScreens.h"

#include "app/TextEntry.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/OfficeScreen.h"
#include "screens/diplomacy/RaceReportScreen.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/diplomacy/council/CouncilScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/galaxy_map/MapHandlers.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/planet/PlanetInput.h"
#include "screens/presentation/ColonyNews.h"
#include "screens/presentation/StatisticsScreen.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/presentation/broadcast/BroadcastScreen.h"
#include "screens/presentation/invasion/InvasionScreen.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DiscoveryScreen.h"
#include "screens/research_design/TechScreen.h"
#include "screens/sector/SectorScreen.h"
#include "screens/setup/CustomizeRaceScreen.h"
#include "screens/setup/MainMenu.h"
#include "screens/setup/NewGameScreen.h"
#include "screens/setup/OpponentsScreen.h"
#include "screens/setup/race_pages/RaceConfiguration.h"

void RegisterScreens() {
  RegisterTextEntry();
  RegisterGalaxyMap();
  RegisterVideoScreens();
  RegisterColonyNews();
  RegisterBroadcastScreen();
  RegisterInvasionScreen();
  RegisterPlanetScreen();
  RegisterSectorScreen();
  RegisterMainMenu();
  RegisterNewGameScreen();
  RegisterOpponentsScreen();
  RegisterCustomizeRaceScreen();
  RegisterTechScreen();
  RegisterDiscoveryScreen();
  RegisterDesignScreen();
  RegisterManagedPages();
  RegisterObjectLists();
  RegisterRacePages();
  RegisterOfficeScreen();
  RegisterRelationsScreen();
  RegisterRaceReportScreen();
  RegisterDiplomacyScreen();
  RegisterStatisticsScreen();
  RegisterCouncilScreen();
}
