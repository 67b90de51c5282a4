// Looks that lists, their items, scroll bars and drop-down lists are made with. Lengths are layout units: they grow
// with the screen. Colours have red in the lowest byte; a texture of -1 is none.
#pragma once

#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "gui/Drawing.h"

struct ScrollTheme {
  int trackTexture = -1, thumbTexture = -1, upTexture = -1, downTexture = -1;
  IntRect trackRect{}, thumbRect{}, upRect{}, downRect{};
  bool fixedThumb = false, hideArrows = false;
};

struct ListTheme {
  int texture = -1;
  IntRect rect{};
  u32 backgroundColour = 0;
  float backgroundOpacity = 0;
  u32 borderColour = 0;
  int borderSize = 0;
  int itemTheme = 0, scrollTheme = 0;
  FLOATRECT itemMargins{5, 5, 5, 5};
};

struct ItemTheme {
  float fontSize = 10;
  bool bold = false, alternativeFace = false;
  u32 textColour = standardTextColour, textHoverColour = 0xffffff, textClickColour = 0xffffff,
      textDisabledColour = 0x606060;
  u32 backgroundColour = 0x2b1e17, backgroundHoverColour = 0x764321, backgroundClickColour = 0x886d5b,
      backgroundDisabledColour = 0x2b1e17;
  float backgroundOpacity = 0, backgroundHoverOpacity = 60, backgroundClickOpacity = 60, backgroundDisabledOpacity = 0;
  int texture = -1;
  IntRect rect{}, hoverRect{}, clickRect{};
  float imageWidth = 0, imageHeight = 0;  // 0: the picture's own size
};

struct DropDownListTheme {
  int listTheme = 0;
  float indicatorWidth = 0, indicatorHeight = 0;  // 0: the picture's own size
  int indicatorTexture = -1;                      // 0 or less: no indicator
  IntRect indicatorRect{};
  FLOATRECT indicatorMargins{0, 0, 0, 0};
  float showSpeed = 0, hideSpeed = 0;  // seconds to unroll and to roll up; 0 never moves
  int backgroundTexture = -1;
  IntRect backgroundRect{}, backgroundHoverRect{}, backgroundClickRect{};
};
