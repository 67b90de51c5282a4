#include "race/CRace.h"

#include "galaxy/DoorSignals.h"

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "race/Arithmetic.h"
#include "race/RaceNames.h"

CRace* FindRace(int race) {
  return pAsh && IsRaceSlot(race) ? pAsh->races[race] : nullptr;
}

bool HasAbility(int race, Ability ability) {
  if (!IsRaceSlot(race)) return false;
  const auto& abilities = raceDefinitions[race].specialAbilities;
  return std::find(std::begin(abilities), std::end(abilities), ability) != std::end(abilities);
}

bool CAsh::CreateRaces() {
  for (CRace*& race : races) race = nullptr;
  for (int slot = 0; slot < raceSlots; ++slot) {
    if (!raceEnabled[slot]) continue;
    races[slot] = new CRace(slot, int(playerRaceId), raceTable);
    raceIdList[raceCount++] = slot;
  }
  return true;
}

CRace::CRace(int raceId, int playerRaceId, CRace** raceRegistry)
    : playerRaceId(playerRaceId), raceId(raceId), raceRegistry(raceRegistry) {
  gameVariation = gameState.gameVariation;
  toleranceModifiers.ownerRace = raceId;
  toleranceModifiers.Clear();
  scoutMissionLimit = colonyShipMissionLimit = i32(pAsh->qtyStarsIdx) / 2 + 1;
  std::fill(std::begin(transmissionOpen), std::end(transmissionOpen), 1);
  std::fill(std::begin(firstContactPending), std::end(firstContactPending), 1);
  InitRaceDetails();
  CreateAdvisor(pAsh->preferences && pAsh->preferences->GetBool(questsKey));
}

CRace::~CRace() = default;

const RACE& CRace::Details() const {
  return raceDefinitions[raceId];
}

void CRace::InitRaceDetails() {
  const RACE& details = Details();
  governmentName = details.governmentName;
  name = details.name;
  homeSystemName = details.homeSystemName;
  homeWorldName = details.homeWorldName;
  needsFood = Has(Ability::Immaterial) ? 0 : 1;
  i64 money = details.treasury;
  if (details.startingTechLevel && !pAsh->IsClassicScenario() && !IsPlayer()) money *= details.startingTechLevel;
  treasury = AddMoney(0, money);
  turnIncome = i32(details.auxStartValue);
  temperament = details.temperament;
  behaviour = details.behaviour;
}

void CRace::CreateAdvisor(bool questsEnabled) {
  advisor = ::CreateAdvisor(raceId, Details().philosophy, questsEnabled);
  if (advisor) advisor->CreateTactician(*this);
}

void CRace::InitRelations() {
  for (int other = 0; other < raceSlots; ++other) {
    relation[other] = Relation::Unknown;
    agreements[other] = {};  // an alliance brings its own
    RelationsChange(other, Details().startingRelations[other]);
    SetPatience(other, std::numeric_limits<i32>::max());
    tolerance[other] = previousTolerance[other] = 0;
    toleranceChanged[other] = 0;
    if (other != raceId && relation[other] > Relation::NoContact && raceRegistry[other]) {
      MakeContact(other);
      lastDialogTurn[other] = firstYear;
    } else {
      lastDialogTurn[other] = -1;
    }
  }
  relation[raceId] = Relation::Alliance;
}

void CRace::AdjustTreasury(i64 amount) {
  treasury = AddMoney(treasury, amount);
  if (IsPlayer()) GetDoorSignals().playerTreasuryChanged.Emit();
}

i32 CRace::GetMoraleBase(int populationRace) const {
  i32 morale = i32(Details().morale) + 50;
  if (HasAbility(populationRace, Ability::Fanatical)) morale += 25;
  if (IsPlayer() && storyLineSpecials[StoryBonus::KamzakFanatics] == 1) morale += 10;
  return morale;
}

void CRace::SetMoraleAptitude(int level) {
  raceDefinitions[raceId].morale = level == 1 ? 50 : level == 2 ? 75 : 25;
}

u32 CRace::GetHomeSystemPlanetCount() const {
  return Details().numberOfPlanetsInSystem;
}

u32 CRace::GetHomeWorldOrbit() const {
  return Details().positionFromTheSun;
}

bool CRace::IsTutorialRunning() const {
  return gameState.turn < 2226 && pAsh->questManager && pAsh->questManager->CountActiveQuests("Tutorials") > 0;
}

bool CRace::DefeatCheck() const {
  u32 owned = 0;
  for (const u32 id : ColoniesOf(*this)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (planet && planet->owner == raceId) ++owned;
  }
  if (owned != colonyCount) {
    WriteLog(logs::critical,
             FormatString("DefeatCheck shows %1% colonies for %3% but counted %2%.", ToString(colonyCount),
                          ToString(owned), quorvex_helpers::GetRaceName(raceId)),
             true);
  }
  return owned == 0 || treasury < lowestTreasury;
}
