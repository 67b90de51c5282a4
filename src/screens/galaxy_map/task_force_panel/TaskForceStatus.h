// How a task force fares, as rows and hints of the information window.
#pragma once

#include "foundation/Ids.h"

namespace galaxyMapView {

class InfoLines;

void AddStatusRows(InfoLines& lines, u32 taskForceId);
void AddRelation(InfoLines& lines, u32 taskForceId);
bool AddHints(InfoLines& lines, u32 taskForceId, bool perFrame);  // false: the window is to be hidden
void AddRefusals(InfoLines& lines);                               // why the last command was refused
void AddTroopSummary(InfoLines& lines, u32 taskForceId);          // of an order to redeploy troops

}  // namespace galaxyMapView
