// Looks and places that the map's panels share.
#pragma once

#include <string>

#include <memory>
#include "foundation/Ids.h"
#include "gui/Placement.h"

class CFontRender;
class GuiControl;
class Label;
class Window;

namespace galaxyMapView {

inline constexpr u32 panelColour = 0x2b1e17, panelBorderColour = 0x754e35, rowHoverColour = 0x764321;
inline constexpr u32 captionColour = 0xffdbc4, hintColour = 0xcfeafc, valueColour = 0xba9882, refusalColour = 0x0040ff;
inline constexpr float panelOpacity = 95;

int GetPanelTexture();   // frames, borders, selectors
int GetButtonTexture();  // of the language

CFontRender* GetPanelFont(float size);      // the same on every screen
CFontRender* GetPanelTextFont(float size);  // grows with the screen

void SetPanelColours(GuiControl& control);  // ground and border
void CopyPanelLook(const GuiControl& from, GuiControl& to);

// The two strips of the task force panel; null before the map was entered.
Window* FindTaskForceStrip();
Window* FindShipStrip();

// A line of text, as large as its text.
std::shared_ptr<Label> AddLabel(CFontRender* font, int x, int y, const std::string& text, u32 colour,
                                GuiControl& parent, Alignment vAlign = Alignment::Top,
                                Alignment hAlign = Alignment::Left);

}  // namespace galaxyMapView
