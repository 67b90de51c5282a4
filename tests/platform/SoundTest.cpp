#include "platform/Sound.h"

#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <fstream>

#include "platform/Clock.h"
#include "platform/FolderFixture.h"
#include "platform/Mixer.h"
#include "platform/VideoDecoder.h"
#include "support/TestFilm.h"

using namespace platform;
namespace fs = std::filesystem;

namespace {

// Plays through the mixer alone, as fast as it can, without an output.
class SoundTest : public FolderTest {
 protected:
  SoundTest() { Mixer::Get().Start(48000); }
  ~SoundTest() override { Mixer::Get().Start(0); }

  // Plays for this time and gives the strongest sample of it.
  static float Listen(double seconds) {
    std::vector<float> frames(std::size_t(std::lround(seconds * 48000)) * 2);
    Mixer::Get().Mix(frames.data(), int(frames.size() / 2));
    float strongest = 0;
    for (const float sample : frames) strongest = std::max(strongest, std::abs(sample));
    return strongest;
  }
};

std::string Wave(const std::string& samples) {
  std::string bytes = "RIFF....WAVEfmt ";
  const std::uint32_t head[] = {16, 1 | 1 << 16, 48000, 96000, 2 | 16 << 16};
  bytes.append(reinterpret_cast<const char*>(head), sizeof head);
  const auto size = std::uint32_t(samples.size()), whole = size + 36;
  bytes.replace(4, 4, reinterpret_cast<const char*>(&whole), 4);
  return (bytes + "data").append(reinterpret_cast<const char*>(&size), 4) + samples;
}

}  // namespace

TEST_F(SoundTest, PlaysEffectsFromTheirBeginning) {
  const std::string samples(4800 * 2, '\x40');  // a tenth of a second, one channel
  std::ofstream(folder + "/Click.wav") << Wave(samples);
  PcmFormat format;
  std::string read;
  ASSERT_TRUE(ReadWaveFile(folder + "/click.WAV", format, read));
  EXPECT_EQ(read, samples);
  EXPECT_EQ(format, (PcmFormat{1, 48000, 16, false}));

  const auto effect = SoundEffect::Create(format, read);
  ASSERT_TRUE(effect);
  EXPECT_EQ(Listen(0.01), 0);
  effect->Play(0.5f);
  EXPECT_NEAR(Listen(0.06), 0.25, 0.01);
  effect->Play(1);  // what is left of the first fades out beside it
  EXPECT_NEAR(Listen(0.04), 0.73, 0.03);
  EXPECT_NEAR(Listen(0.02), 0.5, 0.03);
  EXPECT_TRUE(effect->IsPlaying());
  EXPECT_GT(Listen(0.05), 0);
  EXPECT_FALSE(effect->IsPlaying());
  effect->Play(1);
  effect->Stop();
  EXPECT_EQ(Listen(0.01), 0);

  std::ofstream(folder + "/short.wav") << Wave(samples).substr(0, 1044);
  EXPECT_TRUE(ReadWaveFile(folder + "/short.wav", format, read));
  EXPECT_EQ(read.size(), 1000u);
  std::ofstream(folder + "/bad.wav") << "RIFF1234WAVE";
  EXPECT_FALSE(ReadWaveFile(folder + "/bad.wav", format, read));
  EXPECT_FALSE(SoundEffect::Create({0, 0, 16}, samples));
  EXPECT_NEAR(GainFromAttenuation(-600), 0.5, 0.01);
}

TEST_F(SoundTest, VariesWhatIsHeardAgainSoonAndFadesOutWhatIsStopped) {
  const auto effect = SoundEffect::Create({1, 48000, 16, false}, std::string(48000 * 2, '\x40'));
  const auto play = [&] {  // how loud it is, and how many milliseconds it lasts
    effect->Play(1);
    std::pair<float, int> heard(Listen(0.001), 1);
    for (; effect->IsPlaying(); ++heard.second) Listen(0.001);
    return heard;
  };
  const auto first = play(), second = play(), third = play();
  EXPECT_NE(second.second, first.second);
  EXPECT_NE(third.second, second.second);
  for (const auto& [loudness, length] : {first, second, third}) {
    EXPECT_NEAR(loudness, 0.5, 0.1);
    EXPECT_NEAR(length, 1000, 40);
  }
  Listen(2);
  EXPECT_EQ(play(), first);

  effect->Play(1);
  Listen(0.1);
  effect->Stop();
  EXPECT_FALSE(effect->IsPlaying());
  const float fading = Listen(0.05);
  EXPECT_GT(fading, 0.3);
  EXPECT_LT(Listen(0.05), fading);
  Listen(0.11);
  EXPECT_EQ(Listen(0.1), 0);
}

