// The player's preferences in three tabs. What stands on the first two is written when he accepts; sound changes at
// once, and is put back when he cancels.
#pragma once

class GuiControl;
class ManagedInterface;
class TabControl;

namespace managed_interface {

// Set by changes that only the next start of the program takes up.
extern bool OptionsRestartRequired;

// Says so; what comes then happens with the answer, if the page is still there.
void ShowRestartNotice(ManagedInterface& interface, void (*afterwards)(ManagedInterface&));

// --- GeneralOptions.cpp

bool ConfigureGeneralOptions(TabControl& tabs);
void ApplyGeneralOptions(const GuiControl& page);

// --- VideoOptions.cpp

bool ConfigureVideoOptions(TabControl& tabs);
void ApplyVideoOptions(const GuiControl& page);

// --- AudioOptions.cpp

bool ConfigureAudioOptions(TabControl& tabs);
bool RestoreAudioSnapshot();

}  // namespace managed_interface
