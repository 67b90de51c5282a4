#include "screens/presentation/Music.h"

#include <algorithm>
#include <string>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "data/ModManager.h"
#include "engine/AudioSample.h"
#include "engine/SoundManager.h"
#include "engine/VideoManager.h"
#include "foundation/Text.h"

namespace {

constexpr int quiet = 5;  // at this volume a new piece may begin
constexpr const char *firstAmbience = "music\\ambience1.ogg", *secondAmbience = "music\\ambience.ogg";

struct Track {
  MusicTrack id;
  const char* file;
};
constexpr Track musicTrackFiles[] = {{MusicTrack::Theme, "music\\QuorvexTheme.ogg"},
                                     {MusicTrack::Combat, "music\\combat.ogg"},
                                     {MusicTrack::Credits, "music\\credits.ogg"},
                                     {MusicTrack::NewsStinger, "music\\NewsStingerIntro.ogg"},
                                     {MusicTrack::NewsBackground, "music\\NewsBackgroundLoop.ogg"},
                                     {MusicTrack::Lab, "music\\LabMusic.ogg"},
                                     {MusicTrack::LabAmbience, "music\\LabAmbient.ogg"},
                                     {MusicTrack::FirstCombatAmbience, "music\\Combat_Ambient_1.ogg"},
                                     {MusicTrack::SecondCombatAmbience, "music\\Combat_Ambient_2.ogg"}};

std::string FindTrackFile(MusicTrack id, const std::string& playing) {
  if (id == MusicTrack::Ambience) return playing == firstAmbience ? secondAmbience : firstAmbience;
  if (const auto race = RaceOfTheme(id))
    return FormatString("races\\Race%1%\\Theme.ogg", PadLeft(ToString(*race), "0"));
  for (const Track& track : musicTrackFiles)
    if (track.id == id) return track.file;
  return "";
}

// The file that is playing or could not be played, for as long as the queue stays as it is.
struct MusicState {
  MusicTrack currentMusicTrack = MusicTrack::None;
  std::string currentMusicFile;
  bool failed = false;
  int volume = 0;  // percent, as a whole number: reading it back from the stream would lose parts
};
MusicState music;

bool IsNearItsEnd(const AudioSample& sample) {
  const float length = sample.GetLength();
  return length - sample.GetPosition() <= std::min(3.0f, length / 2) || (music.volume == 0 && !sample.IsPlaying());
}

void StartTrack(CAsh& game, MusicTrack track) {
  const std::string file = FindTrackFile(track, music.currentMusicFile);
  music.currentMusicTrack = track;
  music.currentMusicFile = file;
  music.failed = file.empty();
  if (game.musicSample) game.musicSample->Stop();
  game.musicSample.reset();
  if (file.empty()) return;
  game.musicSample = AudioSample::Open(GetModdedPath(file, false));
  music.failed = !game.musicSample->GetStream();
  if (music.failed) return;
  music.volume = game.soundManager ? game.soundManager->GetVolume(SoundChannel::Music, false) : 0;
  game.musicSample->SetVolume(static_cast<float>(music.volume));
  game.musicSample->Play(track != MusicTrack::Ambience);
  game.musicTargetVolume = music.volume;
}

}  // namespace

void CAsh::QueueMusic(MusicTrack track, bool clearQueue) {
  if (soundManager) musicTargetVolume = soundManager->GetVolume(SoundChannel::Music, false);
  if (clearQueue) musicQueue.clear();
  musicQueue.push_back(track);
  music.failed = false;
}

void CAsh::SetMusicVolume(int percent, bool store) {
  if (store && soundManager) soundManager->SetVolume(SoundChannel::Music, percent);
  const int effective = store && soundManager ? soundManager->GetVolume(SoundChannel::Music, false) : percent;
  if (!musicSample) return;
  music.volume = musicTargetVolume = std::clamp(effective, 0, 100);
  musicSample->SetVolume(static_cast<float>(music.volume));
}

void UpdateMusic(CAsh& game) {
  if (!game.soundManager || !game.videoManager || game.musicQueue.empty()) return;
  if (game.videoManager->IsAnySoundPlaying()) game.musicTargetVolume = 0;
  bool ended = false;
  if (game.musicSample && !music.failed) {
    ended = IsNearItsEnd(*game.musicSample);
    if (ended && game.musicQueue.size() > 1) game.musicQueue.pop_front();
  }
  const MusicTrack wanted = game.musicQueue.front();
  const bool change = wanted != music.currentMusicTrack || (wanted == MusicTrack::Ambience && ended);
  if (change && music.failed && wanted == music.currentMusicTrack) return;
  if (change && (music.volume <= quiet || !game.musicSample || music.failed)) {
    StartTrack(game, wanted);
    return;
  }
  const int target = change ? 0 : game.musicTargetVolume;
  if (!game.musicSample || music.volume == target || !game.frameTimers->fired[0]) return;
  music.volume += target > music.volume ? 1 : -1;
  game.musicSample->SetVolume(static_cast<float>(music.volume));
}
