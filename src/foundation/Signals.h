// The signals by which rooms that don't know each other hear of what happens, in five groups that are made on first
// use. What ends in "Query" is asked with CallFirstSlot.
//   InitAppSignals().turnEnded.Emit(year);
// Whoever emits or connects a signal that carries a record includes that record's header.
#pragma once

#include <string>
#include <vector>

#include "foundation/Ids.h"
#include "foundation/ScreenId.h"
#include "foundation/Signal.h"

class RenderBatch;
struct Colour;
struct CombatantGroup;
struct CombatResults;
struct CombatTeamScores;
struct SHIP_DESIGN;
enum class ResearchField : i32;

// --- The program and the turn

struct AppSignals {
  AppSignals() = default;
  ~AppSignals();
  AppSignals(const AppSignals&) = delete;
  AppSignals& operator=(const AppSignals&) = delete;

  Signal<void(unsigned round)> roundEnded, roundStarted;
  Signal<void(unsigned year)> turnStarted, turnEnded;
  Signal<void(const std::string& key)> settingChanged;  // as the caller spelt it; compare it without letter case
  Signal<void(float seconds)> frameMove;                // 0 while the program is inactive
  Signal<void(Screen next, Screen current)> screenChanging;
  Signal<void(Screen current, Screen previous)> screenChanged;
  Signal<void()> gameReset;
  Signal<void(const GameVersion& ofSave)> gameLoaded;
  Signal<void()> newGame, newGameStarted;
  Signal<int()> turnProgressQuery;  // the tactical round that the player sees
  Signal<void(int race, ResearchField field, int technology, int level)> techLevel;
  Signal<void()> signalsGone;  // once, when these signals are destroyed at exit
};

AppSignals& InitAppSignals();

// --- Combat and its views

using CombatSignal = Signal<void(const std::vector<unsigned>& attackers, const std::vector<unsigned>& defenders,
                                 const SubSector& place, unsigned attackingShip, unsigned defendingShip)>;

struct ViewSignals {
  CombatSignal startCombat;                                             // a combat without the player
  Signal<void(const CombatantGroup&, bool attackPlanet)> combatChosen;  // the player's combat
  CombatSignal combatStarted, combatBegin;
  Signal<void(const SubSector&)> combatClosing, combatClosed, focusSubSector;
  Signal<void(int fleeingRace, int attackingRace)> combatDeclined;
  Signal<void(const CombatantGroup&)> combatDropped;
  Signal<void()> combatOver, endCombat;
  Signal<void(bool ready)> gameReady;
  Signal<void(unsigned ship)> leftCombat;
  Signal<void(CombatResults&)> combatResults;  // slots fill the record
  Signal<void(std::vector<unsigned>& attackers, std::vector<unsigned>& defenders)> survivingSides;  // and both lists

  Signal<int()> maxRoundQuery;
  Signal<bool()> combatActiveQuery, playerInvolvedQuery, instancedCombatQuery, scanPendingQuery;
  Signal<CombatTeamScores(int race)> teamScoresQuery;
  Signal<std::vector<CombatantGroup>*()> pendingGroupsQuery;  // the director's own list, which may be changed
  Signal<SubSector()> combatSubSectorQuery;
  Signal<unsigned()> combatProgressQuery;  // sub-sectors checked so far, of 600
};

ViewSignals& InitViewSignals();

// --- Objects

struct ObjectSignals {
  Signal<void(unsigned ship)> shipDestroying;  // before the mark
  Signal<void(unsigned ship)> shipDestroyed;   // after the mark; the record still stands
  Signal<void(unsigned ship)> shipCreated;
  Signal<void(unsigned ship, int race, bool visible)> objectVisibilityChanged;
  Signal<void(unsigned ship, const SubSector&)> objectArrived;
  Signal<void(unsigned ship, Colour&)> objectColour;                                        // slots may change it
  Signal<void(unsigned ship, int oldOwner, int newOwner)> ownerChanging, shipOwnerChanged;  // before, after
  Signal<void(unsigned ship, const SHIP_DESIGN* before, const SHIP_DESIGN* after)> shipDesignChanged;
};

ObjectSignals& InitObjectSignals();

// --- Task forces

struct TaskForceSignals {
  Signal<void(unsigned id)> deleted;  // before the record goes
  Signal<void(unsigned oldId, unsigned newId)> renumbered;
};

TaskForceSignals& GetTaskForceSignals();

// --- The galaxy map

struct GalaxyMapSignals {
  Signal<void()> cameraUpdated, mapEntered;
  Signal<void(RenderBatch&)> staticLayer, drawSystems, drawOverlays, drawMap;
  Signal<void(float opacity, bool ownScene)> drawStandalone;
  Signal<void(int pixelX, int pixelY)> mapPointer;
  Signal<void(int pixelX, int pixelY, float notches)> mapWheel;
};

GalaxyMapSignals& InitMapSignals();
