// The door of a game without a window: nothing is in view, every picture is over at once, and nobody is asked.
#pragma once

#include <memory>

#include "galaxy/Door.h"

std::unique_ptr<Door> MakePlainDoor();
