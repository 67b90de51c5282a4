#include "screens/dialogs/TextLinks.h"

#include <optional>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/MessageLink.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "gui/GuiContext.h"
#include "race/research/TechFigures.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/diplomacy/RaceReportScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/research_design/DiscoveryScreen.h"

namespace {

// What the ids of a link stand for. Without a place both numbers are -1.
struct LinkTarget {
  int sector = -1, subSector = -1;
  u32 taskForceId = 0;
};

// Nothing when an id leads nowhere.
std::optional<LinkTarget> FindTarget(const MessageLink& link) {
  switch (link.type) {
    case LinkType::Ship: {
      const OBJ_DEF* ship = FindLiveObject(link.shipId);
      if (!ship) return {};
      return LinkTarget{int(ship->sector), int(ship->subSector), ship->taskForceId};
    }
    case LinkType::Planet: {
      const PLANET_DEF* planet = FindPlanet(link.planetId);
      const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
      if (!star) return {};
      return LinkTarget{int(star->sector), int(star->subSector)};
    }
    case LinkType::Technology: {
      const bool known = quorvex_helpers::GetTechMiscName(link.techId, link.techField) != nullptr;
      return known ? std::optional(LinkTarget{}) : std::nullopt;
    }
    case LinkType::Race: {
      const bool inPlay = link.raceId >= 0 && link.raceId < raceSlots && pAsh->races[link.raceId];
      return inPlay ? std::optional(LinkTarget{}) : std::nullopt;
    }
    case LinkType::Sector:
      if (GetCellIndex(u32(link.sector), u32(link.subSector)) < 0) return {};
      return LinkTarget{link.sector, link.subSector};
    default:
      return LinkTarget{};
  }
}

// Whether the link has what its screen shows, and the screen can be entered from here.
bool CanOpen(const MessageLink& link, const LinkTarget& target) {
  if (currentScreenId == Screen::Diplomacy && !talks::CanWalkAway()) return false;
  switch (link.screen) {
    case Screen::Sector:  // only on to another ship of the combat: elsewhere no round is under way
      return link.type == LinkType::Ship && currentScreenId == Screen::Sector && tactical.tacticalPaused != 0 &&
             target.taskForceId != 0;
    case Screen::Planet:
      return link.type == LinkType::Planet;
    case Screen::Discovery:
      return link.type == LinkType::Technology;
    case Screen::RaceReport:
    case Screen::Diplomacy:
      return link.type == LinkType::Race;
    case Screen::GalaxyMap:
    case Screen::Research:
    case Screen::Relations:
      return true;
    default:
      return false;
  }
}

void OpenMap(const LinkTarget& target, bool fromMap) {
  SetOfficeWindowVisible(false);
  if (!fromMap) {
    pAsh->GalaxyMapView(target.sector, target.subSector, true, 2);
  } else if (target.sector > 0) {
    galaxyMapView::FocusCamera(target.sector, target.subSector, true, -1, 0, 0, 0);
  }
  galaxyMapView::SelectTaskForce(target.taskForceId, true);
  if (!fromMap) galaxyMapView::RaiseOpenWindows();  // the list whose row was clicked, too
}

}  // namespace

void FollowLink(const MessageLink& link) {
  const std::optional<LinkTarget> target = FindTarget(link);
  if (!target || !CanOpen(link, *target)) return;
  const bool fromMap = currentScreenId == Screen::GalaxyMap;
  SetScreen(link.screen, currentScreenId);
  switch (link.screen) {
    case Screen::GalaxyMap:
      OpenMap(*target, fromMap);
      break;
    case Screen::Planet:
      pAsh->PlanetView(link.planetId, 1, true);
      break;
    case Screen::RaceReport:
      RaceReportView(*pAsh, link.raceId);
      break;
    case Screen::Diplomacy:
      DiplomacyView(*pAsh, link.raceId, false);
      break;
    case Screen::Discovery:
      DiscoveryView(*pAsh, link.techId, link.techField);
      break;
    case Screen::Sector:
      tactical.tacticalFocusLock = true;
      TurnToTaskForce(target->taskForceId);
      break;
    default:
      GetScreenHandlers(link.screen).open(*pAsh);
  }
  guiContext.PlaySound("uiLinkClick");
}
