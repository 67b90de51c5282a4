// What a race learns from the ships that it scraps and from the planets that it conquers.
#include <array>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"

namespace {

std::vector<Technology> ListUnknownTechnologies(const CRace& race, const OBJ_DEF& ship) {
  static constexpr int coreFields[8] = {2, 2, 1, 0, 0, 4, 2, 2};
  std::vector<Technology> unknown;
  const auto add = [&](int field, u32 tech) {
    if (tech && race.GetTechLevel(field, int(tech)) < 0) unknown.push_back({field, int(tech)});
  };
  for (int slot = 0; slot < 8; ++slot) add(coreFields[slot], ship.coreComponent[slot]);
  for (int slot = 0; slot < 8; ++slot) add(5, ship.weaponComponent[slot]);
  for (int slot = 0; slot < 8; ++slot) {
    const SpecialRecord& special = listAllMisc[ship.specialKind[slot]];
    add(int(special.field), special.tech);
  }
  return unknown;
}

struct Knowledge {
  const char* text;
  u32 CRace::*flag;
  bool isShown;  // the planet has the building
};

std::array<Knowledge, 7> ListKnowledge(const PLANET_DEF& planet) {
  constexpr u32 top = 4;
  const auto hasTop = [&](int facility) { return planet.facilityLevel[facility] == top; };
  return {{{"Knowledge of Galactic Centers has been discovered", &CRace::knowsGalacticCenters, hasTop(0)},
           {"Knowledge of Entertainment Mecca has been discovered", &CRace::knowsEntertainmentMecca, hasTop(5)},
           {"Knowledge of Agronomic Centers has been discovered", &CRace::knowsAgronomicCenters, hasTop(1)},
           {"Knowledge of Robotic Factories has been discovered", &CRace::knowsRoboticFactories, hasTop(3)},
           {"Knowledge of Cybernetic Centers has been discovered", &CRace::knowsCyberneticCenters, hasTop(2)},
           {"Knowledge of Planetary Beam defense has been discovered", &CRace::knowsPlanetaryBeamDefense,
            planet.defenceLevel[1] != 0},
           {"Knowledge of Stargates has been discovered", &CRace::knowsStargates, planet.orbitalLevel[2] != 0}}};
}

}  // namespace

void CAsh::ReverseEngineerShip(int raceId, u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  CRace* race = raceId >= 0 && raceId < raceSlots ? races[raceId] : nullptr;
  if (!ship || !race || RandomInt(0, 100) > 60) return;
  const std::vector<Technology> unknown = ListUnknownTechnologies(*race, *ship);
  if (unknown.empty()) return;
  const Technology found = unknown[std::size_t(RandomInt(0, int(unknown.size()) - 1))];
  if (found.field <= 5) race->MakeTechAvailable(found.tech, found.field);
}

void CAsh::CaptureKnowledge(int defenderRace, int invaderRace, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const auto find = [this](int id) { return id >= 0 && id < raceSlots ? races[id] : nullptr; };
  const CRace* defender = find(defenderRace);
  CRace* invader = find(invaderRace);
  if (!planet || !invader) return;
  const bool clever = invader->Has(AbilityCreative) || invader->Has(AbilityResourceful) ||
                      (invader->IsPlayer() && invader->storyLineSpecials[1] == 1);
  for (const Knowledge& knowledge : ListKnowledge(*planet)) {
    const bool taught = defender && defender->*knowledge.flag && RandomInt(0, 100) + (clever ? 5 : 0) > 20;
    if (!knowledge.isShown && !taught) continue;
    const bool isNew = !(invader->*knowledge.flag);
    invader->*knowledge.flag = 1;
    if (!isNew || !invader->IsPlayer()) continue;
    AddTurnMessage("Discovery", MakePlanetLink(22, planetId), 37,
                   FormatString("%1%: %2%.", knowledge.text, quorvex_helpers::GetPlanetName(planetId)));
  }
}
