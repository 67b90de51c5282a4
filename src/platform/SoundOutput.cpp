#include <SDL.h>

#include <vector>

#include "platform/Clock.h"
#include "platform/Mixer.h"
#include "platform/Sound.h"

namespace platform {
namespace {

SDL_AudioDeviceID output = 0;

void Fill(void*, Uint8* bytes, int size) {
  Mixer::Get().Mix(reinterpret_cast<float*>(bytes), size / int(2 * sizeof(float)));
}

// While the clock is stopped the output stays paused, and sounds go on unheard by as much as the clock is moved.
void PlayUnheard(unsigned milliseconds) {
  const int frameCount = int(std::int64_t{Mixer::Get().GetSampleRate()} * milliseconds / 1000);
  std::vector<float> unheard(std::size_t(frameCount) * 2);
  Mixer::Get().Mix(unheard.data(), frameCount);
}

}  // namespace

bool OpenSound() {
  if (output) return true;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  SDL_AudioSpec wanted{}, given{};
  wanted.freq = 44100;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = Fill;
  output = SDL_OpenAudioDevice(nullptr, 0, &wanted, &given, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
  if (!output) {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
  }
  Mixer::Get().Start(given.freq);
  if (IsClockStopped())
    SetClockFollower(PlayUnheard);
  else
    SDL_PauseAudioDevice(output, 0);
  return true;
}

void CloseSound() {
  if (!output) return;
  SetClockFollower(nullptr);
  SDL_CloseAudioDevice(output);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  output = 0;
  Mixer::Get().Start(0);
}

bool HasSound() {
  return Mixer::Get().GetSampleRate() > 0;
}

void HoldSound(bool hold) {
  Mixer::Get().Hold(hold);
}

}  // namespace platform
