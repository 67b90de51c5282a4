// How a race leaves the game, and how the game ends.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// How a race lost a colony; of its last one, how it was defeated. Saved, and told to scripts, as it stands.
enum class LossReason : u32 {
  None = 0,
  Treaty = 1,  // handed over; of the last colony: a surrender
  Destroyed = 2,
  Invaded = 3,
  Silent = 5,     // a defeat that is no news
  Abandoned = 6,  // or its people died out
};

// The film with which the game ends. Saved as one byte.
enum class EndingKind : i32 {
  None = 0,
  FinalDefeat = 1,
  RivozadWin = 2,
  RezidivWin = 3,
  HumanWin = 4,
  AlienWin = 5,
  Done = 6,  // shown, or there is no film for it
};

constexpr bool IsFilmDue(EndingKind ending) {
  return ending > EndingKind::None && ending < EndingKind::Done;
}
