// What technologies give, cost and need. Fields: 0 propulsion, 1 armor, 2 electronics, 3 biotech, 4 construction,
// 5 weapons, 6 discoveries; technologies count from 1 within a field.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"

namespace quorvex_helpers {

// The statistic at the given level, or at the race's own level when that is 0; 0 when the race lacks the technology.
i32 GetTechMiscStat(int field, int tech, int race, int stat, int hullClass = 0, int level = 0);
const TECHFIELD* GetTechMiscName(int tech, int field);  // null outside the tables
std::optional<int> GetTechFieldIndex(const TECHFIELD* table);
int GetItemTechField(int itemKind, int itemId);
int GetItemTechIndex(int itemKind, int itemId);
u32 GetAverageTechLevel(int race);
u32 GetTechResearchCost(int race, int tech, int field);  // without the quests' overrides
u32 GetResearchBreakthroughFactor(int race);             // percent
i32 RandomTechScaledAmount(int race, int base);
int GetKindFactor(int race);

std::vector<std::string> GetTechStatLines(int field, int tech, int level, int hullClass = 0);
// Only what the level itself brings; nothing for a technology that stays the same.
std::vector<std::string> GetTechLevelLines(int field, int tech, int level);
std::vector<std::string> GetRaceTechStatLines(int field, int tech, int race, int hullClass = 0);

}  // namespace quorvex_helpers

// The statistic summed over all technologies of a field that the race knows.
i32 SumTechStats(int field, int stat, int race);

bool HasUniversalTranslator(int raceA, int raceB, bool playerCounts);
void SetHumanTechLevels(int level);

// The space, power and cost of a technology in a ship design; 0 for what cannot be built in. With askUses they answer 1
// or 0: does this technology's figure grow with the hull. count 0 means the race's level.
u32 GetTechSpace(int field, int tech, int hullClass, int race, int count, float reduction);
u32 GetTechPower(int field, int tech, u32 percent, int mount = 1, bool askUses = false, u32 count = 1);
u32 GetTechCost(int field, int tech, int hullClass, bool askUses = false);
