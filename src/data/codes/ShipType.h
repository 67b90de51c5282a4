// What kind of thing an object is. The first four are the classes of ships that colonies build. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class ShipType : u32 {
  Scout,
  Transport,
  Cruiser,
  Mothership,
  Shipyard,
  Station,
  Stargate,
  Planet,  // stands for a planet and carries its defences
  Missile,
  Mine,
  Squadron,  // of fighters
  Probe
};

inline constexpr auto allShipTypes = CodesFromTo<ShipType::Scout, ShipType::Probe>();
inline constexpr auto allShipClasses = CodesFromTo<ShipType::Scout, ShipType::Mothership>();

template <typename T>
using ByShipType = CodeArray<ShipType, T, allShipTypes.size()>;
template <typename T>
using ByShipClass = CodeArray<ShipType, T, allShipClasses.size()>;

constexpr bool IsShipType(ShipType type) {
  return type <= ShipType::Probe;
}
constexpr bool IsShipClass(ShipType type) {
  return type <= ShipType::Mothership;
}
constexpr bool IsShipOrProbe(ShipType type) {
  return IsShipClass(type) || type == ShipType::Probe;
}
constexpr bool IsOrbital(ShipType type) {
  return type >= ShipType::Shipyard && type <= ShipType::Stargate;
}
// Orbitals and planets.
constexpr bool IsStationary(ShipType type) {
  return IsOrbital(type) || type == ShipType::Planet;
}
// It acts only with a crew aboard.
constexpr bool NeedsCrew(ShipType type) {
  return IsShipOrProbe(type) || type == ShipType::Station;
}
