// Text with markup, wrapped to the window's width: a label for each piece of a line in one colour.
#pragma once

#include "gui/Window.h"

class MultiLineLabel : public Window {
 public:
  explicit MultiLineLabel(const std::string& text = {}, CFontRender* font = nullptr, u32 colour = 0xffffff);

  const std::string& GetText() const { return text_; }
  void SetText(const std::string& text);
  void SetHAlign(Alignment align) { hAlign_ = align; }  // of each line

 private:
  void AddLine(const std::string& line, float y);

  std::string text_;
  Alignment hAlign_ = Alignment::Left;
};
