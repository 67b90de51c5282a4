#include "fleet/ships/ShipNames.h"

#include "data/Technologies.h"
#include "foundation/Text.h"

std::string GetShipSpecialName(Special special) {
  const SpecialRecord* record = special != Special::None ? listAllMisc.Find(special) : nullptr;
  return record ? ReadText(technologyTables[record->field][record->tech].name) : std::string();
}
