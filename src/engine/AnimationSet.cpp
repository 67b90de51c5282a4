#include "engine/AnimationSet.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"

namespace {

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}

// Where the digits at the end of a name without its extension begin.
size_t DigitsBegin(const std::string& base) {
  size_t begin = base.size();
  while (begin > 0 && IsDigit(base[begin - 1])) --begin;
  return begin;
}

}  // namespace

void AnimationSet::Init(u32 count, u32 width, float framesPerSecond, const std::string& name, bool sequence,
                        const IntRect& frame) {
  elapsed = 0;
  sheetWidth = width;
  frameCount = count;
  fileSequence = sequence;
  frameRect = frame;
  frameTime = 1.0f / framesPerSecond;
  finished = false;
  firstFrame = currentFrame = digitCount = 0;
  fileName = name;
  frameChanged = true;
  active = true;
  if (!fileSequence) return;

  std::string base = name;
  RemoveFileExtension(base);
  size_t digits = DigitsBegin(base);
  digitCount = u32(base.size() - digits);
  for (size_t i = digits; i < base.size(); ++i) firstFrame = firstFrame * 10 + u32(base[i] - '0');
  currentFrame = firstFrame;
}

void AnimationSet::Step() {
  u32 next = currentFrame + 1;
  bool wrapped = false;
  if (next >= firstFrame + frameCount) {
    wrapped = loops != 0;
    next = wrapped ? firstFrame : currentFrame;
  }
  frameChanged = next != currentFrame;
  currentFrame = next;
  if (wrapped && loops > 0) --loops;
}

bool AnimationSet::Update(float seconds) {
  // An endless frame time comes from a rate of 0; a set like that stands still.
  if (!active || !(frameTime > FloatEpsilon) || !std::isfinite(frameTime)) return false;
  elapsed += seconds;
  // After a long halt only the last rounds matter.
  float round = frameTime * float(std::max(frameCount, 1u));
  if (loops >= 0) {
    elapsed = std::min(elapsed, round * float(loops + 2));
  } else if (elapsed > round * 2) {
    elapsed = std::fmod(elapsed, round) + round;
  }
  while (frameTime <= elapsed) {
    Step();
    elapsed -= frameTime;
    if (elapsed < frameTime) finished = loops == 0 && currentFrame + 1 == firstFrame + frameCount && !frameChanged;
  }
  if (frameChanged && fileSequence) fileName = FrameFileName();
  return frameChanged;
}

std::string AnimationSet::FrameFileName() const {
  std::string base = fileName;
  RemoveFileExtension(base);
  std::string extension = fileName.substr(base.size());
  std::string number = std::to_string(currentFrame);
  if (number.size() < digitCount) number.insert(0, digitCount - number.size(), '0');
  return base.substr(0, DigitsBegin(base)) + number + extension;
}

IntRect AnimationSet::GetFrameRect() const {
  int width = frameRect.right - frameRect.left, height = frameRect.bottom - frameRect.top;
  if (!active || fileSequence || frameRect.right <= 0 || height <= 0) return frameRect;
  u32 columns = sheetWidth / u32(frameRect.right);
  if (columns == 0) return frameRect;
  int column = int(currentFrame % columns);
  int row = frameRect.top / height + int(currentFrame / columns);
  return {column * width, row * height, (column + 1) * width, (row + 1) * height};
}

bool AnimationSet::TakeFrame(std::string& name, IntRect& rect) {
  bool changed = frameChanged;
  frameChanged = false;
  name = fileName;
  rect = GetFrameRect();
  return changed;
}

AnimationSet* CAsh::FindShipAnimation(u32 artRace, ShipType shipType, u32 picture) {
  constexpr u32 owners = 27, types = allShipClasses.size(), pictures = 4;
  if (artRace >= owners || !IsShipClass(shipType) || picture >= pictures) return nullptr;
  animationSets.resize(owners * types * pictures);
  return &animationSets[(artRace * types + ToNumber(shipType)) * pictures + picture];
}
