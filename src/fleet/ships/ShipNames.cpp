#include "fleet/ships/ShipNames.h"

#include "data/Technologies.h"
#include "foundation/Text.h"
#include "race/RaceNames.h"

std::string GetShipSpecialName(Special special) {
  const SpecialRecord* record = special != Special::None ? listAllMisc.Find(special) : nullptr;
  return record ? ReadText(technologyTables[record->field][record->tech].name) : std::string();
}

std::string GetNameAfterOwner(const OBJ_DEF& ship) {
  const std::string owner = quorvex_helpers::GetRaceName(int(ship.owner)), name = ReadText(ship.name);
  if (name == owner) return "";
  return name.starts_with(owner + " ") ? name.substr(owner.size() + 1) : name;
}
