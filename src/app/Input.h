// The way of every input event: the message box, the object lists, the save window, the managed pages, then the screen.
#pragma once

#include "foundation/Ids.h"
#include "foundation/InputCodes.h"

namespace platform {
struct Message;
}

// The keys that are held: keyTable, isShiftDown and isCtrlDown.
void ReadKeyboard();

void OnWindowMessage(const platform::Message& message);
// While a game loads: what the player clicks and types before he sees it isn't meant for it.
void IgnoreInputUntilShown();

// The click that is being handled comes to nothing, and the next press is a first one, however soon it follows.
void LoseClick();

void OnActivateApp(bool active);
void OnLButtonDown(int x, int y);
void OnLButtonUp(int x, int y);
void OnLButtonDBLCLK(int x, int y);
void OnRButtonDown(int x, int y);
void OnRButtonUp(int x, int y);
void OnMouseMove(unsigned buttons);
void OnMouseWheel(int delta, int x, int y);
// A window over the screen has the pointer, and the screen hears nothing of it.
bool IsPointerTaken();
void OnKeyDown(Key key, u32 flags);
void OnKeyUp(Key key, u32 flags);
void OnChar(char16_t character, u32 flags);
