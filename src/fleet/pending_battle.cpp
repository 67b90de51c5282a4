// Neutral stand-ins for battles and invasions, which are being built.
#include "app/CAsh.h"
#include "fleet/CombatAction.h"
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
CombatAction combatAction;
