#include "engine/ShipPictures.h"

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "engine/AnimationSet.h"
#include "foundation/Files.h"
#include "foundation/Text.h"

namespace {

constexpr auto classNames = ListAllCodes<ByShipClass<const char*>>("SC", "TR", "CR", "MS");
constexpr ByShipClass<int> frameSizes = {{64, 128, 128, 256}};

// Whose ships the owners beyond the races fly, from owner 11 on; none flies those of a race.
constexpr const char* otherFleets[] = {
    "Pirate",      "Kamclan",     "Barsillio",    "Pirate", "Tyrant",    "Tyrant", "CrystalGuardian", "CrystalGuardian",
    "AttackDrone", "AttackDrone", "VaraGuardian", "Pirate", "BioTyrant", nullptr,  "Pirate",          "GhostShip"};
constexpr u32 borrowedRace = doveviRace;

std::string RaceShips(u32 race) {
  return FormatString("races\\race%1%\\ships\\", PadLeft(ToString(race), "0"));
}

}  // namespace

std::string GetShipDesignImagePath(u32 picture, u32 race, ShipType shipClass) {
  const bool station = shipClass == ShipType::Station;
  if ((!IsShipClass(shipClass) && !station) || picture > 3 || race >= raceSlots) return "";
  const std::string name = station ? "Station0" : classNames[shipClass] + ToString(picture);
  return CombinePath(quorvex_helpers::GetRaceFolder(int(race)), "ships\\shipDesign\\" + name + "000.png");
}

std::string GetFighterPicture(u32 race) {
  return RaceShips(race) + "FR0000.tga";
}

std::string GetOrbitalPicture(ShipType orbital, u32 race, u32 frame) {
  const auto digits = [](u32 number) { return PadLeft(ToString(number), "0"); };
  if (orbital == ShipType::Stargate) return "planet\\starg\\starg100" + digits(10 + frame % 22 / 2) + ".tga";
  const bool isStation = orbital == ShipType::Station;
  const std::string folder = isStation ? "planet\\stati\\" : "planet\\shipy\\";
  if (race != humanRace) return folder + raceFileNames[race] + (isStation ? "Station1.tga" : "Shipyards1.tga");
  return folder + (isStation ? "human\\stati300" + digits(frame % 32) : "human\\shipy100" + digits(frame % 16)) +
         ".tga";
}

std::string GetShipThumbnailPath(ShipType shipType, u32 picture, u32 race) {
  if (race >= raceSlots) return "";
  const std::string digit = ToString(picture).substr(0, 1), own = RaceShips(race) + "thumbs\\";
  switch (shipType) {
    case ShipType::Scout:
    case ShipType::Transport:
    case ShipType::Cruiser:
    case ShipType::Mothership:
      return own + classNames[shipType] + digit + "000.tga";
    case ShipType::Shipyard:
      return own + "Shipyards" + digit + "000.tga";
    case ShipType::Station:
      return own + "Station" + digit + "000.tga";
    case ShipType::Stargate:
      return "ships\\thumbs\\Misc\\Stargate" + digit + "000.tga";
    case ShipType::Probe:
      return (race == rezidivRace ? own + "PR" : "ships\\thumbs\\Misc\\rezidivPR") + digit + "000.tga";
    default:
      return "";
  }
}

std::string GetBuildingImagePath(u32 race, const std::string& path, Facility facility) {
  return facility == Facility::Settlement ? CombinePath(quorvex_helpers::GetRaceFolder(int(race)), path) : path;
}

std::string GetSoldierPicture(int race) {
  if (!IsRaceSlot(race)) return "";
  const std::string name = raceFileNames[race];
  return FormatString("invasion\\%1%\\%2%sol0000.tga", name, name.substr(0, 3));
}

std::string GetShipAnimationFrameFile(const OBJ_DEF& ship) {
  AnimationSet* animation = pAsh->FindShipAnimation(ship.artRace, ship.shipType, ship.pictureIndex);
  if (!animation) return "";
  std::string name;
  IntRect rect;
  animation->TakeFrame(name, rect);
  return name;
}

ShipSheet GetShipSheet(u32 artRace, ShipType shipClass) {
  if (!IsShipClass(shipClass) || artRace >= maxOwners) return {};
  const int size = frameSizes[shipClass];
  const char* fleet = artRace >= raceSlots ? otherFleets[artRace - raceSlots] : nullptr;
  if (fleet) return {std::string("ships\\") + fleet + classNames[shipClass] + "0000.tga", 1, size};
  const bool own = artRace < raceSlots;
  return {RaceShips(own ? artRace : borrowedRace) + classNames[shipClass] + "0000.tga", own ? 4u : 1u, size};
}

void SetUpShipAnimations(CAsh& game) {
  constexpr float framesPerSecond = 0.375f;
  for (u32 artRace = 0; artRace < maxOwners; ++artRace)
    for (const ShipType shipClass : allShipClasses) {
      const ShipSheet sheet = GetShipSheet(artRace, shipClass);
      for (u32 picture = 0; picture < sheet.pictures; ++picture) {
        std::string path = sheet.path;
        path[path.size() - 8] = char('0' + picture);
        if (AnimationSet* animation = game.FindShipAnimation(artRace, shipClass, picture))
          animation->Init(1, 0, framesPerSecond, path, true, {0, 0, sheet.size, sheet.size});
      }
    }
}
