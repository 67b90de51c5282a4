// What can be in force between two races.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// A place in the columns of an AgreementBlock, and a row of treatyNames.
enum class Agreement : i32 {
  None = -1,
  TradeRoutes = 0,
  FreeTrade = 1,
  FreeTravel = 2,
  IntelligenceSharing = 3,
  ResearchSharing = 4,
  Armistice = 5,
  Peace = 6,
  NonAggression = 7,
  Alliance = 8,
  Tribute = 9,
  MonetaryAid = 10,
  SuppliesAid = 11,
  Embargo = 12,
  Blockade = 13,
  AttackAid = 14,
  DefenseAid = 15,
  MakePeace = 16,
  DeclareWarOn = 17,
  BreakAlliance = 18,
  StopHelping = 19,
  Reparations = 20,
  GiveTech = 21,
  RemoveShips = 22,
  SurrenderSystem = 23,
  Surrender = 24,
  BegForMercy = 25,
  DeclareWar = 26,
  StopTrespassing = 27,
  StopAttacksOnShips = 28,
  StopAttacksOnColonies = 29,
  StopEspionage = 30,
  StopSabotage = 31,
  StopBioWeapons = 32,
  StopHostilities = 33,
  StopExpansion = 34,
  Enemies = 35,  // only a row of treatyNames, never in force
};
inline constexpr auto allAgreements = CodesFromTo<Agreement::TradeRoutes, Agreement::StopExpansion>();

constexpr bool IsAgreement(Agreement type) {
  return type >= Agreement::TradeRoutes && type <= Agreement::StopExpansion;
}
constexpr bool IsAid(Agreement type) {
  return type == Agreement::MonetaryAid || type == Agreement::SuppliesAid;
}

template <typename T>
using ByAgreement = CodeArray<Agreement, T, allAgreements.size()>;
