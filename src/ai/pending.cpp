// The computer players' thinking is not built yet: nobody advises, plans or talks.
#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "ai/TurnEnd.h"
#include "app/CAsh.h"

std::shared_ptr<BaseAdvisor> CreateAdvisor(int, int, bool) {
  return std::make_shared<BaseAdvisor>();
}
std::shared_ptr<Advice> BaseAdvisor::AssessSituation(int, int, float, const UrgentMatterList&, const ControversyList&,
                                                     const std::vector<AiDialogOption>&) {
  return {};
}
std::shared_ptr<Advice> BaseAdvisor::GetAdvice(int) const {
  return {};
}
void BaseAdvisor::CreateTactician(CRace&) {}

void BaseAdvisor::Save(std::ostream&) const {}
void BaseAdvisor::Load(std::istream&, const GameVersion&) {}
void BaseTactician::Save(std::ostream&) const {}
void BaseTactician::Load(std::istream&, const GameVersion&) {}
void ShareIntelligence(int, int) {}
void FireInOrbitEvents() {}
void BaseTactician::Update(int) {}
void BaseTactician::OnTurnStart(int) {}
void BaseTactician::Clear() {}
void BaseTactician::AddTarget(u32, u32, int, int) {}
void BaseTactician::AddThreat(u32, u32, int) {}
void BaseTactician::NoteInvasion(u32) {}
void BaseTactician::RemoveTarget(u32) {}
void BaseTactician::RemoveThreat(u32) {}
void BaseTactician::RemoveTaskForce(u32) {}
void BaseTactician::ReplaceTaskForce(u32, u32) {}
void BaseTactician::RemoveRace(int) {}

void BuildUrgentMatters(int, UrgentMatterList& out) {
  out.clear();
}
void BuildControversies(int, int, ControversyList&) {}
void BuildDialogOptionList(int, int, bool, std::vector<AiDialogOption>& out) {
  out.clear();
}
void BuildCandidateOptions(int, int, float, const UrgentMatterList&, const ControversyList&,
                           const std::vector<AiDialogOption>&, DialogCandidates& out, bool) {
  out.clear();
}
bool ValidateDialogOption(int, int, const AiDialogOption&) {
  return false;
}
float ScoreOptionForRace(int, int, const AiDialogOption&) {
  return 0;
}
void CAsh::Diplomacy(const DiplomacyDeal&, int, int) {}

void MakeFirstContact(int, int) {}
void NotifyRelationChange(int, int, int, int) {}
void LearnRaceDetails(int, int) {}
void DriftTolerance(int, int) {}
void EnemyOfMyEnemy(int, int, int) {}
void RescueCommandPoints(int) {}
