// Neutral stand-ins for battles and invasions, which are being built.
#include "app/CAsh.h"
#include "fleet/CombatDirector.h"
#include "fleet/CombatInstance.h"
#include "fleet/CombatRules.h"
#include "fleet/Invasion.h"

bool CAsh::IsTargetInWeaponArc(u32, int, u32, int) {
  return {};
}
bool CAsh::ShipHasUsableWeapon(u32, int, bool) {
  return {};
}
bool CAsh::WeaponAllowsTargetKind(u32, int, int, u32) {
  return {};
}
u32 CAsh::SectorSelections(bool, bool) {
  return {};
}
void CAsh::LaunchMissile(u32, int, int, int, int, u32, int, bool) {}
int CAsh::SectorInitiateDecloak(u32, u32, bool) {
  return {};
}
int CAsh::SectorDecloakingSelections(u32) {
  return {};
}
int CAsh::SectorMoveSelections() {
  return {};
}
int CAsh::SectorBeginLaunchFighters(u32, bool) {
  return {};
}
int CAsh::SectorLaunchSelections() {
  return {};
}
class CombatDirector::Impl {};
CombatDirector::CombatDirector() {}
CombatDirector::~CombatDirector() {}
bool CombatDirector::IsCombatPromptActive(bool) {
  return {};
}
class CombatInstance::Impl {};
CombatInstance::CombatInstance() {}
CombatInstance::~CombatInstance() {}
bool IsObjectDestroyed(u32) {
  return {};
}
u32 GetStruckShieldSide(u32, u32, int) {
  return {};
}
bool RollShieldPiercing(u32, int) {
  return {};
}
int EstimateVolleyDamage(int, int, int, int) {
  return {};
}
bool RollVolleyHits(u32, int, int, int, int, u32, int, int&) {
  return {};
}
int RollVolleyDamage(u32, int, int, int, int, u32, int, int) {
  return {};
}
float groundCombatScale;
bool quickGroundCombat;
void StartNextInvasion() {}
void SetupInvasion(u32, int, bool) {}
void FightInvasionRound(bool) {}
void ResolveInvasion() {}
void DecideColonyTreatment(int, u32) {}
void LiberateColony(u32, int) {}
void AssimilateColony(int, u32) {}
void ExterminateColony(int, u32) {}
void SubjugateColony(int, u32) {}
InvasionState invasionState;

// The objects' extensions are being built in src/game/; what is there wins over these.
#include "game/ObjectExtension.h"
[[gnu::weak]] bool FindOperationalSlotType14(int&, const OBJ_DEF&) {
  return false;
}
[[gnu::weak]] bool FindOperationalSlotType15(int&, const OBJ_DEF&) {
  return false;
}
[[gnu::weak]] u32 ObjDef_Extension::GetTroopCapacity() const {
  return 0;
}
[[gnu::weak]] void ObjDef_Extension::OnPositionChanged(int, int) {}
[[gnu::weak]] void ObjDef_Extension::SetDesignIndex(unsigned) {}
[[gnu::weak]] void ObjDef_Extension::LoadTroops(u32) {}
[[gnu::weak]] std::optional<unsigned> ObjDef_Extension::GetRefitAtOrbital() const {
  return {};
}
[[gnu::weak]] ObjDefHandle::ObjDefHandle(u32) {}
