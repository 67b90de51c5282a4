// What technologies give, and what their research costs.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"
#include "data/Technologies.h"
#include "data/codes/TechStat.h"

// Null for a field without technologies and for a number that it lacks.
TECHFIELD* FindTechnology(ResearchField field, int tech);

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

}  // namespace quorvex_helpers

// The statistic summed over all technologies of a field that the race knows.
i32 SumTechStats(ResearchField field, TechStat stat, int race);

bool HasUniversalTranslator(int raceA, int raceB, bool playerCounts);
void SetHumanTechLevels(int level);

// All pairs of the seven tables, in field order.
template <class Visitor>
void VisitTechnologies(Visitor visit) {
  for (const ResearchField field : allTechnologyFields) {
    for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) visit(field, int(tech));
  }
}
