// The eight systems that every ship has. Each slot holds the number of a technology of its own field, 0 for none.
#pragma once

#include "data/codes/Technology.h"

enum class CoreSlot : int { Communications, Sensors, Armor, Engine, Generator, LifeSupport, Jammer, Targeting };

inline constexpr auto allCoreSlots = CodesFromTo<CoreSlot::Communications, CoreSlot::Targeting>();

template <typename T>
using ByCoreSlot = CodeArray<CoreSlot, T, allCoreSlots.size()>;

constexpr ResearchField GetCoreField(CoreSlot slot) {
  switch (slot) {
    case CoreSlot::Communications:
    case CoreSlot::Sensors:
    case CoreSlot::Jammer:
    case CoreSlot::Targeting:
      return ResearchField::Electronics;
    case CoreSlot::Armor:
      return ResearchField::Armor;
    case CoreSlot::Engine:
    case CoreSlot::Generator:
      return ResearchField::Propulsion;
    default:
      return ResearchField::Construction;
  }
}

constexpr Technology TechnologyOf(CoreSlot slot, u32 component) {
  return {GetCoreField(slot), int(component)};
}
constexpr Technology TechnologyIn(const ByCoreSlot<u32>& core, CoreSlot slot) {
  return TechnologyOf(slot, core[slot]);
}
