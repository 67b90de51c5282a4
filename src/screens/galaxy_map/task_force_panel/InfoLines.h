// Lines of text that fill the information window from the top.
#pragma once

#include <string>

#include "foundation/Ids.h"

class CFontRender;
class Label;
class Window;

namespace galaxyMapView {

class InfoLines {
 public:
  explicit InfoLines(Window& window);

  Label& AddTitle(const std::string& text, u32 colour) { return AddLine(titleFont_, text, colour); }
  Label& AddText(const std::string& text, u32 colour) { return AddLine(textFont_, text, colour); }
  void AddBlankLine() { y_ += lineHeight_; }
  void SetCaptions(std::initializer_list<std::string> captions);  // the widest gives the values their column
  void AddRow(const std::string& caption, const std::string& value);
  void AddPair(const std::string& caption, const std::string& value);  // the value right behind the caption

  void Restart();  // nothing of what was added stays
  void Finish();   // sizes the window and places it beside the task force panel

 private:
  Label& AddLine(CFontRender* font, const std::string& text, u32 colour);
  Label& AddAt(float x, CFontRender* font, const std::string& text, u32 colour);

  Window& window_;
  CFontRender *titleFont_, *textFont_;
  float lineHeight_, y_, right_ = 0, valueColumn_ = 0;
};

}  // namespace galaxyMapView
