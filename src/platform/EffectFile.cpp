#include "platform/EffectFile.h"

#include <array>
#include <sstream>

namespace platform {
namespace {

const char* const VertexHead = R"(#version 330 core
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texCoord;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec3 normal;
layout(location = 4) in vec3 tangent;
layout(location = 5) in vec3 binormal;
out vec2 uv;
out vec4 colour;
uniform mat4 wvp;
uniform sampler2D DiffuseMap;
void Place(vec4 clip) { gl_Position = vec4(clip.x, -clip.y, 2.0 * clip.z - clip.w, clip.w); }
)";

const char* const StandardVertex =
    "void main() { uv = texCoord; colour = vertexColour; Place(wvp * vec4(position, 1.0)); }\n";

const char* const FragmentHead = R"(#version 330 core
in vec2 uv;
in vec4 colour;
out vec4 result;
uniform mat4 wvp;
uniform sampler2D DiffuseMap;
)";

// The two stages of one level of the file: all of it, a technique or a pass. Empty ones are taken from the level above.
struct Stages {
  std::string vertex, fragment;
};

struct Option {
  std::string_view text;
  void (*apply)(EffectPass& pass);
};

constexpr auto SetPassDepth = [](EffectPass& pass, bool test, bool write) {
  pass.depthTest = test;
  pass.depthWrite = write;
};

const Option options[] = {
    {"blend=alpha", [](EffectPass& pass) { pass.blend = Blend::Alpha; }},
    {"blend=additive", [](EffectPass& pass) { pass.blend = Blend::Additive; }},
    {"blend=none", [](EffectPass& pass) { pass.blend = Blend::None; }},
    {"depth=none", [](EffectPass& pass) { SetPassDepth(pass, false, false); }},
    {"depth=test", [](EffectPass& pass) { SetPassDepth(pass, true, false); }},
    {"depth=write", [](EffectPass& pass) { SetPassDepth(pass, false, true); }},
    {"depth=both", [](EffectPass& pass) { SetPassDepth(pass, true, true); }},
    {"cull=none", [](EffectPass& pass) { pass.culling = Culling::None; }},
    {"cull=back", [](EffectPass& pass) { pass.culling = Culling::CounterClockwise; }},
    {"cull=front", [](EffectPass& pass) { pass.culling = Culling::Clockwise; }},
};

class EffectReader {
 public:
  explicit EffectReader(std::string& messages) : messages_(messages) {}

  std::vector<EffectTechnique> Read(std::string_view text) {
    std::istringstream lines{std::string(text)};
    for (std::string line; std::getline(lines, line);) {
      ++lineNumber_;
      if (!line.empty() && line.back() == '\r') line.pop_back();
      if (!line.empty() && line[0] == '@')
        ReadDirective(line);
      else if (target_)
        *target_ += line + "\n";
      else if (line.find_first_not_of(" \t") != std::string::npos && !line.starts_with("//"))
        Complain("Text outside any part: " + line);
    }
    FinishPass();
    if (techniques_.empty()) Complain("The file has no technique");
    for (const EffectTechnique& technique : techniques_)
      if (technique.passes.empty()) Complain("Technique " + technique.name + " has no pass");
    return isSound_ ? std::move(techniques_) : std::vector<EffectTechnique>();
  }

 private:
  void Complain(const std::string& message) {
    messages_ += "Line " + std::to_string(lineNumber_) + ": " + message + "\n";
    isSound_ = false;
  }

  void ReadDirective(const std::string& line) {
    std::istringstream words(line);
    std::string directive, name;
    words >> directive;
    if (directive == "@shared") return Collect(shared_);
    if (directive == "@vertex") return Collect(levels_[level_].vertex);
    if (directive == "@fragment") return Collect(levels_[level_].fragment);
    if (directive != "@technique" && directive != "@pass") return Complain("Unknown: " + directive);
    FinishPass();
    target_ = nullptr;
    if (!(words >> name)) return Complain(directive + " needs a name");
    if (directive == "@technique") {
      techniques_.push_back({name, {}});
      levels_[1] = {};
      level_ = 1;
      return;
    }
    if (techniques_.empty()) return Complain("A pass before the first technique");
    EffectPass& pass = techniques_.back().passes.emplace_back();
    pass.name = name;
    levels_[2] = {};
    level_ = 2;
    for (std::string word; words >> word && !word.starts_with("//");) ReadOption(pass, word);
  }

  void ReadOption(EffectPass& pass, const std::string& word) {
    for (const Option& option : options)
      if (option.text == word) return option.apply(pass);
    Complain("Unknown option: " + word);
  }

  // The lines that follow belong to this part, under their own numbers.
  void Collect(std::string& part) {
    part += "#line " + std::to_string(lineNumber_ + 1) + "\n";
    target_ = &part;
  }

  void FinishPass() {
    if (level_ < 2) return;
    std::string vertex, fragment;
    for (const Stages& level : levels_) {
      if (!level.vertex.empty()) vertex = level.vertex;
      if (!level.fragment.empty()) fragment = level.fragment;
    }
    EffectPass& pass = techniques_.back().passes.back();
    if (fragment.empty()) Complain("Pass " + pass.name + " has no @fragment");
    pass.vertex = VertexHead + shared_ + (vertex.empty() ? StandardVertex : vertex);
    pass.fragment = FragmentHead + shared_ + fragment;
    level_ = 1;
  }

  std::string& messages_;
  std::vector<EffectTechnique> techniques_;
  std::string shared_;
  std::array<Stages, 3> levels_;
  std::size_t level_ = 0;
  std::string* target_ = nullptr;
  int lineNumber_ = 0;
  bool isSound_ = true;
};

}  // namespace

std::vector<EffectTechnique> ReadEffect(std::string_view text, std::string& messages) {
  return EffectReader(messages).Read(text);
}

}  // namespace platform
