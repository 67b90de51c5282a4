// Ties a check box or a slider to one of the player's settings. The key travels with the control, and its state is
// written whenever the player has changed it. Reading the setting into the control is left to its window.
#pragma once

class CheckBox;
class Slider;

// The key has to live as long as the program.
void BindToSavedSetting(CheckBox& box, const char* key);
void BindToSavedSetting(Slider& slider, const char* key);
