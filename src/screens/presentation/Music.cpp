#include "screens/presentation/Music.h"

#include <algorithm>
#include <map>
#include <string>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "data/files/ModManager.h"
#include "engine/AudioSample.h"
#include "engine/SoundManager.h"
#include "engine/VideoManager.h"
#include "foundation/Text.h"
#include "platform/Sound.h"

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

struct MusicState {
  MusicTrack currentMusicTrack = MusicTrack::None;
  std::string currentMusicFile;
  int volume = 0;  // percent, as a whole number: reading it back from the stream would lose parts
};
MusicState music;

struct Place {
  std::string file;
  float seconds = 0;
};
// Where pieces broke off for another track: the ambience, and those that take turns in a battle. They go on there, or
// their beginnings would be heard all the time.
std::map<MusicTrack, Place> brokenOff;

// Null before the first piece, and for one whose file is missing.
AudioSample* GetPiece(const CAsh& game) {
  return game.musicSample && game.musicSample->GetStream() ? game.musicSample.get() : nullptr;
}

bool IsNearItsEnd(const AudioSample& sample) {
  const float length = sample.GetLength();
  return length - sample.GetPosition() <= std::min(3.0f, length / 2) || (music.volume == 0 && !sample.IsPlaying());
}

// A track with a follower gives way to it at its end; one that can't be heard does so at once.
void DropFinishedTrack(CAsh& game) {
  if (game.musicQueue.size() < 2) return;
  const MusicTrack front = game.musicQueue.front();
  const AudioSample* piece = GetPiece(game);
  const bool finished = front == music.currentMusicTrack && (!piece || IsNearItsEnd(*piece));
  if (finished || FindTrackFile(front, "").empty()) game.musicQueue.pop_front();
}

// Under a film with a sound of its own it begins unheard, and comes up when the film's screen is left.
void StartTrack(CAsh& game, MusicTrack track, std::string file, bool unheard) {
  const bool changes = music.currentMusicTrack != track;
  if (changes && GetPiece(game))
    brokenOff[music.currentMusicTrack] = {music.currentMusicFile, game.musicSample->GetPosition()};
  const bool isBattle = track == MusicTrack::FirstCombatAmbience || track == MusicTrack::SecondCombatAmbience;
  if (!isBattle) std::erase_if(brokenOff, [](const auto& piece) { return piece.first != MusicTrack::Ambience; });
  const bool goesOn = changes && brokenOff.contains(track);
  if (goesOn) file = brokenOff[track].file;
  music = {track, file, 0};
  if (game.musicSample) game.musicSample->Stop();
  game.musicSample.reset();
  game.musicSample = AudioSample::Open(GetModdedPath(file, false));
  if (!GetPiece(game)) return;
  game.musicTargetVolume = music.volume = unheard ? 0 : game.soundManager->GetVolume(SoundChannel::Music, false);
  if (goesOn) {
    game.musicSample->SetPosition(brokenOff[track].seconds);
    if (!isBattle) music.volume = 0;  // it comes up like after a film
  }
  game.musicSample->SetVolume(float(music.volume));
  game.musicSample->Play(false);
}

}  // namespace

void CAsh::QueueMusic(MusicTrack track, bool clearQueue) {
  if (soundManager) musicTargetVolume = soundManager->GetVolume(SoundChannel::Music, false);
  if (clearQueue) musicQueue.clear();
  musicQueue.push_back(track);
}

void CAsh::SetMusicVolume(int percent, bool store) {
  if (store && soundManager) soundManager->SetVolume(SoundChannel::Music, percent);
  const int effective = store && soundManager ? soundManager->GetVolume(SoundChannel::Music, false) : percent;
  if (!musicSample) return;
  music.volume = musicTargetVolume = std::clamp(effective, 0, 100);
  musicSample->SetVolume(float(music.volume));
}

void UpdateMusic(CAsh& game) {
  if (!game.soundManager || !game.videoManager || game.musicQueue.empty()) return;
  const bool filmSounds = game.videoManager->IsAnySoundPlaying();
  if (filmSounds) game.musicTargetVolume = 0;
  DropFinishedTrack(game);
  AudioSample* piece = GetPiece(game);
  const MusicTrack wanted = game.musicQueue.front();
  const bool change =
      wanted != music.currentMusicTrack || (wanted == MusicTrack::Ambience && piece && IsNearItsEnd(*piece));
  if (change && (!piece || music.volume <= quiet)) {
    const std::string file = FindTrackFile(wanted, music.currentMusicFile);
    if (!file.empty()) return StartTrack(game, wanted, file, filmSounds);
  }
  if (!piece) return;
  if (!change && game.musicQueue.size() == 1 && wanted != MusicTrack::Ambience)
    piece->Play(true);  // it may have come to its end while it faded
  else
    piece->GetStream()->SetRepeat(false);
  const int target = change ? 0 : game.musicTargetVolume;
  if (music.volume == target || !game.frameTimers->timerFired[0]) return;
  music.volume += target > music.volume ? 1 : -1;
  piece->SetVolume(float(music.volume));
}
