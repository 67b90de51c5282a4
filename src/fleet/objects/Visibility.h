// Who sees whom. What an object's step has changed is reckoned only when somebody asks, which is mostly once a turn: a
// ship takes up to twenty steps. So read an object's `visibility` through IsSeenBy.
#pragma once

#include "data/Records.h"

bool IsSeenBy(const OBJ_DEF& object, u32 owner);

// The same, and quick where this observer of that owner sees it.
bool IsSeenBy(const OBJ_DEF& object, u32 owner, const OBJ_DEF& observer);

// Reckons what steps have left open. Whoever reads the figures themselves calls it first, and whoever changes what an
// object's sensors can do: the steps were taken before.
void SettleVisibility();

// Of an object that is gone, and of all.
void ForgetOpenStep(u32 shipId);
void ForgetOpenSteps();
