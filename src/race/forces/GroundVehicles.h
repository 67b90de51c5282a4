// The vehicles that fight beside a race's soldiers, wherever they are, once it knows the technology.
#pragma once

#include "data/codes/Technology.h"

inline constexpr Technology groundVehicles[] = {Tech::BattleDroid, Tech::BattleDrone, Tech::ArmoredPersonnelCarrier,
                                                Tech::Tanks,       Tech::CombatMech,  Tech::Hoverpod,
                                                Tech::Hovercraft,  Tech::AirFighter,  Tech::AirBomber};
