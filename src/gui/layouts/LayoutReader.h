// How the attributes of layout elements are written. An attribute that was read is remembered, so that the rest can be
// kept as data of the control.
#pragma once

#include <optional>
#include <set>
#include <string>

#include "data/files/XmlDocument.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"

std::optional<Colour> ParseLayoutColour(const std::string& text);  // AARRGGBB, RRGGBB, "... hex", "a,r,g,b int"
std::optional<IntRect> ParseLayoutRect(const std::string& text);
FLOATRECT ParseFourFloats(const std::string& text);

class LayoutReader {
 public:
  LayoutReader(const XmlElement& element, float scale) : element_(element), scale_(scale) {}

  std::optional<std::string> Text(const std::string& name);
  std::optional<bool> Bool(const std::string& name);
  std::optional<int> Int(const std::string& name);
  std::optional<float> Float(const std::string& name);   // plain number
  std::optional<float> Length(const std::string& name);  // layout units to pixels
  std::optional<Vector2> Pair(const std::string& name);  // lengths
  std::optional<IntRect> Rect(const std::string& name);
  std::optional<::Colour> Colour(const std::string& name);
  std::optional<FLOATRECT> Margins(const std::string& name);
  // A texture by path, the language's own where there is one.
  std::optional<int> Texture(const std::string& name);

  const XmlElement& GetElement() const { return element_; }
  float GetScale() const { return scale_; }
  bool WasRead(const std::string& name) const { return read_.contains(name); }

 private:
  XmlElement element_;
  float scale_;
  std::set<std::string> read_;
};
