// The computer players' thinking is not built yet: nobody advises or plans.
#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "ai/TurnEnd.h"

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

void RescueCommandPoints(int) {}
