// The film of a new colony, screen 974, with a caption that stays until the player goes on.
#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/TextTables.h"
#include "data/VideoPaths.h"
#include "engine/DirDraw.h"
#include "engine/DrawFrame.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "gui/ScreenFade.h"
#include "race/RaceNames.h"
#include "screens/presentation/Presentations.h"
#include "screens/presentation/VideoScreen.h"

namespace {

constexpr int newsScreen = 974;
constexpr const char* colonyClipFiles[] = {"",
                                           "col\\terran.ogv",
                                           "col\\oceanic.ogv",
                                           "col\\metallic.ogv",
                                           "col\\barren.ogv",
                                           "col\\toxic.ogv",
                                           "col\\arctic.ogv",
                                           "col\\volcanic.ogv",
                                           "col\\desert.ogv"};

struct ColonyNews {
  u32 planetId = 0;
  std::weak_ptr<VideoClip> colonyNewsClip;
  bool colonyNewsFadeStarted = false;
};
ColonyNews news;

// "%1" is the year, "%2" the government; another sign behind "%" goes with it.
std::string MakeCaption(CAsh& game) {
  std::string text;
  const std::string form = planetViewNewColonyText[0];
  for (std::size_t i = 0; i < form.size(); ++i) {
    if (form[i] != '%') {
      text += form[i];
      continue;
    }
    if (++i >= form.size()) break;
    if (form[i] == '1') text += ToString(gameState.turn);
    if (form[i] == '2') text += quorvex_helpers::GetGovernmentName(static_cast<int>(game.playerRaceId));
  }
  return FormatString("%1% - %2%", text, quorvex_helpers::GetPlanetName(news.planetId));
}

void DrawCaption(CAsh& game) {
  RenderBatch& batch = *game.renderBatch;
  const FLOATRECT band = VirtualRectToScreen(0, 648, 1024, 748, backBufferWidth, backBufferHeight, true);
  batch.AddRectangle({0, 0, 0, 0.5f}, {}, 0, nullptr, false, false, 30, {}, nullptr, {}, band.left, band.top,
                     band.right, band.bottom);
  const float size = std::floor(ScaleValue(20, GetUiScale(), 20.0f, 30.0f));
  CFontRender* font = game.GetFont(size, false, true, false);
  const std::string caption = MakeCaption(game);
  const int x = backBufferWidth / 2 - font->MeasureText(caption) / 2;
  const int y = static_cast<int>(band.top + (band.bottom - band.top) / 2) - font->lineHeight / 2;
  batch.AddTextLine(font, caption, x, y, 0xcddfdf, 255, 50);
  const TexturePtr& emblem = game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[game.playerRaceId]);
  if (emblem)
    batch.AddSprite(static_cast<float>(x - 150), static_cast<float>(y + 10), emblem, {}, Vector2{0.33f, 0.33f}, 0,
                    {1, 1, 1, 1}, false, false, false, 40, false);
}

void NewsVideoViewTime(CAsh& game) {
  const auto seconds = static_cast<float>(frameSeconds);
  game.videoManager->Update(seconds);
  const auto clip = news.colonyNewsClip.lock();
  if (clip && clip->GetSurface() != 0) {
    constexpr int fit = 3;
    const Vector2 scale = quorvex_helpers::FitVideoToScreen(clip->GetWidth(), clip->GetHeight(), fit);
    game.renderBatch->AddRotatedSprite(game.dirDraw->GetSurface(clip->GetSurface()), {}, scale, 0, {1, 1, 1, 1}, {}, 0,
                                       false);
  }
  // Without a picture the caption shows on black.
  const bool ready = !clip || clip->GetSurface() != 0 || clip->IsDone();
  if (ready && !news.colonyNewsFadeStarted) {
    game.screenFade->FadeIn(1);
    news.colonyNewsFadeStarted = true;
  }
  DrawCaption(game);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(*game.renderBatch);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()});
}

void NewsVideoView(CAsh& game, u32 planetId) {
  game.musicTargetVolume = 0;
  game.videoManager->DestroyAllClips();
  const u32 climate = FindPlanet(planetId)->climate;
  const std::string film = climate < std::size(colonyClipFiles) ? colonyClipFiles[climate] : "";
  const auto clip = film.empty() ? nullptr : game.videoManager->CreateClip(quorvex_helpers::GetVideoPath(film));
  if (clip) clip->Play(false);
  news = {planetId, clip, false};
  game.screenFade->FadeOut(0);
}

void NewsVideoMouseUp(CAsh& game) {
  LeaveVideo(game, 14);
  game.PlayNextPresentation();
}

void NewsVideoKeyDown(CAsh& game, int key) {
  constexpr int escape = 27, space = 32;
  if (key == escape || key == space) NewsVideoMouseUp(game);
}

}  // namespace

bool OpenColonyNews(CAsh& game) {
  for (u32 id = 1; id <= game.planetCount; ++id) {
    PLANET_DEF& planet = *FindPlanet(id);
    if (!planet.colonisedThisTurn) continue;
    planet.colonisedThisTurn = 0;
    SetScreen(newsScreen);
    NewsVideoView(game, id);
    return true;
  }
  return false;
}

void RegisterColonyNews() {
  ScreenHandlers& screen = GetScreenHandlers(newsScreen);
  screen.frame = [](CAsh& game, const FrameInput&) { NewsVideoViewTime(game); };
  screen.leftUp = [](CAsh& game, const PointerPlace&) { NewsVideoMouseUp(game); };
  screen.keyDown = [](CAsh& game, int key, u32) { NewsVideoKeyDown(game, key); };
}
