// The sector camera's way to ships, planets and places.
#pragma once

#include "data/Records.h"

class CAsh;

// Enters the screen if another is shown. False: the target is in view already, or unknown.
bool MoveCameraToTarget(CAsh& game, u32 targetId, TargetKind kind, int previewMode);
