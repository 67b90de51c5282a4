// What the screens of research, of a discovery and of ship design have in common.
#pragma once

#include <string>

#include "data/codes/Technology.h"
#include "engine/ArtCells.h"
#include "engine/Texture.h"
#include "foundation/ScreenId.h"
#include "screens/setup/SetupScreen.h"

class CAsh;
class RenderBatch;

// Out of the black, without the films and hover texts of the screen before. Both batches are empty then.
void BeginResearchScreen(CAsh& game, bool fade);
// However the screen is left, also by a function key or a script. One action for each screen.
void CallOnLeaving(Screen screen, void (*action)(CAsh&));
// Nowhere while a dialogue is open.
SetupPointer GetScreenPointer(CAsh& game, const PointerPlace& place, bool isPressed);
// The stars far behind the screen, into its ground.
void AddNebula(CAsh& game, float opacity);
// The green lattice over the nebula.
void AddLattice(CAsh& game);

// Into the frame; colours have red in the lowest byte.
void DrawLine(CAsh& game, const std::string& text, int x, int y, u32 colour, float size = 9, bool bold = false,
              int layer = 30);
// In pixels of a text line that doesn't grow with the screen.
int MeasureLine(CAsh& game, const std::string& text, float size, bool bold = false);

// A cell of a sheet that has a version for each language.
SetupSprite GetLocalSprite(ArtSheet sheet, const IntRect& cell, float x, float y, float scale, int layer);

// A button at the lower edge: its plate, and its word, which a language may move and scale.
struct ScreenButton {
  IntRect area;  // strictly inside is over the button
  ArtCell plate;
  float x;  // of the plate
  ArtWord word;
  float wordX;
  const char* localeKey;
};
void DrawScreenButton(CAsh& game, const SetupPointer& pointer, const ScreenButton& button, const Colour& tint);

// The scroll arrows of a list; the picture's corner moves a little when the pointer is there.
void DrawScrollArrow(CAsh& game, const SetupPointer& pointer, bool up, const IntRect& area, int x, int y);

std::string GetTechName(Technology technology);
// The level as it stands behind a technology's name; nothing outside the numerals.
std::string GetLevelNumeral(i32 level);

// Null for a field that nobody researches. Loaded on first use, until it is unloaded.
TexturePtr LoadTechPicture(CAsh& game, Technology technology);
void UnloadTechPicture(CAsh& game, Technology technology);  // nothing for none

void OpenGalaxyMap(CAsh& game);
