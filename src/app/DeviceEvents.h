// What the graphics device's life means to the game object: created, reset; lost, reset again; lost, destroyed.
#pragma once

void OnCreateDeviceCallback();
void OnResetDeviceCallback();
void OnLostDeviceCallback();
// Saves the settings and ends the game object.
void OnDestroyDeviceCallback();
// The desktop is gone, and the program ends at once: saves the settings.
void OnDisplayGoneCallback();
