// The moving pictures of the races' envoys: a file a frame, for talking and for waiting alike.
#pragma once

#include "foundation/Ids.h"

constexpr u32 envoyFrames = 30;
constexpr float envoyFramesPerSecond = 10;
