// Makes task forces for a target out of the single ships that wait for it.
#pragma once

#include <vector>

#include "ai/TargetList.h"
#include "data/codes/Climate.h"

// Takes ships out of the list until the need is covered, or the target has left its list.
void SendReinforcements(int race, TargetList& list, u32 targetId, Order order, bool invasion, Climate climate, f32 need,
                        std::vector<u32>& ships);
void ReassessAssigned(TargetList::TargetTy& target);
