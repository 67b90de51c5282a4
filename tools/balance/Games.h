// Whole games, and what is noted of them. Turns count from 1; 0 stands for never.
#pragma once

#include <algorithm>

#include "Table.h"
#include "ai/talks/Talk.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Connections.h"
#include "foundation/Signals.h"
#include "game/Council.h"
#include "race/news/TurnMessages.h"

constexpr int openingTurns = 50, fleetTurn = 250, colonyTurn = 300, lastTurn = 400;

struct IdleFigures {
  int shrunkHomes, firstLevel, found, atWar, attacked;
};

enum class End { None, Council, Victory, Defeat };

struct PlayedFigures {
  int longestWait;                           // turns from one piece of good news to the next, in the opening
  int laterBeams, torpedoes, shields;        // computer races whose ships carry them in fleetTurn
  int colonies[raceSlots];                   // in colonyTurn
  int firstCouncil, bestShare, turnsPlayed;  // percent of the votes that a candidate has got
  End end;
};

// The player hears every caller out, and refuses whatever he is asked.
inline void AnswerCalls() {
  while (const std::optional<int> caller = talks::TakePendingCall()) {
    talks::Open(*caller, true);
    for (talks::TalkStep step{}; step != talks::TalkStep::Close;)
      step = talks::Choose(diplomacyContext.page == TalkPage::PartnersProposal ? int(ProposalResponse::Refuse) : 0);
    talks::SettleSurrender();
  }
}

inline void PlayTurn() {
  pAsh->StartTurn();
  PlayTacticalRounds();
  if (!gameState.gameOver) AnswerCalls();
}

// The player gives no order at all. It ends when he is attacked.
inline IdleFigures PlayIdleGame(u32 seed) {
  Table table;
  table.Start(seed);
  IdleFigures figures{};
  for (int race = 0; race < raceSlots; ++race) {
    const PLANET_DEF* home = FindPlanet(table.game->races[race]->GetCapitalPlanet());
    figures.shrunkHomes += i64(home->population) < i64(raceDefinitions[race].startingPopulation);
  }
  int turn = 0;
  Connections connections;
  connections.Add(InitAppSignals().techLevel, [&](int race, ResearchField, int, int) {
    if (race == table.Player().raceId && !figures.firstLevel) figures.firstLevel = turn;
  });
  connections.Add(InitViewSignals().combatStarted, [&](const auto&, const auto& defenders, const auto&...) {
    for (const u32 id : defenders) {
      if (FindObject(id)->owner == table.game->playerRaceId) figures.attacked = turn;
    }
  });
  for (turn = 1; turn <= colonyTurn && !figures.attacked && !gameState.gameOver; ++turn) {
    PlayTurn();
    if (!figures.found && std::ranges::count(table.Player().relation, Relation::Neutral)) figures.found = turn;
    if (!figures.atWar && std::ranges::count(table.Player().relation, Relation::AtWar)) figures.atWar = turn;
  }
  return figures;
}

// The player is led as a computer race would lead him. In the opening he stays the player, who gets the messages; after
// it his race takes itself for the computer's, and so it bargains too. He abstains in the council.
class PlayedGame {
 public:
  explicit PlayedGame(u32 seed) { table_.Start(seed); }

  const PlayedFigures& PlayUntil(int turn) {
    while (figures_.turnsPlayed < turn && figures_.end == End::None) PlayNextTurn(figures_.turnsPlayed + 1);
    return figures_;
  }

 private:
  void PlayNextTurn(int turn) {
    if (turn <= openingTurns) LeadPlayer();
    if (turn == openingTurns + 1) table_.Player().playerRaceId = -1;
    PlayTurn();
    figures_.turnsPlayed = turn;
    if (turn <= openingTurns) NoteNews(turn);
    if (turn <= fleetTurn) NoteFleets();
    if (turn <= colonyTurn) NoteColonies();
    if (gameState.gameOver || gameState.gameWon) {
      figures_.end = gameState.gameWon ? End::Victory : End::Defeat;
    } else if (galacticAllianceView::IsCouncilDue()) {
      HoldCouncil(turn);
    }
  }

