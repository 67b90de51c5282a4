// The emblems of the voters: they wait in a row at the top, and go over to the candidate that they have voted for.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "galaxy/Races.h"
#include "platform/Texture.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

constexpr int holderWidth = 75, holderHeight = 70;  // texels
constexpr float markerPercentPerSecond = 200, dimmed = 50;

float GetMarkerWidth() {
  return holderWidth * GetArtScale();
}

Vector2 GetRowPlace(std::size_t index, std::size_t count) {
  const float start = (float(backBufferWidth) - float(count) * GetMarkerWidth()) / 2;
  return {start + float(index) * GetMarkerWidth(), 0};
}

void SendTo(VoterMarker& marker, const Vector2& target) {
  if (std::abs(target.x - marker.target.x) <= FloatEpsilon && std::abs(target.y - marker.target.y) <= FloatEpsilon)
    return;
  marker.start = marker.position;
  marker.target = target;
  marker.progress = 0;
}

void ArrangeRow(const CouncilSession& session, int player) {
  std::vector<int> row;
  for (auto& [race, marker] : screen.markers) {
    if (GetCouncilVote(race) < 0 || race == session.GetCurrentVoter()) {
      row.push_back(race);
    } else {
      marker.opacity = 100;
      marker.pulses = false;
    }
  }
  const bool playerSpeaks = session.GetPreviousVoter() == nobody && session.GetCurrentVoter() >= 0;
  const int lastSpeaker = playerSpeaks ? player : session.GetPreviousVoter();
  for (std::size_t i = 0; i < row.size(); ++i) {
    VoterMarker& marker = screen.markers[row[i]];
    SendTo(marker, GetRowPlace(i, row.size()));
    const bool pulses = GetCouncilVote(row[i]) < 0 && row[i] == lastSpeaker;
    if (marker.pulses && !pulses) marker.opacity = dimmed;
    marker.pulses = pulses;
  }
}

void SendVotersToCandidates(const CouncilSession& session) {
  for (int slot = 0; slot < candidateSlots; ++slot) {
    int number = 0;
    for (const int voter : session.GetCandidates()[slot].voters)
      SendTo(screen.markers[voter], GetVoterPlace(slot, number++, GetMarkerWidth()));
  }
}

void Animate(VoterMarker& marker, float seconds) {
  const float step = seconds * markerPercentPerSecond;
  marker.progress = std::min(marker.progress + step, 100.0f);
  marker.position = {std::lerp(marker.start.x, marker.target.x, marker.progress / 100),
                     std::lerp(marker.start.y, marker.target.y, marker.progress / 100)};
  if (!marker.pulses) return;
  marker.opacity = std::clamp(marker.opacity + (marker.brightens ? step : -step), dimmed, 100.0f);
  if (marker.opacity == dimmed || marker.opacity == 100) marker.brightens = marker.opacity == dimmed;
}

FLOATRECT GetHolderRect(const VoterMarker& marker) {
  const Vector2& corner = marker.position;
  return {corner.x, corner.y, corner.x + GetMarkerWidth(), corner.y + holderHeight * GetArtScale()};
}

void Draw(CAsh& game, int race, const VoterMarker& marker) {
  constexpr int layer = 20000;
  const Colour colour{1, 1, 1, marker.opacity / 100};
  const FLOATRECT holder = GetHolderRect(marker);
  game.renderBatch->AddSprite(holder.left, holder.top,
                              game.textureManager->GetTexturePtr("screens/council/LogoHolder.tga"),
                              {.source = IntRect{0, 0, holderWidth, holderHeight},
                               .scale = Vector2{GetArtScale(), GetArtScale()},
                               .colour = colour,
                               .layer = layer});
  const TexturePtr& emblem = game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[race]);
  if (!emblem) return;
  const float scale = GetMarkerWidth() * 0.75f / float(emblem->GetWidth());
  game.renderBatch->AddSprite((holder.left + holder.right) / 2, (holder.top + holder.bottom) / 2 - 3 * GetUiScale(),
                              emblem,
                              {.scale = Vector2{scale, scale}, .colour = colour, .centred = true, .layer = layer + 1});
}

}  // namespace

void MakeVoterMarkers(const CAsh& game) {
  std::vector<int> voters(game.raceIdList, game.raceIdList + game.raceCount);
  std::erase_if(voters, [](int race) { return screen.session->IsCandidate(race); });
  std::sort(voters.begin(), voters.end());
  for (std::size_t i = 0; i < voters.size(); ++i) {
    const Vector2 place = GetRowPlace(i, voters.size());
    screen.markers[voters[i]] = {.start = place, .position = place, .target = place};
  }
}

std::string UpdateVoterMarkers(CAsh& game, float seconds) {
  const CouncilSession& session = *screen.session;
  std::erase_if(screen.markers, [&](const auto& entry) { return session.IsCandidate(entry.first); });
  ArrangeRow(session, GetPlayerId());
  SendVotersToCandidates(session);
  std::string tooltip;
  for (auto& [race, marker] : screen.markers) {
    Animate(marker, seconds);
    Draw(game, race, marker);
    if (IsPointerIn(GetHolderRect(marker))) tooltip = BuildRaceTooltip(session, race);
  }
  return tooltip;
}

}  // namespace galacticAllianceView
