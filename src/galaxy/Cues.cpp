#include "galaxy/Cues.h"
#include "galaxy/DoorSignals.h"

void PlayCue(const std::string& cue) {
  GetDoorSignals().cueStarted.Emit(cue);
}
