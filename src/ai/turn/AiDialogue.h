#pragma once

class CRace;

// A computer race raises its matters with the others.
void HoldDialogues(CRace& race);
