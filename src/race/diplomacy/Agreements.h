#pragma once

#include "data/codes/Agreement.h"
#include "data/codes/TurnMessageId.h"
#include "galaxy/GalaxyGrid.h"

class CRace;

void SetAgreement(CRace& race, int otherRace, Agreement type, int value, int target = 0);
// All treaties that an alliance brings.
void BeginAlliance(CRace& race, int otherRace);
// Nobody but enemies can lift an embargo between them, so it ends with the hostility. One on a third race stays.
void EndEmbargoUnlessHostile(CRace& race, int otherRace);
// The race no longer embargoes that one, so nobody need join it or be joined by it.
void DropPromisedEmbargoes(CRace& race, int embargoed);
// They have agreed not to fight, and not only for a time.
bool HasPeaceTreaty(const CRace& race, int otherRace);
void ClearPeaceTreaties(CRace& race, int otherRace);
// In the player's report, if he is the race: what was agreed with the other one is over.
void ReportEnd(const CRace& race, int otherRace, TurnMessageId messageId);
// An ally was promised that the colony is attacked or blockaded.
bool HasPromisedAttack(const CRace& race, u32 planetId);
// Somebody was promised that the race's ships leave the place, and it has no colony there.
bool HasPromisedToLeave(const CRace& race, GalaxyCell place);
