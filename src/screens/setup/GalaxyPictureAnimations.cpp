#include "screens/setup/GalaxyPictureAnimations.h"

#include <array>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/AnimationSet.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "screens/common/ScreenDrawing.h"

namespace {

struct AnimationFigures {
  const char* firstFrame;
  int size;  // of a frame
  float scale, framesPerSecond;
};
constexpr u32 frameCount = 128;
constexpr AnimationFigures planetScanAnims[] = {{"anims\\start\\1\\PlanetScan_0000.png", 256, 0.5f, 12},
                                                {"anims\\start\\2\\PlanetScan_0000.png", 256, 0.5f, 12},
                                                {"anims\\start\\3\\PlanetScan_0000.png", 256, 0.25f, 12}};
constexpr AnimationFigures startStarAnim{"anims\\start\\5\\PlanetScan_0000.png", 128, 0.5f, 24};
constexpr int none = -1, groups = 5, starsOfGroup = 3;
constexpr float pause = 2, starDelays[] = {0.85f, 0.425f}, labelFade = 2.0f / 3;
constexpr int animationLayer = 100;  // below the windows

int Draw(int from, int to) {
  return RandomInt(from, to, looksTwister);
}

// Keeps only the frame that it shows in memory.
class Animation {
 public:
  void Start(const AnimationFigures& figures) {
    figures_ = &figures;
    set_.Init(frameCount, u32(figures.size), figures.framesPerSecond, figures.firstFrame, true,
              {0, 0, figures.size, figures.size});
    set_.loops = 0;
    set_.finished = !FileExists(figures.firstFrame);
  }
  bool IsFinished() const { return !figures_ || set_.finished; }

  void Show(CAsh& game, int x, int y) {
    set_.Update(float(frameSeconds));
    std::string frame;
    IntRect source;
    set_.TakeFrame(frame, source);
    if (frame != shown_) Release(game);
    shown_ = frame;
    const float half = float(figures_->size) * figures_->scale / 2;
    DrawScreenSprite(game, *game.renderBatch,
                     {frame, source, float(x) - half, float(y) - half, figures_->scale, animationLayer});
  }
  void Release(CAsh& game) {
    if (!shown_.empty() && game.textureManager) game.textureManager->UnloadTexture(shown_, true);
    shown_.clear();
  }

 private:
  const AnimationFigures* figures_ = nullptr;
  AnimationSet set_;
  std::string shown_;
};

struct GalaxyPicture {
  Animation planetScan;
  std::array<Animation, starsOfGroup> startStars;
  int planetScanIndex = none;
  IntPoint planetScanPos;
  float planetScanTimer = pause;
  int startSequenceState = 0;  // the stars that are shown
  float startStarTimer = starDelays[0];
  int starGroupBase = 0;
  bool starLabelsVisible = false;
  float labelFadeTime = labelFade;
};
GalaxyPicture picture;

// True when the time had run out.
bool CountDown(float& remaining) {
  if (remaining > FloatEpsilon) remaining -= float(frameSeconds);
  return remaining <= FloatEpsilon;
}

void PlaceLabels() {
  for (std::size_t group = 0; group < groups; ++group) {
    PlacedText* labels = &startStarNames[group * starsOfGroup];
    const bool low = Draw(0, 1) == 0;
    labels[0].x = Draw(387, 427), labels[0].y = Draw(234, 384);
    labels[1].x = Draw(462, 562), labels[1].y = low ? Draw(334, 384) : Draw(184, 234);
    labels[2].x = Draw(597, 637), labels[2].y = Draw(234, 384);
  }
}

void BeginStars() {
  picture.startSequenceState = 1;
  for (Animation& star : picture.startStars) star.Start(startStarAnim);
  picture.startStarTimer = starDelays[0];
  picture.labelFadeTime = labelFade;
  const int last = picture.starGroupBase;
  while (picture.starGroupBase == last) picture.starGroupBase = starsOfGroup * Draw(0, groups - 1);
}

void PickNext() {
  const int pick = Draw(0, 4);
  if (pick >= int(std::size(planetScanAnims)) || pick == picture.planetScanIndex) return BeginStars();
  picture.planetScanIndex = pick;
  picture.planetScanPos = {Draw(437, 587), Draw(184, 434)};
  picture.planetScan.Start(planetScanAnims[pick]);
  picture.planetScanTimer = pause;
}

void DrawLabel(CAsh& game, const PlacedText& label) {
  const float shown = 1 - picture.labelFadeTime / labelFade;
  const Vector2 place =
      VirtualToScreen(float(label.x) + 10, float(label.y) + 5.5f, backBufferWidth, backBufferHeight, false);
  game.renderBatch->AddTextLine(game.GetFont(9, {.scaleToScreen = true}), ToUpperCopy(label.name),
                                RoundNearestInt(place.x), RoundNearestInt(place.y), 0xffffff,
                                std::max(1, int(shown * 255)), animationLayer);
}

void DrawStars(CAsh& game) {
  for (int i = 0; i < picture.startSequenceState; ++i) {
    const PlacedText& label = startStarNames[std::size_t(picture.starGroupBase + i)];
    Animation& star = picture.startStars[std::size_t(i)];
    if (star.IsFinished()) continue;
    star.Show(game, label.x, label.y);
    if (picture.starLabelsVisible) DrawLabel(game, label);
  }
  if (picture.starLabelsVisible) picture.labelFadeTime = std::max(0.0f, picture.labelFadeTime - float(frameSeconds));
  if (picture.startSequenceState < starsOfGroup && CountDown(picture.startStarTimer)) {
    picture.startStarTimer = starDelays[1];
    picture.starLabelsVisible = ++picture.startSequenceState == starsOfGroup;
  }
  if (!picture.startStars.back().IsFinished()) return;
  picture.startSequenceState = 0;
  picture.planetScanTimer = pause;
  picture.starLabelsVisible = false;
}

}  // namespace

void ResetGalaxyPicture(CAsh& game) {
  ReleaseGalaxyPicture(game);
  const float timer = picture.planetScanTimer;
  picture = {};
  picture.planetScanTimer = timer;
  PlaceLabels();
}

void DrawGalaxyPicture(CAsh& game) {
  if (picture.planetScanIndex != none && !picture.planetScan.IsFinished()) {
    picture.planetScan.Show(game, picture.planetScanPos.x, picture.planetScanPos.y);
  } else if (picture.startSequenceState > 0) {
    DrawStars(game);
  } else if (CountDown(picture.planetScanTimer)) {
    PickNext();
  }
}

void ReleaseGalaxyPicture(CAsh& game) {
  picture.planetScan.Release(game);
  for (Animation& star : picture.startStars) star.Release(game);
}
