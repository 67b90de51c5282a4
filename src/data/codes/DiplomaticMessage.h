// What the player is told of his relations and deals.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// A row of DiplomaticMessageTexts.
enum class DiplomaticMessage : i32 {
  AllyDeclaresWar = 0,
  AllyWithdraws = 1,
  AllyWarns = 2,
  AllyUnhappy = 3,
  AllyPleased = 4,
  FriendDeclaresWar = 5,
  FriendTurnsNeutral = 6,
  FriendWarns = 7,
  FriendUnhappy = 8,
  FriendSeeksAlliance = 9,
  FriendAppreciative = 10,
  FriendPleased = 11,
  NeutralDeclaresWar = 12,
  NeutralTurnsHostile = 13,
  NeutralWarns = 14,
  NeutralUnhappy = 15,
  NeutralTurnsFriendly = 16,
  NeutralAppreciative = 17,
  NeutralPleased = 18,
  HostileDeclaresWar = 19,
  HostileAtBrinkOfWar = 20,
  HostileWorsens = 21,
  HostileTurnsNeutral = 22,
  HostileImproves = 23,
  HostileEases = 24,
  EnemyProclaimsVictory = 25,
  EnemySeesNoChance = 26,
  EnemySaysTimeIsUp = 27,
  WarDiesDown = 28,
  WarMayEnd = 29,
  CeaseFireAttempted = 30,
  FirstContact = 31,
  GreatlyImproved = 32,
  GreatlyDamaged = 33,
};

// Which of the two texts of a deal: what the other race did or granted, or what the player's race did.
enum class DealSide : i32 {
  TheyDid = 0,
  WeDid = 1,
};
