#include "gui/layouts/LayoutReader.h"

#include <cstdlib>

#include "foundation/Text.h"
#include "gui/Textures.h"

std::optional<Colour> ParseLayoutColour(const std::string& text) {
  std::string value = ToLowerCopy(TrimmedString(text));
  if (value.ends_with("int")) {
    const std::vector<std::string> parts = Split(value.substr(0, value.size() - 3), ',');
    if (parts.size() != 4) return std::nullopt;
    const auto channel = [&](std::size_t i) { return float(StringToInt(parts[i])) / 255; };
    return Colour{channel(1), channel(2), channel(3), channel(0)};
  }
  if (value.ends_with("hex")) value = TrimmedString(value.substr(0, value.size() - 3));
  if (value.empty() || value.size() > 8 || value.find_first_not_of("0123456789abcdef") != std::string::npos)
    return std::nullopt;
  const auto number = u32(std::strtoul(value.c_str(), nullptr, 16));
  const auto channel = [number](int shift) { return float(number >> shift & 255) / 255; };
  return Colour{channel(16), channel(8), channel(0), value.size() > 6 ? channel(24) : 1.0f};
}

FLOATRECT ParseFourFloats(const std::string& text) {
  float values[4]{};
  const std::vector<std::string> parts = Split(text, ',');
  for (std::size_t i = 0; i < 4 && i < parts.size(); ++i) values[i] = StringToFloat(parts[i]);
  return {values[0], values[1], values[2], values[3]};
}

std::optional<IntRect> ParseLayoutRect(const std::string& text) {
  if (Split(text, ',').size() != 4) return std::nullopt;
  const FLOATRECT rect = ParseFourFloats(text);
  return IntRect{int(rect.left), int(rect.top), int(rect.right), int(rect.bottom)};
}

std::optional<std::string> LayoutReader::Text(const std::string& name) {
  read_.insert(name);
  return GetStringAttribute(element_, name);
}

std::optional<bool> LayoutReader::Bool(const std::string& name) {
  read_.insert(name);
  return GetBoolAttribute(element_, name);
}

std::optional<int> LayoutReader::Int(const std::string& name) {
  const auto text = Text(name);
  return text ? std::optional(StringToInt(*text)) : std::nullopt;
}

std::optional<float> LayoutReader::Float(const std::string& name) {
  const auto text = Text(name);
  return text ? std::optional(StringToFloat(*text)) : std::nullopt;
}

std::optional<float> LayoutReader::Length(const std::string& name) {
  const auto value = Float(name);
  return value ? std::optional(*value * scale_) : std::nullopt;
}

std::optional<Vector2> LayoutReader::Pair(const std::string& name) {
  const auto text = Text(name);
  if (!text) return std::nullopt;
  const Vector2 pair = ParseFloatPair(*text);
  return Vector2{pair.x * scale_, pair.y * scale_};
}

std::optional<IntRect> LayoutReader::Rect(const std::string& name) {
  const auto text = Text(name);
  return text ? ParseLayoutRect(*text) : std::nullopt;
}

std::optional<::Colour> LayoutReader::Colour(const std::string& name) {
  const auto text = Text(name);
  return text ? ParseLayoutColour(*text) : std::nullopt;
}

std::optional<FLOATRECT> LayoutReader::Margins(const std::string& name) {
  const auto text = Text(name);
  return text ? std::optional(ScaleRect(ParseFourFloats(*text), scale_)) : std::nullopt;
}

std::optional<int> LayoutReader::Texture(const std::string& name) {
  const auto path = Text(name);
  return path && !path->empty() ? std::optional(FindLocalizedTexture(*path)) : std::nullopt;
}
