// What lies over the film of the laboratory: a technology's picture on a monitor, its description and its figures, and
// the one who tells of it.
#pragma once

#include "data/codes/Technology.h"

class CAsh;
struct TechReport;

// In this order; each makes its controls on first use and fills them anew.
void BuildTechImagePanel(CAsh& game, Technology technology);
void BuildTechDescriptionPanel(CAsh& game, Technology technology);
void BuildTechStatsPanel(CAsh& game, const TechReport& report);

void RemoveLabPanels(CAsh& game);  // and unloads the picture

// Humans have a laboratory of their own, without a speaker.
const char* GetLabFilm(const CAsh& game);
void ShowLabAlien(CAsh& game);
void RemoveLabAlien();
