// What technologies give, cost and need.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"
#include "data/codes/TechStat.h"

namespace quorvex_helpers {

// The statistic at the given level, or at the race's own level when that is 0; 0 when the race lacks the technology.
i32 GetTechMiscStat(Technology technology, int race, TechStat stat, ShipType hullClass = ShipType::Scout,
                    int level = 0);
const TECHFIELD* GetTechMiscName(int tech, ResearchField field);  // null outside the tables
std::optional<ResearchField> GetTechFieldIndex(const TECHFIELD* table);
ResearchField GetItemTechField(ComponentKind itemKind, int itemId);
int GetItemTechIndex(ComponentKind itemKind, int itemId);
u32 GetAverageTechLevel(int race);
u32 GetTechResearchCost(int race, int tech, ResearchField field);  // without the quests' overrides
u32 GetResearchBreakthroughFactor(int race);                       // percent
i32 RandomTechScaledAmount(int race, int base);
int GetKindFactor(int race);

std::vector<std::string> GetTechStatLines(Technology technology, int level, ShipType hullClass = ShipType::Scout);
// Only what the level itself brings; nothing for a technology that stays the same.
std::vector<std::string> GetTechLevelLines(Technology technology, int level);
std::vector<std::string> GetRaceTechStatLines(Technology technology, int race, ShipType hullClass = ShipType::Scout);

}  // namespace quorvex_helpers

// The statistic summed over all technologies of a field that the race knows.
i32 SumTechStats(ResearchField field, TechStat stat, int race);

bool HasUniversalTranslator(int raceA, int raceB, bool playerCounts);
void SetHumanTechLevels(int level);

// The space, power and cost of a technology in a ship design; 0 for what cannot be built in. With askUses they answer 1
// or 0: does this technology's figure grow with the hull. count 0 means the race's level.
u32 GetTechSpace(Technology technology, ShipType hullClass, int race, int count, float reduction);
u32 GetTechPower(Technology technology, u32 percent, Mount mount = Mount::Regular, bool askUses = false, u32 count = 1);
u32 GetTechCost(Technology technology, ShipType hullClass, bool askUses = false);
