// How the panels about a ship list its parts, on the map and in battle.
#pragma once

#include "data/RecordTable.h"
#include "data/Records.h"

inline constexpr CoreSlot listedCoreSlots[] = {CoreSlot::Targeting,      CoreSlot::Jammer, CoreSlot::Sensors,
                                               CoreSlot::Communications, CoreSlot::Engine, CoreSlot::Generator,
                                               CoreSlot::LifeSupport,    CoreSlot::Armor};

// Working, damaged, destroyed, and the states of what is used up or recharges.
inline constexpr FigureList<u32, 6, ComponentState> stateColours = {
    {0x60c060, 0x099aff, 0x3535ff, 0x19b6ff, 0x606060, 0x606060}};