TEST_F(SoundTest, BendsWhatIsTooLoudInsteadOfCuttingItOff) {
  const std::string samples(480 * 2, '\x40');  // half as loud as can be
  std::vector<std::shared_ptr<SoundEffect>> effects;
  float before = 0;
  for (const float expected : {0.5f, 0.9f, 0.96f}) {
    effects.push_back(SoundEffect::Create({1, 48000, 16, false}, samples));
    for (const auto& effect : effects) effect->Play(1);
    const float loudest = Listen(0.01);
    EXPECT_NEAR(loudest, expected, 0.01);
    EXPECT_GT(loudest, before);
    EXPECT_LT(loudest, 1);
    before = loudest;
  }
}

TEST_F(SoundTest, StreamsWaitWhileItIsHeldAndEffectsAreLeftOut) {
  test_film::WriteSound(folder + "/tone.ogg", 44100, 1);
  const auto playing = SoundStream::Open(folder + "/tone.ogg"), late = SoundStream::Open(folder + "/tone.ogg");
  const auto effect = SoundEffect::Create({1, 48000, 16, false}, std::string(4800, '\x40'));
  ASSERT_TRUE(playing && late && effect);
  playing->Play();
  Listen(0.2);
  HoldSound(true);
  late->Play();
  effect->Play(1);
  Listen(0.05);  // it sinks to silence
  EXPECT_EQ(Listen(2), 0);
  HoldSound(false);
  EXPECT_FALSE(effect->IsPlaying());
  EXPECT_GT(Listen(0.1), 0);
  EXPECT_NEAR(double(playing->GetPosition()) / 44100, 0.3, 0.01);
  EXPECT_NEAR(double(late->GetPosition()) / 44100, 0.1, 0.01);
}

TEST_F(SoundTest, StreamsMusicToItsEnd) {
  test_film::WriteSound(folder + "/Tone.ogg", 44100, 1);
  const auto stream = SoundStream::Open(folder + "/tone.ogg");
  ASSERT_TRUE(stream);
  EXPECT_EQ(stream->GetLength(), 44100);
  stream->Play();
  const float early = Listen(0.2);
  EXPECT_NEAR(double(stream->GetPosition()) / 44100, 0.2, 0.01);
  stream->SetPosition(35280);
  const float late = Listen(0.1);
  EXPECT_GT(late, early * 3);
  stream->SetPosition(35280);
  stream->SetVolume(0.25f);
  Listen(0.02);  // it sinks to there
  EXPECT_NEAR(Listen(0.08), late / 4, 0.05);
  EXPECT_NEAR(double(stream->GetPosition()) / 44100, 0.9, 0.01);

  stream->Stop();
  Listen(0.05);  // and to silence
  EXPECT_EQ(Listen(0.5), 0);
  stream->Play();
  EXPECT_FALSE(stream->TakeEnded());
  Listen(0.2);
  EXPECT_FALSE(stream->IsPlaying());
  EXPECT_TRUE(stream->TakeEnded());
  EXPECT_FALSE(stream->TakeEnded());

  stream->SetRepeat(true);
  stream->Play();
  Listen(2.3);
  EXPECT_TRUE(stream->IsPlaying());
  EXPECT_NEAR(double(stream->GetPosition()) / 44100, 0.3, 0.01);

  std::ofstream(folder + "/bad.ogg") << "OggS and nothing more";
  EXPECT_FALSE(SoundStream::Open(folder + "/bad.ogg"));
  EXPECT_FALSE(SoundStream::Open(folder + "/none.ogg"));
}

