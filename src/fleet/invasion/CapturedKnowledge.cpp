// What a race learns from the ships that it scraps and from the planets that it conquers.
#include <array>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

std::vector<Technology> ListUnknownTechnologies(const CRace& race, const OBJ_DEF& ship) {
  std::vector<Technology> unknown;
  const auto add = [&](Technology technology) {
    if (technology.tech && race.GetTechLevel(technology) < 0) unknown.push_back(technology);
  };
  for (const CoreSlot slot : allCoreSlots) {
    const TECHFIELD* record = FindTechnology(GetCoreField(slot), int(ship.coreComponent[slot]));
    if (!record) continue;
    const int item = int(record->componentIndex);
    add({quorvex_helpers::GetItemTechField(record->componentKind, item),
         quorvex_helpers::GetItemTechIndex(record->componentKind, item)});
  }
  for (const WeaponTech weapon : ship.weaponComponent) add(TechnologyOf(weapon));
  for (const Special special : ship.specialKind) add(TechnologyOf(special));
  return unknown;
}

struct Knowledge {
  Find find;
  u32 CRace::*flag;
  bool isShown;  // the planet has the building
};

std::array<Knowledge, 7> ListKnowledge(const PLANET_DEF& planet) {
  const auto hasTop = [&](Facility facility) { return planet.facilityLevel[facility] == highestFacilityLevel; };
  return {{{Find::GalacticCenters, &CRace::knowsGalacticCenters, hasTop(Facility::Trade)},
           {Find::EntertainmentMecca, &CRace::knowsEntertainmentMecca, hasTop(Facility::Entertainment)},
           {Find::AgronomicCenters, &CRace::knowsAgronomicCenters, hasTop(Facility::Farming)},
           {Find::RoboticFactories, &CRace::knowsRoboticFactories, hasTop(Facility::Industry)},
           {Find::CyberneticCenters, &CRace::knowsCyberneticCenters, hasTop(Facility::Research)},
           {Find::PlanetaryBeamDefense, &CRace::knowsPlanetaryBeamDefense, planet.defenceLevel[Defence::Beams] != 0},
           {Find::Stargates, &CRace::knowsStargates, planet.orbitalLevel[Orbital::Stargate] != 0}}};
}

}  // namespace

void CAsh::ReverseEngineerShip(int raceId, u32 shipId) {
  const OBJ_DEF* ship = FindObject(shipId);
  CRace* race = FindRace(raceId);
  if (!ship || !race || RandomInt(0, 100) > 60) return;
  const std::vector<Technology> unknown = ListUnknownTechnologies(*race, *ship);
  if (unknown.empty()) return;
  const Technology found = unknown[std::size_t(RandomInt(0, int(unknown.size()) - 1))];
  if (IsResearchField(found.field)) race->MakeTechAvailable(found.tech, found.field);
}

void CAsh::CaptureKnowledge(int defenderRace, int invaderRace, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const CRace* defender = FindRace(defenderRace);
  CRace* invader = FindRace(invaderRace);
  if (!planet || !invader) return;
  const bool clever = invader->Has(Ability::Creative) || invader->Has(Ability::Resourceful) ||
                      (invader->IsPlayer() && invader->storyLineSpecials[StoryBonus::DevudoJunkyards] == 1);
  for (const Knowledge& knowledge : ListKnowledge(*planet)) {
    const bool taught = defender && defender->*knowledge.flag && RandomInt(0, 100) + (clever ? 5 : 0) > 20;
    if (!knowledge.isShown && !taught) continue;
    const bool isNew = !(invader->*knowledge.flag);
    invader->*knowledge.flag = 1;
    if (!isNew || !invader->IsPlayer()) continue;
    AddTurnMessage(
        MessageCategory::Discovery, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::PlainText,
        FormatString("%1%: %2%.", listArtifactDescripts[knowledge.find], quorvex_helpers::GetPlanetName(planetId)));
  }
}
