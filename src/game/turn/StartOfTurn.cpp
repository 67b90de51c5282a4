// A new year: what the last one left is cleared, the scripts hear of it, and the tactical rounds begin.
#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Signals.h"
#include "foundation/Timers.h"
#include "galaxy/Cues.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"

namespace {

void ResetTacticalRound() {
  std::vector<u32> ships = std::move(tactical.tacticalShipOrder);
  const u32 manualMode = tactical.tacticalManualMode;
  tactical = {};
  tactical.tacticalShipOrder = std::move(ships);
  tactical.tacticalManualMode = manualMode;
  combatAction.weaponDamagePopups.clear();
  tacticalMode = TacticalMode::Normal;
}

void RememberTroops() {
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    PLANET_DEF& planet = planetTable[id - 1];
    for (const u32 race : GetRaceList()) planet.previousTroops[race] = planet.troops[race];
  }
}

void BeginShownRounds() {
  const CRace* player = FindRace(GetPlayerId());
  const u32 capital = player ? player->GetCapitalPlanet() : 0;
  // The sector screen drives the rounds, also for a race without a capital.
  pAsh->FocusSectorCamera(capital, capital ? TargetKind::Planet : TargetKind::Place, 0);
  sectorState.instantCameraMove = true;
  GetDoorSignals().roundsBegun.Emit();
  pAsh->RunTacticalRound();
}

}  // namespace

int CAsh::StartTurn() {
  gameState.autoEndBlocked = false;
  WriteLog(logs::system, "Clearing turn logs", true);
  DeleteTurnLogs();
  GetModifierRegistry().PurgeNonPersistent(false);
  ++gameState.turn;
  ++turnNumber;
  FireRaceEvent("OnBeforeTurn");
  InitAppSignals().turnStarted.Emit(gameState.turn);

  ResetTacticalRound();
  RememberTroops();
  ProcessMovement();
  ShuffleWithRand(tactical.tacticalShipOrder);

  if (IsDeveloperSwitchOn(DeveloperSwitch::TacticalCombat)) {
    ResolveTacticalRoundsUnseen();
  } else {
    BeginShownRounds();
  }
  PlayCue("NewTurn");
  FireRaceEvent("OnTurn");
  return 0;
}
