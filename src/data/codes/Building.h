// What can be built on and above a planet, and how the work on it stands. Saved, and told to scripts, as it stands.
#pragma once

#include <algorithm>

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// --- The civilian buildings

enum class Facility : int { Trade, Farming, Research, Industry, Settlement, Entertainment };

inline constexpr auto allFacilities = CodesFromTo<Facility::Trade, Facility::Entertainment>();

template <typename T>
using ByFacility = CodeArray<Facility, T, allFacilities.size()>;

constexpr bool IsFacility(Facility facility) {
  return facility >= Facility::Trade && facility <= Facility::Entertainment;
}

// The levels of the settlement; 0 is an abandoned one.
constexpr u32 outpostLevel = 1, colonyLevel = 2, capitalLevel = 3;
constexpr u32 highestFacilityLevel = 4;  // of the other five; it has to be discovered

// --- In orbit

enum class Orbital : int { Starbase, Shipyards, Stargate };

inline constexpr auto allOrbitals = CodesFromTo<Orbital::Starbase, Orbital::Stargate>();

template <typename T>
using ByOrbital = CodeArray<Orbital, T, allOrbitals.size()>;

// The lists of work and of descriptions have an unused entry behind the starbase's.
constexpr std::size_t GetWorkEntry(Orbital orbital) {
  return orbital == Orbital::Starbase ? 0 : std::size_t(orbital) + 1;
}

template <typename T>
struct ByOrbitalWork {
  T values[4];

  constexpr T& operator[](Orbital orbital) { return values[GetWorkEntry(orbital)]; }
  constexpr const T& operator[](Orbital orbital) const { return values[GetWorkEntry(orbital)]; }
};

// --- On the ground

enum class Defence : int { Missiles, Beams, Barracks };

inline constexpr auto allDefences = CodesFromTo<Defence::Missiles, Defence::Barracks>();
inline constexpr auto armedDefences = CodesFromTo<Defence::Missiles, Defence::Beams>();

constexpr bool IsArmed(Defence defence) {
  return std::ranges::count(armedDefences, defence) > 0;
}

template <typename T>
using ByDefence = CodeArray<Defence, T, allDefences.size()>;

// --- All three groups in one row

enum class Building : int {
  Trade,
  Farming,
  Research,
  Industry,
  Settlement,
  Entertainment,
  Starbase,
  Shipyards,
  Stargate,
  ShipQueue,  // no building
  Barracks,
  MissileDefence,
  BeamDefence
};

inline constexpr Building allBuildings[] = {Building::Trade,    Building::Farming,        Building::Research,
                                            Building::Industry, Building::Settlement,     Building::Entertainment,
                                            Building::Starbase, Building::Shipyards,      Building::Stargate,
                                            Building::Barracks, Building::MissileDefence, Building::BeamDefence};
// As screens list them.
inline constexpr Building groundBuildings[] = {Building::Barracks, Building::MissileDefence, Building::BeamDefence};

template <typename T>
using ByBuilding = CodeArray<Building, T, std::size_t(Building::BeamDefence) + 1>;

constexpr bool IsFacility(Building building) {
  return building >= Building::Trade && building <= Building::Entertainment;
}
constexpr bool IsOrbital(Building building) {
  return building >= Building::Starbase && building <= Building::Stargate;
}
constexpr bool IsDefence(Building building) {
  return building >= Building::Barracks && building <= Building::BeamDefence;
}

constexpr Building BuildingOf(Facility facility) {
  return Building(ToNumber(facility));
}
constexpr Building BuildingOf(Orbital orbital) {
  return Building(ToNumber(Building::Starbase) + ToNumber(orbital));
}
constexpr Building BuildingOf(Defence defence) {
  if (defence == Defence::Barracks) return Building::Barracks;
  return defence == Defence::Missiles ? Building::MissileDefence : Building::BeamDefence;
}

// Each only for a building of that group.
constexpr Facility FacilityOf(Building building) {
  return Facility(ToNumber(building));
}
constexpr Orbital OrbitalOf(Building building) {
  return Orbital(ToNumber(building) - ToNumber(Building::Starbase));
}
constexpr Defence DefenceOf(Building building) {
  if (building == Building::Barracks) return Defence::Barracks;
  return building == Building::MissileDefence ? Defence::Missiles : Defence::Beams;
}

// --- The work; only facilities are repaired

enum class BuildState : u32 { Idle, Building, Rushed, Repairing, RushedRepair };

constexpr bool IsUnderConstruction(BuildState state) {
  return state == BuildState::Building || state == BuildState::Rushed;
}
constexpr bool IsUnderRepair(BuildState state) {
  return state == BuildState::Repairing || state == BuildState::RushedRepair;
}
