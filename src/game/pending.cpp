// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "game/Colony.h"
#include "game/GameServices.h"
#include "game/ObjectExtension.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/SaveGame.h"
#include "game/SpatialIndex.h"
#include "game/TurnMessages.h"

void CAsh::GenerateGalaxy() {}
void CAsh::CreateStartingFleets() {}
int CAsh::StartNewGame() {
  return 0;
}
int CAsh::StartTurn() {
  return 0;
}
void CAsh::ProcessMovement() {}
void CAsh::EndTurn() {}
int CAsh::FillOfficeCategory(const std::string&, bool&) {
  return 0;
}
void CAsh::ShowLastTurnEvents() {}
void CAsh::UpdateRelationFromTolerance(int, int) {}
void CAsh::UpdateCommunicationGrid() {}
void CAsh::ToggleTacticalAutoMode() {}
void CAsh::ToggleTacticalFocusLock() {}
void CAsh::TransferColony(int, u32, int) {}
void CAsh::TransferSystemColonies(u32, int, int) {}
void CAsh::TransferAllColonies(int, int) {}
bool CAsh::DefeatRace(int) {
  return false;
}
void CAsh::ReportRaceDefeats(bool) {}
void CAsh::OnPlayerDefeated() {}
void CAsh::RequestEncounterVideo(int) {}
void CAsh::SettleShipRecords(u32) {}
void CAsh::ApplyBurnDamage(u32) {}

void ObjDef_Extension::StartRefit(const SHIP_DESIGN&, u32) {}
int ObjDef_Extension::CancelRefit() {
  return 0;
}
void ObjDef_Extension::ProcessRefitStep() {}
std::optional<SHIP_DESIGN> ObjDef_Extension::GetRefitResultDesign() const {
  return {};
}
void RelocateRefits(u32, int) {}

std::string GetSubSectorName(u32, u32) {
  return {};
}
SubSector GetObjectSubSector(u32) {
  return {};
}
std::optional<u32> FindNearestShip(const std::vector<u32>&, u32, const std::function<bool(u32)>&) {
  return {};
}
Vector2 GetPlanetPosition(u32, int, bool) {
  return {};
}
Vector2 GetPlanetViewPosition(u32) {
  return {};
}
Vector2 GetStarMapPosition(u32) {
  return {};
}
Vector2 GetStarViewPosition(u32) {
  return {};
}
bool IsHomeworld(u32) {
  return false;
}
u32 InitPlanetPollution(u32) {
  return 0;
}
void RerollPlanetForClimate(u32) {}
u32 CreateTaskforce(u32, u32) {
  return 0;
}
u32 GetMaxCombatRounds() {
  return 20;
}
int GetSpecialCategory(u32) {
  return 0;
}

bool SaveGame(u32, const std::string&, bool) {
  return false;
}
bool LoadGame(u32, bool) {
  return false;
}
bool CheckSaveFile(u32, bool, SaveGameHeader&) {
  return false;
}

int GetTurnMessagePriority(int) {
  return 2;
}
const char* GetTurnMessageTemplate(int) {
  return "";
}
const char* GetDealMessageTemplate(int, int) {
  return "";
}
void AddDiplomaticTurnMessage(int, int, int, int, std::shared_ptr<MessageLink>) {}
void StoreDealMessage(int, int, const std::string&, std::shared_ptr<MessageLink>) {}

namespace quorvex_helpers {
u32 GetSystemInSubSector(u32, u32) {
  return 0;
}
std::string GetSystemName(u32) {
  return {};
}
std::optional<SubSector> MakeSubSectorList(u32) {
  return {};
}
double GetObjectDistance(u32, u32) {
  return 0;
}
Vector2 GetObjectViewPosition(u32, int) {
  return {};
}
i32 FindNearestObject(u32, const std::function<bool(u32)>&) {
  return -1;
}
u32 FindObjectByGuid(const GUID&) {
  return 0;
}
std::string GetPlanetName(u32) {
  return {};
}
std::string GetPlanetTypeName(u32) {
  return {};
}
std::string GetPlanetFacilityName(int, int) {
  return {};
}
std::string GetPlanetDefenceName(int, int) {
  return {};
}
int GetPlanetAttribute(u32, int) {
  return 0;
}
bool IsPlanetAttributeInProgress(int, u32) {
  return false;
}
bool IsPlanetAttributeBuilding(int, u32) {
  return false;
}
bool IsSpecialPlanetType(u32) {
  return false;
}
std::string GetColonyKindIcon(int) {
  return {};
}
bool IsPlanetDefended(u32, bool) {
  return false;
}
int FindThreatsToPlanet(u32, std::vector<u32>*) {
  return 0;
}
void ResetColony(int, u32, bool) {}
void ClearPlanetOrbitFlags(u32) {}
u32 GetExterminationLoss(u32) {
  return 0;
}
u32 FindColoniseOrder(int, u32) {
  return 0;
}
bool CancelColoniseOrders(int, u32) {
  return false;
}
u32 FindColoniseTaskForce(int, u32, bool) {
  return 0;
}
}  // namespace quorvex_helpers

void StoreTurnMessage(const std::string&, int, const std::string&, std::shared_ptr<MessageLink>) {}
bool ObjDef_Extension::IsMovingToOtherSector() const {
  return false;
}
Vector2 ObjDef_Extension::GetTaskForceMoveTarget() const {
  return {};
}
ObjDef_Extension::~ObjDef_Extension() = default;
ObjDef_Extension& GetObjectExtension(u32) {
  static ObjDef_Extension extension;
  return extension;
}
