#include "gui/layouts/ThemeRegistry.h"

#include <functional>
#include <string>

#include "gui/layouts/LayoutManager.h"
#include "gui/layouts/LayoutReader.h"

namespace {

// A field of a theme record with the name it has in the file.
struct FieldReader {
  LayoutReader& reader;
  std::string prefix;
  bool any = false;

  template <class T, class Value>
  void Store(T& field, const std::optional<Value>& value) {
    if (!value) return;
    field = *value;
    any = true;
  }
  void Number(float& field, const char* name) { Store(field, reader.Float(prefix + name)); }
  void Whole(int& field, const char* name) { Store(field, reader.Int(prefix + name)); }
  void Flag(bool& field, const char* name) { Store(field, reader.Bool(prefix + name)); }
  void Rect(IntRect& field, const char* name) { Store(field, reader.Rect(prefix + name)); }
  void Texture(int& field, const char* name) { Store(field, reader.Texture(prefix + name)); }
  void Margins(FLOATRECT& field, const char* name) {
    if (const auto text = reader.Text(prefix + name)) Store(field, std::optional(ParseFourFloats(*text)));
  }
  void Colour(u32& field, const char* name) {
    if (const auto colour = reader.Colour(prefix + name))
      Store(field, std::optional(ToControlColour(colour->r, colour->g, colour->b)));
  }
};

bool ReadTheme(FieldReader read, ScrollTheme& theme) {
  read.Texture(theme.trackTexture, "trackPath");
  read.Texture(theme.thumbTexture, "thumbPath");
  read.Texture(theme.upTexture, "upPath");
  read.Texture(theme.downTexture, "downPath");
  read.Rect(theme.trackRect, "trackRect");
  read.Rect(theme.thumbRect, "thumbRect");
  read.Rect(theme.upRect, "upRect");
  read.Rect(theme.downRect, "downRect");
  read.Flag(theme.fixedThumb, "fixedThumb");
  read.Flag(theme.hideArrows, "hideArrows");
  return read.any;
}

bool ReadTheme(FieldReader read, ListTheme& theme) {
  read.Texture(theme.texture, "texturePath");
  read.Rect(theme.rect, "rect");
  read.Colour(theme.backgroundColour, "backgroundColour");
  read.Number(theme.backgroundOpacity, "backgroundOpacity");
  read.Colour(theme.borderColour, "borderColour");
  read.Whole(theme.borderSize, "borderSize");
  read.Whole(theme.itemTheme, "itemTheme");
  read.Whole(theme.scrollTheme, "scrollTheme");
  read.Margins(theme.itemMargins, "itemMargins");
  return read.any;
}

bool ReadTheme(FieldReader read, ItemTheme& theme) {
  read.Number(theme.fontSize, "fontSize");
  read.Flag(theme.bold, "bold");
  read.Flag(theme.alternativeFace, "alternativeFace");
  read.Colour(theme.textColour, "textColour");
  read.Colour(theme.textHoverColour, "textHoverColour");
  read.Colour(theme.textClickColour, "textClickColour");
  read.Colour(theme.textDisabledColour, "textDisabledColour");
  read.Colour(theme.backgroundColour, "backgroundColour");
  read.Colour(theme.backgroundHoverColour, "backgroundHoverColour");
  read.Colour(theme.backgroundClickColour, "backgroundClickColour");
  read.Colour(theme.backgroundDisabledColour, "backgroundDisabledColour");
  read.Number(theme.backgroundOpacity, "backgroundOpacity");
  read.Number(theme.backgroundHoverOpacity, "backgroundHoverOpacity");
  read.Number(theme.backgroundClickOpacity, "backgroundClickOpacity");
  read.Number(theme.backgroundDisabledOpacity, "backgroundDisabledOpacity");
  read.Texture(theme.texture, "texturePath");
  read.Rect(theme.rect, "rect");
  read.Rect(theme.hoverRect, "hoverRect");
  read.Rect(theme.clickRect, "clickRect");
  read.Number(theme.imageWidth, "imageWidth");
  read.Number(theme.imageHeight, "imageHeight");
  return read.any;
}

bool ReadTheme(FieldReader read, DropDownListTheme& theme) {
  read.Whole(theme.listTheme, "listTheme");
  read.Number(theme.indicatorWidth, "indicatorWidth");
  read.Number(theme.indicatorHeight, "indicatorHeight");
  read.Texture(theme.indicatorTexture, "indicatorTexturePath");
  read.Rect(theme.indicatorRect, "indicatorRect");
  read.Margins(theme.indicatorMargins, "indicatorMargins");
  read.Number(theme.showSpeed, "showSpeed");
  read.Number(theme.hideSpeed, "hideSpeed");
  read.Texture(theme.backgroundTexture, "backgroundPath");
  read.Rect(theme.backgroundRect, "backgroundRect");
  read.Rect(theme.backgroundHoverRect, "backgroundHoverRect");
  read.Rect(theme.backgroundClickRect, "backgroundClickRect");
  return read.any;
}

template <class Theme>
void AddTheme(LayoutReader& reader, const char* prefix, int id, std::map<int, Theme>& themes) {
  Theme theme;
  if (ReadTheme(FieldReader{reader, prefix}, theme)) themes[id] = theme;
}

template <class Theme>
Theme FindTheme(const std::map<int, Theme>& themes, int id) {
  const auto theme = themes.find(id);
  return theme == themes.end() ? Theme{} : theme->second;
}

}  // namespace

ThemeRegistry& ThemeRegistry::Instance() {
  static ThemeRegistry registry;
  return registry;
}

ThemeRegistry::ThemeRegistry() {
  LayoutManager::Instance().GetRoot().GetChild("Themes").ForEachChild("Theme", [this](XmlElement& element) {
    LayoutReader reader(element, 1);
    const int id = reader.Int("id").value_or(0);
    AddTheme(reader, "scrollTheme_", id, scrollThemes_);
    AddTheme(reader, "itemTheme_", id, itemThemes_);
    AddTheme(reader, "listTheme_", id, listThemes_);
    AddTheme(reader, "ddlTheme_", id, dropDownThemes_);
  });
}

ScrollTheme ThemeRegistry::GetTheme(int id) const {
  return FindTheme(scrollThemes_, id);
}
ItemTheme ThemeRegistry::GetItemTheme(int id) const {
  return FindTheme(itemThemes_, id);
}
ListTheme ThemeRegistry::GetListTheme(int id) const {
  return FindTheme(listThemes_, id);
}
DropDownListTheme ThemeRegistry::GetDropDownListTheme(int id) const {
  return FindTheme(dropDownThemes_, id);
}

ScrollTheme GetTheme(const ThemeRegistry& registry, int id) {
  return registry.GetTheme(id);
}
