// The partner's envoy: three loops, which follow his mood. Until he has answered, and without films, his emblem.
#include <algorithm>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/files/ModManager.h"
#include "data/races/RaceTemplates.h"
#include "engine/DirDraw.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "galaxy/DeveloperSwitches.h"
#include "gui/ScreenFade.h"
#include "screens/diplomacy/talk/TalkScreen.h"

namespace talkView {

namespace {

using Clip = std::weak_ptr<VideoClip>;

struct PartnerVideoClips {
  Clip angry, talk, idle;
  Clip current, previous;
  int repeats = 0;
  bool firstFrameShown = false;
  ScreenFade fade;
};
PartnerVideoClips clips;

bool IsSwitchedOff() {
  return IsDeveloperSwitchOn(DeveloperSwitch::DiplomacyVideo);
}

// It waits on its first pictures, so that it can take over without a gap.
void Prime(const Clip& weak) {
  const std::shared_ptr<VideoClip> clip = weak.lock();
  if (!clip) return;
  clip->Seek(0.1f);
  clip->Play(false);
  clip->Pause();
}

Clip CreateClip(CAsh& game, const std::string& file) {
  const std::string folder = ToForwardSlashes(quorvex_helpers::GetRaceFolder(diplomacyContext.partnerRaceId));
  const auto clip = game.videoManager->CreateClip(GetModdedPath(CombinePath(folder, "anims/diplomacy/" + file), false));
  if (!clip || clip->IsDone()) return {};
  Prime(clip);
  return clip;
}

void QueueDiplomacyMusic(CAsh& game) {
  game.QueueMusic(ThemeOfRace(diplomacyContext.partnerRaceId), true);
}

VideoMood ChooseMood() {
  constexpr float coldChance = 25;
  if (diplomacyContext.speechKind == SpeechKind::Silent) return VideoMood::Idle;
  VideoMood mood = talks::GetPartnerMood();
  if (const auto chance = talks::GetGreetingChance(); chance && mood == VideoMood::Unmoved) {
    mood = *chance < coldChance ? VideoMood::Angry : VideoMood::Talk;
  }
  return mood == diplomacyContext.videoMood ? VideoMood::Idle : mood;  // after one pass he rests
}

void UpdatePartnerVideo() {
  VideoMood& mood = diplomacyContext.videoMood;
  mood = ChooseMood();
  const auto next = (mood == VideoMood::Angry ? clips.angry : mood == VideoMood::Talk ? clips.talk : clips.idle).lock();
  if (!next || next == clips.current.lock()) {
    if (++clips.repeats > 2) mood = VideoMood::Idle;
    return;
  }
  clips.previous = clips.current;
  clips.current = next;
  clips.repeats = 0;
  Prime(clips.previous);
  next->Play(true);
}

void DrawFilm(CAsh& game, const VideoClip& current) {
  const auto seconds = float(frameSeconds);
  game.videoManager->Update(seconds);
  if (current.GetSurface() && !clips.firstFrameShown) {
    clips.firstFrameShown = true;
    clips.fade.FadeIn(1);
  }
  const std::shared_ptr<VideoClip> previous = clips.previous.lock();
  const VideoClip* shown = current.GetSurface() ? &current : previous.get();
  if (shown && shown->GetSurface() && shown->GetWidth() > 0 && shown->GetHeight() > 0) {
    const Vector2 scale{float(videoArea.right - videoArea.left) / float(shown->GetWidth()),
                        float(videoArea.bottom - videoArea.top) / float(shown->GetHeight())};
    game.renderBatch->AddSpriteInt(videoArea.left, videoArea.top, game.dirDraw->GetSurface(shown->GetSurface()),
                                   {.scale = scale, .toScreen = true, .layer = 100});
  }
  clips.fade.Update(seconds);
  clips.fade.Draw(*game.renderBatch);
}

}  // namespace

void CreatePartnerClips(CAsh& game) {
  clips = {};
  clips.angry = CreateClip(game, "Angry.ogv");
  clips.talk = CreateClip(game, "Talk.ogv");
  clips.idle = CreateClip(game, "Idle.ogv");
  const FLOATRECT area = VirtualRectToScreen(videoArea.left, videoArea.top, videoArea.right, videoArea.bottom,
                                             backBufferWidth, backBufferHeight, false);
  clips.fade.rect = {RoundNearestInt(area.left), RoundNearestInt(area.top), RoundNearestInt(area.right),
                     RoundNearestInt(area.bottom)};
}

void StartPartnerVideo(CAsh& game) {
  QueueDiplomacyMusic(game);
  for (const Clip& candidate : {clips.talk, clips.idle, clips.angry}) {
    const std::shared_ptr<VideoClip> clip = candidate.lock();
    if (!clip) continue;
    diplomacyContext.videoMood = VideoMood::Talk;
    if (IsSwitchedOff()) return;
    clips.current = clips.previous = clip;
    clip->Play(true);
    clips.firstFrameShown = false;
    return clips.fade.FadeOut(0);
  }
}

float GetDiplomacyVideoProgress() {
  const std::shared_ptr<VideoClip> clip = clips.current.lock();
  return clip ? clip->GetProgress() : 0;
}

void DrawPartner(CAsh& game) {
  constexpr float nearlyOver = 98;
  if (diplomacyContext.videoMood == VideoMood::None) {
    const u32 emblem = sharedTextures.raceEmblemTextures[diplomacyContext.partnerRaceId];
    game.renderBatch->AddSpriteInt(335, 40, game.dirDraw->GetSurface(emblem),
                                   {.scale = Vector2{0.8f, 0.8f}, .toScreen = true, .layer = 40});
    return;
  }
  const std::shared_ptr<VideoClip> current = clips.current.lock();
  if (!current || IsSwitchedOff()) return;
  DrawFilm(game, *current);
  if (GetDiplomacyVideoProgress() > nearlyOver) UpdatePartnerVideo();
}

}  // namespace talkView
