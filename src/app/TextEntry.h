// The one-line entry that several screens share: a screen opens it, draws it each frame and gets the text.
#pragma once

#include <functional>
#include <map>
#include <string>
#include "foundation/ScreenId.h"

class CAsh;
class RenderBatch;

// Who takes the text, by screen.
std::map<Screen, std::function<void(CAsh&, const std::string&)>>& GetTextEntryTargets();

// At a place of the virtual 1024 x 768 space. A text to begin with may be wider than one that is typed.
void OpenTextEntry(CAsh& game, int x, int y, const std::string& text = {});
// From now on the entry is closed and emptied whenever the screen changes.
void RegisterTextEntry();

void BlinkCaret(CAsh& game, RenderBatch& batch, int size, bool bold = true, bool mainFace = true);
