// The sub-sectors that the player's orders reach.
#include "app/CAsh.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

void CAsh::UpdateCommunicationGrid() {
  const CRace* player = FindRace(GetPlayerId());
  if (!player) return;
  for (u32 sector = 1; sector <= 6; ++sector) {
    for (u32 subSector = 1; subSector <= 100; ++subSector) {
      const GalaxyPoint centre = CellCentre({sector, subSector});
      communicationGrid[GetCellIndex(sector, subSector)] =
          player->IsInCommunicationRange(int(GetCellCommunicationPercent(sector, subSector)), centre.x, centre.y);
    }
  }
}
