// The themes of the layout file by kind and number. Read once; records don't change when the file does.
#pragma once

#include <map>

#include "gui/layouts/Themes.h"

class ThemeRegistry {
 public:
  static ThemeRegistry& Instance();

  // Defaults stand in for a number that is missing.
  ScrollTheme GetTheme(int id) const;
  ItemTheme GetItemTheme(int id) const;
  ListTheme GetListTheme(int id) const;
  DropDownListTheme GetDropDownListTheme(int id) const;

 private:
  ThemeRegistry();

  std::map<int, ScrollTheme> scrollThemes_;
  std::map<int, ItemTheme> itemThemes_;
  std::map<int, ListTheme> listThemes_;
  std::map<int, DropDownListTheme> dropDownThemes_;
};

ScrollTheme GetTheme(const ThemeRegistry& registry, int id);
