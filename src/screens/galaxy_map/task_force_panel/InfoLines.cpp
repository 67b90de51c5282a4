#include "screens/galaxy_map/task_force_panel/InfoLines.h"

#include <algorithm>
#include <cmath>

#include "gui/Drawing.h"
#include "gui/Window.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/PanelPlaces.h"

namespace galaxyMapView {

constexpr float lineIndent = 15;

InfoLines::InfoLines(Window& window)
    : window_(window),
      titleFont_(GetPanelTextFont(10)),
      textFont_(GetPanelTextFont(9)),
      lineHeight_(GetLineHeight(titleFont_)),
      y_(lineHeight_ / 2) {}

Label& InfoLines::AddAt(float x, CFontRender* font, const std::string& text, u32 colour) {
  Label& label = *AddLabel(font, int(x), int(y_), text, colour, window_);
  right_ = std::max(right_, std::trunc(x + MeasureWidth(font, text)));
  return label;
}

Label& InfoLines::AddLine(CFontRender* font, const std::string& text, u32 colour) {
  Label& label = AddAt(lineIndent, font, text, colour);
  y_ += lineHeight_;
  return label;
}

void InfoLines::SetCaptions(std::initializer_list<std::string> captions) {
  float widest = 0;
  for (const std::string& caption : captions) widest = std::max(widest, MeasureWidth(titleFont_, caption));
  valueColumn_ = lineIndent + widest + 10;
}

void InfoLines::AddRow(const std::string& caption, const std::string& value) {
  AddAt(lineIndent, titleFont_, caption, captionColour);
  AddAt(valueColumn_, textFont_, value, valueColour);
  y_ += lineHeight_;
}

void InfoLines::AddPair(const std::string& caption, const std::string& value) {
  AddAt(lineIndent, titleFont_, caption, captionColour);
  AddAt(lineIndent + MeasureWidth(titleFont_, caption), textFont_, value, valueColour);
  y_ += lineHeight_;
}

void InfoLines::Restart() {
  window_.RemoveAllChildren();
  y_ = right_ = 0;
}

void InfoLines::Finish() {
  window_.SetWidth(right_ + lineIndent);
  window_.SetHeight(y_ + lineHeight_ / 2);
  PlaceBesideTaskForcePanel(window_);
}

}  // namespace galaxyMapView
