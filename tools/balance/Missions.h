// The fights to which missions and events send the player, with the ships that their texts name.
#pragma once

#include <algorithm>

#include "Duels.h"
#include "Games.h"
#include "foundation/Events.h"
#include "quest/QuestManager.h"

struct MissionFight {
  const char* title;
  int age;  // turns before it comes
  const char *group, *quest, *stage;
  std::vector<std::string> enemies;  // who fight one after another
  int cruisers;
  bool hasGavel = false;  // a Mothership with the Eremai Device comes, too
};

inline const MissionFight missionFights[] = {
    {"The Empty Berth", 10, "Missions", "EmptyBerth", "search", {"renegades"}, 2},
    {"The Toll", 40, "RandomEvents", "Event", "tollRefused", {"tollPirates"}, 1},
    {"The Donc's Bookkeeper", 40, "Missions", "Donc", "collectors", {"mafia"}, 2},
    {"The first Raiders", 45, "RandomEvents", "Event", "firstRaided", {"firstRaiders"}, 1},
    {"The Filing Room", 55, "Missions", "Adjournment", "drones", {"attackDrones", "rogueDrone"}, 2},
    {"Raiders", 70, "RandomEvents", "Event", "raided", {"raiders"}, 2},
    {"Yellow Flag", 75, "Missions", "YellowFlag", "beast", {"bioTyrant"}, 2},
    {"The Seal, Guardian", 85, "Missions", "Adjournment", "guardian", {"crystalGuardian"}, 2},
    {"The Seal, Warden", 85, "Missions", "Adjournment", "warden", {"crystalWarden"}, 2},
    {"The Old Hunter, Tyrant", 100, "Missions", "OldHunter", "young", {"youngTyrant"}, 2},
    {"The Old Hunter, Elder Tyrant", 100, "Missions", "OldHunter", "search", {"elderTyrant"}, 2},
    {"The Doorkeepers", 120, "Missions", "Adjournment", "rings", {"doorkeepers"}, 3},
    {"The Doorkeepers, with the gavel", 120, "Missions", "Adjournment", "rings", {"doorkeepers"}, 1, true}};

// In the game that runs, whose player has no orders for his ships afterwards.
class MissionBattle {
 public:
  explicit MissionBattle(const MissionFight& fight) : fight_(fight), player_(*pAsh->races[pAsh->playerRaceId]) {
    player_.playerRaceId = player_.raceId;  // or he would send them elsewhere
  }

  bool IsWon(DesignBranch cruiser) {
    pAsh->StartTurn();
    const u32 planet = BeginMission();
    for (int i = 0; i < fight_.cruisers; ++i) {
      Launch(shipDesignDefaults[ShipDesignIndex(player_.raceId, ShipType::Cruiser, cruiser)], planet);
    }
    if (fight_.hasGavel) Launch(MakeDuellist(ShipType::Mothership, WeaponTech::EremaiDevice, 2), planet);
    for (const std::string& enemies : fight_.enemies) {
      Fight(enemies);
      PlayTacticalRounds();
      pAsh->StartTurn();
    }
    return std::ranges::all_of(fight_.enemies, [](const auto& enemies) { return ListShips(enemies).empty(); });
  }

 private:
  // The scripts draw the place and send the enemies there.
  u32 BeginMission() {
    QuestManager& quests = *pAsh->questManager;
    quests.LoadQuestData("lang/en/gameData/Quests.har");
    quests.SetQuestStage("QuestInitializer", "InitQuests", "start");
    auto site = std::make_shared<ParameterList>();
    site->SetRaw("id", "Site");
    site->SetRaw("item", "once");
    FireQuestEvent(*pAsh->eventManager, "OnIteration", site);
    for (const char* place : {"berthPlanet", "doncPlanet", "eventPlanet", "flagPlanet", "hunterPlanet", "storyPlanet"})
      quests.SetGlobal(place, quests.GetGlobal("site"));
    quests.SetQuestStage(fight_.group, fight_.quest, fight_.stage);
    return u32(StringToInt(quests.GetGlobal("site")));
  }

  void Launch(SHIP_DESIGN design, u32 planet) {
    design.raceId = u32(player_.raceId);
    if (design.shipType == ShipType::Cruiser) quorvex_helpers::ModernizeDesign(player_.raceId, design, true);
    own_.push_back(
        pAsh->CreateShip(design, planet, 0, 0, 0, 0, DesignBranch::Offence, 0, 0, TargetKind::None, nullptr));
  }

  static std::vector<u32> ListShips(const std::string& group) {
    std::vector<u32> ships;
    pAsh->questManager->GetShipsOfGroup(group, ships);
    std::erase_if(ships, [](u32 id) { return !FindLiveObject(id); });
    return ships;
  }

  void Fight(const std::string& group) {
    const std::vector<u32> enemies = ListShips(group);
    std::erase_if(own_, [](u32 id) { return !FindLiveObject(id); });
    if (own_.empty() || enemies.empty()) return;
    for (const u32 id : enemies) FindObject(id)->attitude[player_.raceId] = -1;
    bool isOver = false;
    ViewSignals& view = InitViewSignals();
    Connections connections;
    connections.Add(view.combatClosing, [&](const SubSector&) { isOver = true; });
    const OBJ_DEF& first = *FindObject(own_[0]);
    view.startCombat.Emit(own_, enemies, SubSector(first.sector, first.subSector), own_[0], enemies[0]);
    while (!isOver && StepTacticalRounds()) {
    }
  }

  const MissionFight& fight_;
  CRace& player_;
  std::vector<u32> own_;
};
