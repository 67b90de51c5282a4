// The fields into which technologies fall.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ResearchField : i32 {
  None = -1,
  Propulsion,
  Armor,
  Electronics,
  BioTech,
  Construction,
  Weapons,
  Equipment,  // known to all; nobody researches it
};

constexpr u32 technologyFields = 7, researchFields = 6;
inline constexpr auto allTechnologyFields = CodesFromTo<ResearchField::Propulsion, ResearchField::Equipment>();
inline constexpr auto allResearchFields = CodesFromTo<ResearchField::Propulsion, ResearchField::Weapons>();

constexpr bool IsTechnologyField(ResearchField field) {
  return field >= ResearchField::Propulsion && field <= ResearchField::Equipment;
}
constexpr bool IsResearchField(ResearchField field) {
  return field >= ResearchField::Propulsion && field <= ResearchField::Weapons;
}

template <typename T>
using ByResearchField = CodeArray<ResearchField, T, researchFields>;