TEST_F(SoundTest, StopsLeapsAndChangesItsVolumeWithoutAClick) {
  test_film::WriteSound(folder + "/tone.ogg", 44100, 2);
  const auto stream = SoundStream::Open(folder + "/tone.ogg");
  ASSERT_TRUE(stream);
  std::vector<float> heard;
  const auto listen = [&heard](int frames) {
    heard.resize(heard.size() + std::size_t(frames) * 2);
    Mixer::Get().Mix(&heard[heard.size() - std::size_t(frames) * 2], frames);
  };
  const auto findSharpestStep = [&heard] {
    float sharpest = 0;
    for (std::size_t i = 2; i < heard.size(); ++i) sharpest = std::max(sharpest, std::abs(heard[i] - heard[i - 2]));
    heard.clear();
    return sharpest;
  };
  stream->SetPosition(44100);
  stream->Play();
  Listen(0.1);
  listen(4800);
  const float usual = findSharpestStep();
  for (int change = 0; change < 20; ++change) {  // wherever in its wave it is
    listen(777);
    stream->SetVolume(change % 4 ? 1.0f : 0.0f);
    if (change % 4 == 2) stream->SetPosition(44100 + change * 1000);
    HoldSound(change % 5 == 3);
  }
  listen(777);
  stream->Stop();
  listen(777);
  EXPECT_LT(findSharpestStep(), usual * 1.3f);
}

TEST_F(SoundTest, KeepsToTheStoppedClock) {
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  ASSERT_TRUE(OpenSound());
  test_film::WriteSound(folder + "/tone.ogg", 44100, 2);
  if (const auto tone = SoundStream::Open(folder + "/tone.ogg")) {
    tone->Play();
    AdvanceClock(1500);
    EXPECT_NEAR(double(tone->GetPosition()), 44100 * 1.5, 1);
    AdvanceClock(600);
    EXPECT_TRUE(tone->TakeEnded());
  } else {
    ADD_FAILURE() << "no tone";
  }
  CloseSound();
}

TEST_F(SoundTest, ShowsAFilmWithItsSoundInStep) {
  test_film::WriteFilm(folder + "/Film.ogv", 25, 50, true);
  const auto film = VideoDecoder::Open(folder + "/film.ogv");
  const auto sound = SoundStream::Open(folder + "/film.ogv");
  ASSERT_TRUE(film && sound);
  EXPECT_EQ(film->GetWidth(), 61);
  EXPECT_EQ(film->GetHeight(), 45);
  EXPECT_FLOAT_EQ(film->GetDuration(), 2);
  film->Play();
  sound->Play();
  int expected = 0;
  while (!film->IsDone()) {
    const VideoFrame* frame = film->GetNextFrame();
    ASSERT_TRUE(frame) << expected;
    ASSERT_EQ(frame->number, expected);
    ASSERT_EQ(frame->pixels.size(), 61u * 45 * 4);
    EXPECT_NEAR(frame->pixels[4000], expected * 3 * 1.164, 4) << expected;
    EXPECT_EQ(frame->pixels[4003], 255);
    const std::uint8_t *lastGrey = &frame->pixels[46 * 4], *firstRed = lastGrey + 4;
    EXPECT_NEAR(lastGrey[0] - lastGrey[2], 0, 4) << expected;
    EXPECT_NEAR(firstRed[0] - firstRed[2], (160 - 128) * 1.596, 4) << expected;
    EXPECT_NEAR(double(sound->GetPosition()) / sound->GetSampleRate(), film->GetPosition(), 0.01);
    film->PopFrame();
    EXPECT_FALSE(film->GetNextFrame());
    ++expected;
    film->Update(0.04f);
    Listen(0.04);
  }
  EXPECT_EQ(expected, 50);
}

TEST_F(SoundTest, FindsAnyPictureOfAFilm) {
  test_film::WriteFilm(folder + "/film.ogv", 25, 70, false);
  const auto film = VideoDecoder::Open(folder + "/film.ogv");
  ASSERT_TRUE(film);
  const auto shown = [&] {
    const VideoFrame* frame = film->GetNextFrame();
    if (!frame) return -1;
    EXPECT_NEAR(frame->pixels[0], frame->number * 3 * 1.164, 4);
    const int number = frame->number;
    film->PopFrame();
    return number;
  };
  for (const int target : {60, 8, 7, 0, 33, 69}) {
    film->Seek(float(target) / 25 + 0.001f);
    EXPECT_EQ(shown(), target);
  }
  film->Seek(0);
  film->Play();
  film->Update(1.01f);  // a long pause: what was missed is left out
  EXPECT_EQ(shown(), 25);
  film->SetRestart(true);
  film->Update(2);
  EXPECT_FALSE(film->IsDone());
  EXPECT_EQ(shown(), 5);
  film->Pause();
  film->Update(1);
  EXPECT_EQ(shown(), -1);
  film->Stop();
  EXPECT_EQ(film->GetPosition(), 0);
  std::ofstream(folder + "/bad.ogv") << "OggS and nothing more";
  EXPECT_FALSE(VideoDecoder::Open(folder + "/bad.ogv"));
}
