// The film of a new colony, with a caption that stays until the player goes on.
#include "screens/presentation/ColonyNews.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/files/VideoPaths.h"
#include "data/texts/TextTables.h"
#include "engine/DirDraw.h"
#include "engine/DrawFrame.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/ScreenFade.h"
#include "race/RaceNames.h"
#include "screens/presentation/ScreenClip.h"
#include "screens/presentation/VideoScreen.h"

namespace {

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
  ScreenClip colonyNewsClip{3};
};
ColonyNews news;

// "%1" is the year, "%2" the government; another sign behind "%" goes with it.
std::string MakeCaption() {
  std::string text;
  const std::string form = planetViewNewColonyText[NewColonyText::Announcement];
  for (std::size_t i = 0; i < form.size(); ++i) {
    if (form[i] != '%') {
      text += form[i];
      continue;
    }
    if (++i >= form.size()) break;
    if (form[i] == '1') text += ToString(gameState.turn);
    if (form[i] == '2') text += quorvex_helpers::GetGovernmentName(GetPlayerId());
  }
  return FormatString("%1% - %2%", text, quorvex_helpers::GetPlanetName(news.planetId));
}

void DrawCaption(CAsh& game) {
  RenderBatch& batch = *game.renderBatch;
  const FLOATRECT band = VirtualRectToScreen(0, 648, 1024, 748, backBufferWidth, backBufferHeight, true);
  batch.AddRectangle(band.left, band.top, band.right, band.bottom, {.fill = {0, 0, 0, 0.5f}, .layer = 30});
  constexpr float emblemScale = 0.33f, emblemSide = 256 * emblemScale, smallestSize = 12;
  const std::string caption = MakeCaption();
  float size = std::floor(ScaleValue(20, GetUiScale(), 20.0f, 30.0f));
  // Long names must not run into the emblem.
  const int room = backBufferWidth - 2 * int(emblemSide);
  while (size > smallestSize && game.GetFont(size, {})->MeasureText(caption) > room) --size;
  CFontRender* font = game.GetFont(size, {});
  const int x = backBufferWidth / 2 - font->MeasureText(caption) / 2;
  const int y = int(band.top + (band.bottom - band.top) / 2) - font->lineHeight / 2;
  batch.AddTextLine(font, caption, x, y, 0xdfdfcd, 255, 50);
  const TexturePtr& emblem = game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[game.playerRaceId]);
  if (!emblem) return;
  batch.AddSprite(std::max(0.0f, float(x - 150)), (band.top + band.bottom - emblemSide) / 2, emblem,
                  {.scale = Vector2{emblemScale, emblemScale}, .layer = 40});
}

void NewsVideoViewTime(CAsh& game) {
  const auto seconds = float(frameSeconds);
  news.colonyNewsClip.Show(game);
  DrawCaption(game);
  game.screenFade->Update(seconds);
  game.screenFade->Draw(*game.renderBatch);
  DrawFrame({game.backgroundBatch.get(), game.renderBatch.get()});
}

void NewsVideoView(CAsh& game, u32 planetId) {
  game.musicTargetVolume = 0;
  game.videoManager->DestroyAllClips();
  const Climate climate = FindPlanet(planetId)->climate;
  const std::string film = IsClimate(climate) ? colonyClipFiles[ToNumber(climate)] : "";
  news.planetId = planetId;
  news.colonyNewsClip.Start(game, film.empty() ? film : quorvex_helpers::GetVideoPath(film), false);
}

void LeaveColonyNews(CAsh& game) {
  LeaveVideo(game, Screen::BetweenPresentations);
  game.PlayNextPresentation();
}

}  // namespace

bool OpenColonyNews(CAsh& game) {
  for (u32 id = 1; id <= game.planetCount; ++id) {
    PLANET_DEF& planet = *FindPlanet(id);
    if (!planet.colonisedThisTurn) continue;
    planet.colonisedThisTurn = 0;
    if (planet.owner != GetPlayerId()) continue;  // lost in the same year
    SetScreen(Screen::ColonyNews);
    NewsVideoView(game, id);
    return true;
  }
  return false;
}

void RegisterColonyNews() {
  GetScreenHandlers(Screen::ColonyNews).frame = [](CAsh& game, const FrameInput&) { NewsVideoViewTime(game); };
  EndFilmByInput(Screen::ColonyNews, LeaveColonyNews, LeaveColonyNews);
}
