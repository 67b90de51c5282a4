// The player's preferences in three tabs. What stands on the first two is written when he accepts; sound changes at
// once, and is put back when he cancels.
#pragma once

class GuiControl;
class TabControl;

namespace managed_interface {

// Set by changes that only the next start of the program takes up.
extern bool optionsRestartRequired;

bool ConfigureGeneralOptions(TabControl& tabs);
void ApplyGeneralOptions(const GuiControl& page);

bool ConfigureVideoOptions(TabControl& tabs);
void ApplyVideoOptions(const GuiControl& page);

bool ConfigureAudioOptions(TabControl& tabs);
bool RestoreAudioSnapshot();

}  // namespace managed_interface