  void LeadPlayer() {
    CRace& player = table_.Player();
    for (const std::size_t index : DesignsOf(player.raceId)) {
      SHIP_DESIGN& design = shipDesigns[index] = shipDesignDefaults[index];
      quorvex_helpers::ModernizeDesign(player.raceId, design, true);
      PriceDesign(design, player.raceId, design.shipType);
    }
    player.playerRaceId = -1;
    player.ProcessAiTurn();
    player.playerRaceId = player.raceId;
    for (const ResearchField field : allResearchFields) FocusOnNearestLevel(player, field);
    for (auto& [category, messages] : TurnMessages) messages.clear();
  }

  // A computer race would stay with one technology up to its last level, which no player does in the opening.
  static void FocusOnNearestLevel(CRace& player, ResearchField field) {
    std::optional<std::pair<i64, int>> nearest;
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      if (player.GetTechLevel(field, tech) < techOpen) continue;
      const i64 progress = technologyTables[field][tech].researchProgress[player.raceId];
      const std::pair missing{player.GetResearchCost(tech, field) - progress, tech};
      nearest = std::min(nearest.value_or(missing), missing);
    }
    if (nearest && !player.IsFocusedTech(field, nearest->second)) player.SetTechFocus(nearest->second, field);
  }

  void NoteNews(int turn) {
    using enum TurnMessageId;
    constexpr TurnMessageId good[] = {ShipBuilt,        Colonized,     TechImproved, TechDiscovered,
                                      TechBreakthrough, FacilityBuilt, DefenceBuilt, OrbitalBuilt};
    figures_.longestWait = std::max(figures_.longestWait, turn - lastNews_);
    for (const auto& [category, messages] : TurnMessages) {
      for (const TurnMessage& message : messages) {
        if (std::ranges::count(good, message.id)) lastNews_ = turn;
      }
    }
  }

  template <class Test>
  int CountRacesWithShip(Test test) const {
    bool found[raceSlots] = {};
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      const OBJ_DEF* ship = FindLiveObject(id);
      if (!ship || !IsShipClass(ship->shipType) || ship->owner >= raceSlots) continue;
      found[ship->owner] |= ship->owner != table_.game->playerRaceId && test(*ship);
    }
    return int(std::ranges::count(found, true));
  }

  void NoteFleets() {
    const auto carriers = [this](WeaponTech first, WeaponTech last) {
      return CountRacesWithShip([=](const OBJ_DEF& ship) {
        return std::ranges::any_of(ship.weaponComponent, [=](WeaponTech own) { return own >= first && own <= last; });
      });
    };
    figures_.laterBeams = carriers(WeaponTech::CrystalCannon, WeaponTech::PulseCannon);
    figures_.torpedoes = carriers(WeaponTech::ProtonTorpedoes, WeaponTech::AntimatterTorpedoes);
    figures_.shields =
        CountRacesWithShip([](const OBJ_DEF& ship) { return std::ranges::count(ship.specialKind, Special::Shields); });
  }

  void NoteColonies() {
    for (int race = 0; race < raceSlots; ++race)
      figures_.colonies[race] = table_.game->races[race] ? int(table_.game->races[race]->colonyCount) : 0;
  }

  void HoldCouncil(int turn) {
    if (!figures_.firstCouncil) figures_.firstCouncil = turn;
    galacticAllianceView::CouncilSession session;
    session.PlayUnseen();
    for (const auto& candidate : session.GetCandidates())
      figures_.bestShare = std::max(figures_.bestShare, int(galacticAllianceView::GetVoteShare(candidate.tally)));
    if (gameState.gameWon) figures_.end = End::Council;
    session.Close();
  }

  Table table_;
  PlayedFigures figures_{};
  int lastNews_ = 0;
};
