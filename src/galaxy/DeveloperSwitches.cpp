#include "galaxy/DeveloperSwitches.h"

#include "app/CAsh.h"

namespace {

u32 BitOf(DeveloperSwitch which) {
  return 1u << u32(which);
}

}  // namespace

bool IsDeveloperSwitchOn(DeveloperSwitch which) {
  return pAsh && (pAsh->developerSwitches & BitOf(which)) != 0;
}

void SetDeveloperSwitch(DeveloperSwitch which, bool on) {
  u32& switches = pAsh->developerSwitches;
  switches = on ? switches | BitOf(which) : switches & ~BitOf(which);
}
