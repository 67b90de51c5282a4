// The signals by which rooms that don't know each other hear of what happens. The numbers are fixed.
//   std::get<FrameMoveSignal>(InitAppSignals()).Emit(seconds);
// Whoever emits or connects a signal that carries a record includes that record's header.
#pragma once

#include <cstddef>
#include <string>
#include <tuple>
#include <vector>

#include "foundation/Ids.h"
#include "foundation/Signal.h"

class RenderBatch;
struct Colour;
struct CombatantGroup;
struct CombatResults;
struct CombatTeamScores;
struct SHIP_DESIGN;

// --- The program and the turn

enum : std::size_t {
  RoundEndedSignal,  // the tactical round that ends
  RoundStartedSignal,
  TurnStartedSignal,
  TurnEndedSignal,
  SettingChangedSignal,  // the key as the caller spelt it; compare it without letter case
  FrameMoveSignal,       // seconds, 0 while the program is inactive
  ScreenChangingSignal,  // new screen, current screen
  ScreenChangedSignal,   // current screen, previous screen
  GameResetSignal,
  GameLoadedSignal,  // the save's version
  NewGameSignal,
  NewGameStartedSignal,
  TurnProgressQuery,  // the tactical round that the player sees
  AppSignal13,
  TechLevelSignal,    // race, field, technology, level
  SignalsGoneSignal,  // once, when these signals are destroyed at exit
};

using AppSignalTuple =
    std::tuple<Signal<void(unsigned)>, Signal<void(unsigned)>, Signal<void(unsigned)>, Signal<void(unsigned)>,
               Signal<void(const std::string&)>, Signal<void(float)>, Signal<void(int, int)>, Signal<void(int, int)>,
               Signal<void()>, Signal<void(const GameVersion&)>, Signal<void()>, Signal<void()>, Signal<int()>,
               Signal<void()>, Signal<void(int, int, int, int)>, Signal<void()>>;

struct AppSignals : AppSignalTuple {
  AppSignals() = default;
  ~AppSignals();
  AppSignals(const AppSignals&) = delete;
  AppSignals& operator=(const AppSignals&) = delete;
};

AppSignals& InitAppSignals();

// --- Combat and its views

// attackers, defenders, place, attacking ship, defending ship
using CombatSignal =
    Signal<void(const std::vector<unsigned>&, const std::vector<unsigned>&, const SubSector&, unsigned, unsigned)>;

enum : std::size_t {
  StartCombatSignal,   // a combat without the player
  CombatChosenSignal,  // the player's combat; whether the planet is to be attacked
  CombatStartedSignal,
  CombatBeginSignal,
  CombatClosedSignal,
  CombatClosingSignal,
  FocusSubSectorSignal,
  CombatDeclinedSignal,  // fleeing race, attacking race
  CombatOverSignal,
  EndCombatSignal,
  ViewSignal10,
  GameReadySignal,
  MaxRoundQuery,
  CombatActiveQuery,
  PlayerInvolvedQuery,
  ViewSignal15,
  instancedCombatQuery,
  TeamScoresQuery,     // race
  PendingGroupsQuery,  // the director's own list, which may be changed
  CombatSubSectorQuery,
  CombatProgressQuery,  // sub-sectors checked so far, of 600
  ScanPendingQuery,
  LeftCombatSignal,      // ship
  CombatResultsSignal,   // slots fill the record
  SurvivingSidesSignal,  // slots fill both lists: attackers, defenders
  CombatDroppedSignal,
};

using ViewSignals =
    std::tuple<CombatSignal, Signal<void(const CombatantGroup&, bool)>, CombatSignal, CombatSignal,
               Signal<void(const SubSector&)>, Signal<void(const SubSector&)>, Signal<void(const SubSector&)>,
               Signal<void(int, int)>, Signal<void()>, Signal<void()>, Signal<void()>, Signal<void(bool)>,
               Signal<int()>, Signal<bool()>, Signal<bool()>, Signal<void()>, Signal<bool()>,
               Signal<CombatTeamScores(int)>, Signal<std::vector<CombatantGroup>*()>, Signal<SubSector()>,
               Signal<unsigned()>, Signal<bool()>, Signal<void(unsigned)>, Signal<void(CombatResults&)>,
               Signal<void(std::vector<unsigned>&, std::vector<unsigned>&)>, Signal<void(const CombatantGroup&)>>;

ViewSignals& InitViewSignals();

// --- Objects

enum : std::size_t {
  ShipDestroyedSignal,   // after the mark; the record still stands
  ShipDestroyingSignal,  // before the mark
  ShipCreatedSignal,
  ObjectVisibilityChangedSignal,  // ship, race, visible
  ObjectArrivedSignal,
  ObjectColourSignal,       // slots may change the colour
  OwnerChangingSignal,      // ship, old owner, new owner; before the change
  ShipOwnerChangedSignal,   // the same, after it
  ShipDesignChangedSignal,  // ship, design before, design after
};

using ObjectSignals =
    std::tuple<Signal<void(unsigned)>, Signal<void(unsigned)>, Signal<void(unsigned)>,
               Signal<void(unsigned, int, bool)>, Signal<void(unsigned, const SubSector&)>,
               Signal<void(unsigned, Colour&)>, Signal<void(unsigned, int, int)>, Signal<void(unsigned, int, int)>,
               Signal<void(unsigned, const SHIP_DESIGN*, const SHIP_DESIGN*)>>;

ObjectSignals& InitObjectSignals();

// --- Task forces

enum : std::size_t {
  TaskForceSignal0,
  TaskForceDeletedSignal,     // before the record goes
  TaskForceRenumberedSignal,  // old id, new id
};

using TaskForceSignals = std::tuple<Signal<void()>, Signal<void(unsigned)>, Signal<void(unsigned, unsigned)>>;

TaskForceSignals& GetTaskForceSignals();

// --- The galaxy map

enum : std::size_t {
  CameraUpdatedSignal,
  StaticLayerSignal,
  DrawSystemsSignal,
  DrawOverlaysSignal,
  DrawMapSignal,
  MapEnteredSignal,
  DrawStandaloneSignal,  // opacity, whether it draws a scene of its own
  MapPointerSignal,      // pixels
  MapWheelSignal,        // pixels, notches
};

using GalaxyMapSignals = std::tuple<Signal<void()>, Signal<void(RenderBatch&)>, Signal<void(RenderBatch&)>,
                                    Signal<void(RenderBatch&)>, Signal<void(RenderBatch&)>, Signal<void()>,
                                    Signal<void(float, bool)>, Signal<void(int, int)>, Signal<void(int, int, float)>>;

GalaxyMapSignals& InitMapSignals();
