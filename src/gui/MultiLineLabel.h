// Text with markup, wrapped to the window's width: a label for each piece of a line in one colour.
#pragma once

#include "gui/Window.h"

class MultiLineLabel : public Window {
 public:
  explicit MultiLineLabel(const std::string& text = {}, CFontRender* font = nullptr, u32 colour = 0xffffff);

  const std::string& GetText() const { return text_; }
  void SetText(const std::string& text);
  void SetHAlign(int align) { hAlign_ = align; }  // of each line: 0 left, 1 right, 4 centre

 private:
  void AddLine(const std::string& line, float y);

  std::string text_;
  int hAlign_ = 0;
};
