#include "screens/dialogs/refit/RefitPrompt.h"

#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"

namespace {

constexpr const char *taskForceKey = "__REFIT_TF_ID__", *shipsKey = "__REFIT_SHIPS_LIST__",
                     *selectAllKey = "__REFIT_SELECT_ALL__";

void Show(const ManagedInterface::Prepare& prepare) {
  ManagedInterface::Instance()->Show(ManagedInterface::RefitModal, standardFade, prepare);
}

}  // namespace

void quorvex_helpers::ShowRefitForTaskForce(u32 taskForceId, bool selectAll) {
  Show([=](ManagedInterface& page) {
    page.GetAttributes().Set(taskForceKey, taskForceId);
    page.GetAttributes().Set(selectAllKey, selectAll);
    page.GetAttributes().Erase(shipsKey);
  });
}

void quorvex_helpers::ShowRefitForShips(const std::vector<u32>& ships, bool selectAll) {
  Show([=](ManagedInterface& page) {
    page.GetAttributes().Set(shipsKey, ships);
    page.GetAttributes().Set(selectAllKey, selectAll);
    page.GetAttributes().Erase(taskForceKey);
  });
}
