#include "screens/sector/panels/ScanPictures.h"

#include "app/CAsh.h"
#include "data/RecordTable.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

namespace {

constexpr u32 borrowsRaceShips = 24;

// The ships of the owners beyond the races, from owner 11 on.
using Fleet = ByShipClass<const char*>;
constexpr Fleet pirates = {{"PirateSC", "PirateSC", "PirateCR", "PirateCR"}};
constexpr Fleet tyrants = {{"BarsillioSC", "TyrantCR", "TyrantCR", "BarsillioCR"}};
constexpr Fleet crystals = {{"BarsillioSC", "BarsillioCR", "BarsillioCR", "CrystalGuardianMS"}};
constexpr Fleet drones = {{"AttackDroneSC", "AttackDroneTR", "AttackDroneCR", "AttackDroneMS"}};
constexpr Fleet otherFleets[maxOwners - raceSlots] = {
    pirates,
    {{"KamclanSC", "KamclanCR", "KamclanCR", "KamclanCR"}},
    {{"BarsillioSC", "BarsillioCR", "BarsillioCR", "BarsillioCR"}},
    pirates,
    tyrants,
    tyrants,
    crystals,
    crystals,
    drones,
    drones,
    {{"VaraGuardianSC", "BarsillioCR", "VaraGuardianCR", "BarsillioCR"}},
    pirates,
    {{"BarsillioSC", "BioTyrantCR", "BioTyrantCR", "BarsillioCR"}},
    {},  // borrowsRaceShips
    pirates,
    {{"GhostShipCR", "GhostShipCR", "GhostShipCR", "GhostShipCR"}}};

std::string Common(const std::string& name) {
  return "ships\\scans\\" + name + ".tga";
}

std::string OfRace(u32 race, const std::string& name) {
  return FormatString("races\\race%1%\\ships\\scans\\%2%0000.tga", PadLeft(ToString(race), "0"), name);
}

std::string GetFirstVariant(u32 artRace, ShipType type) {
  constexpr Fleet classNames = {{"SC", "TR", "CR", "MS"}};
  const u32 race = artRace == borrowsRaceShips ? doveviRace : artRace;
  const bool own = race < raceSlots;
  if (IsShipClass(type)) {
    return own ? OfRace(race, classNames[type])
               : Common(FormatString("misc\\%1%0000", otherFleets[race - raceSlots][type]));
  }
  switch (type) {
    case ShipType::Shipyard:
      return own ? OfRace(race, "Shipyards") : Common("Shipyards\\RivozadShipyards0000");
    case ShipType::Station:
      return own ? OfRace(race, "Station") : Common("Stations\\RivozadStation0000");
    case ShipType::Squadron:
      return own ? OfRace(race, "FR") : Common("Fighters\\RivozadFR0000");
    case ShipType::Probe:
      return race == rezidivRace ? OfRace(race, "PR") : Common("Misc\\RezidivPR000");
    case ShipType::Stargate:
      return Common("Misc\\Stargate0000");
    case ShipType::Planet:
      return Common("Misc\\Planet");
    case ShipType::Mine:
      return Common("Misc\\Minefield");
    default:
      return "";
  }
}

bool IsInSolarSystem(const PLANET_DEF& planet) {
  const CRace* humans = pAsh->races[humanRace];
  return planet.starId == gameState.solarHomeSystem && humans && humans->GetHomeSystemPlanetCount() == 9 &&
         humans->GetHomeWorldOrbit() == 3;
}

}  // namespace

std::string GetStarScanPicture(StarType type) {
  constexpr FigureList<const char*, 10, StarType> names = {
      {nullptr, "oStar", "aStar", "aStar", "fStar", "gStar", "gStar", "mStar", "blackhole", "nstar"}};
  return names[type] ? Common(FormatString("stars\\%1%", names[type])) : "";
}

std::string GetPlanetScanPicture(const PLANET_DEF& planet) {
  constexpr FigureList<const char*, 10> worlds = {
      {nullptr, "mercury", "venus", "earth", "mars", "jupiter", "saturn", "uranus", "neptune", "pluto"}};
  constexpr FigureList<const char*, allClimates.size(), Climate> climates = {
      {"gasgiant", "terran", "oceanic", "metallic", "barren", "toxic", "arctic", "volcanic", "desert"}};
  if (IsInSolarSystem(planet) && worlds[planet.orbit])
    return Common(FormatString("solplanets\\%1%", worlds[planet.orbit]));
  return climates[planet.climate] ? Common(FormatString("planets\\%1%", climates[planet.climate])) : "";
}

std::string GetObjectScanPicture(const OBJ_DEF& object) {
  if (object.shipType == ShipType::Missile) {
    const WeaponTech weapon = object.weaponComponent[0];
    if (weapon == WeaponTech::NuclearMissiles) return Common("Misc\\Missile1000");
    return weapon == WeaponTech::NeutronMissiles ? Common("Misc\\Missile2000") : "";
  }
  if (object.artRace >= maxOwners) return "";
  std::string path = GetFirstVariant(object.artRace, object.shipType);
  // Only the races' ships are drawn in several variants.
  if (object.artRace < raceSlots && IsShipClass(object.shipType)) {
    path[path.size() - std::string_view("0000.tga").size()] = ToString(object.pictureIndex)[0];
  }
  return path;
}
