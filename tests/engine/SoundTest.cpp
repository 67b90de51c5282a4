#include <filesystem>
#include <thread>

#include "app/FrameLoop.h"
#include "app/ScreenDoor.h"
#include "engine/AudioSample.h"
#include "engine/DirDraw.h"
#include "engine/EngineFixture.h"
#include "engine/SoundDevice.h"
#include "engine/SoundManager.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "galaxy/DoorSignals.h"
#include "platform/Clock.h"
#include "platform/Mixer.h"
#include "screens/presentation/Music.h"
#include "screens/presentation/VideoScreen.h"
#include "support/TestFilm.h"

namespace {

constexpr int sampleRate = 48000;

// Plays through the mixer alone, as fast as it can, without an output.
class SoundTest : public EngineTest {
 protected:
  static void SetUpTestSuite() {
    std::filesystem::create_directories(folder);
    test_film::WriteSound(folder + "/music.ogg", 44100, 0.3f);
    test_film::WriteSound(folder + "/film.ogg", 44100, 0.6f);
    test_film::WriteFilm(folder + "/film.ogv", 25, 15, false);
    // A tenth of a second of PCM, 16 bits, one channel.
    std::string wave(
        "RIFF\x00\x00\x00\x00WAVEfmt \x10\x00\x00\x00\x01\x00\x01\x00\x44\xac\x00\x00\x88\x58\x01\x00\x02\x00\x10\x00"
        "data\x74\x22\x00\x00",
        44);
    ReplaceFile(folder + "/click.wav", wave + std::string(0x2274, '\x10'));
  }
  static void TearDownTestSuite() { std::filesystem::remove_all(folder); }

  SoundTest() { platform::Mixer::Get().Start(sampleRate); }
  ~SoundTest() override { platform::Mixer::Get().Start(0); }

  static void Listen(float seconds) {
    std::vector<float> frames(size_t(seconds * sampleRate) * 2);
    platform::Mixer::Get().Mix(frames.data(), int(frames.size() / 2));
  }

  static inline const std::string folder = (std::filesystem::temp_directory_path() / "quorvex_engine_sounds").string();
};

TEST_F(SoundTest, PlaysCuesAndMusicToTheirEnd) {
  game.soundSettings->SetString("uiMenuOpen", "  " + folder + "/click.wav ");
  EXPECT_NE(game.soundManager->PlaySound(*game.soundSettings, "UIMENUOPEN", SoundChannel::Interface), 0);
  EXPECT_EQ(game.soundManager->PlaySound(*game.soundSettings, "unknown", SoundChannel::Interface), 0);
  EXPECT_EQ(game.soundManager->PlaySample(folder + "/missing.wav", SoundChannel::Interface), 0);

  std::shared_ptr<AudioSample> music = AudioSample::Open(folder + "/music.ogg");
  EXPECT_EQ(AudioSample::Open(folder + "/music.ogg"), music);
  EXPECT_NEAR(music->GetLength(), 0.3f, 0.01f);
  music->Play(false);
  Listen(0.25f);
  EXPECT_TRUE(music->IsPlaying());
  Listen(0.1f);
  EXPECT_FALSE(music->IsPlaying());

  std::shared_ptr<AudioSample> silent = AudioSample::Open(folder + "/missing.ogg");
  silent->Play(true);
  EXPECT_EQ(silent->GetLength(), 0);
}

TEST_F(SoundTest, PlaysAFilmWithItsSoundToItsEnd) {
  std::shared_ptr<VideoClip> clip = game.videoManager->CreateClip(folder + "/film.ogv");
  ASSERT_TRUE(clip);
  int ended = 0;
  clip->AddListener(1, [&](VideoClip*) { ++ended; });
  clip->Play(false);
  std::shared_ptr<AudioSample> sound = AudioSample::Open(folder + "/film.ogg");
  EXPECT_TRUE(sound->IsPlaying());

  while (clip->GetSurface() == 0) {  // the first picture comes from the decoder's thread
    std::this_thread::yield();
    game.videoManager->Update(0);
  }
  for (int i = 0; i < 14; ++i) {
    game.videoManager->Update(0.04f);
    Listen(0.04f);
    EXPECT_FALSE(clip->IsDone());
    EXPECT_NEAR(sound->GetPosition(), clip->GetPosition(), 0.11f);
  }
  game.videoManager->Update(0.1f);
  EXPECT_TRUE(clip->IsDone());
  EXPECT_FALSE(sound->IsPlaying());
  u32 surface = clip->GetSurface();
  EXPECT_EQ(game.dirDraw->GetSurface(surface)->GetWidth(), 61);

  // Whoever still holds the clip may go on using it; its surface is free for the next film once it has gone.
  game.videoManager->DestroyClip(folder + "/film.ogv");
  EXPECT_TRUE(clip->IsDone());
  clip->Play(true);
  EXPECT_EQ(clip->GetProgress(), 0);
  clip = nullptr;
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(game.dirDraw->GetSurface(surface));
  EXPECT_EQ(game.dirDraw->AddSurface(MakeTexture(1, 1), 0), surface);
}

TEST_F(SoundTest, EndsAFilmThatCannotBeShown) {
  EXPECT_FALSE(game.videoManager->CreateClip(folder + "/missing.ogv"));
  std::shared_ptr<VideoClip> clip = game.videoManager->CreateClip(folder + "/click.wav");
  ASSERT_TRUE(clip);
  clip->Play(false);
  EXPECT_TRUE(clip->IsDone());
}

class MusicTest : public SoundTest {
 protected:
  MusicTest() {
    std::filesystem::current_path(folder);
    std::filesystem::create_directory("music");
    for (const char* piece :
         {"QuorvexTheme", "credits", "ambience1", "ambience", "Combat_Ambient_1", "Combat_Ambient_2"})
      test_film::WriteSound(std::string("music/") + piece + ".ogg", 44100, 8);
    game.frameTimers = std::make_shared<FrameTimers>();
    game.frameTimers->timerFired[0] = true;
  }
  ~MusicTest() override { std::filesystem::current_path(before); }

  // How loud the music becomes once it has had time to change.
  float Settle() {
    float loudest = 0;
    for (int frame = 0; frame < 250; ++frame) {
      UpdateMusic(game);
      if (frame >= 200) loudest = std::max(loudest, game.musicSample->GetVolume());
    }
    return loudest;
  }

  const std::filesystem::path before = std::filesystem::current_path();
  const float full = float(game.soundManager->GetVolume(SoundChannel::Music, false));
};

TEST_F(MusicTest, IsSilentUnderAFilmThatSounds) {
  ASSERT_GT(full, 0);
  game.QueueMusic(MusicTrack::Theme, true);
  EXPECT_NEAR(Settle(), full, 1);
  game.videoManager->CreateClip("film.ogv")->Play(true);
  game.QueueMusic(MusicTrack::Credits, true);
  EXPECT_EQ(Settle(), 0) << "the next piece begins unheard";
  game.videoManager->DestroyAllClips();
  RestoreMusic(game);
  EXPECT_NEAR(Settle(), full, 1);
}

TEST_F(MusicTest, GoesOnOverTheMapWhereItBrokeOff) {
  const auto comeBack = [this] {
    game.QueueMusic(MusicTrack::Credits, true);
    Settle();
    EXPECT_EQ(game.musicSample->GetPosition(), 0);
    game.QueueMusic(MusicTrack::Ambience, true);
    EXPECT_NEAR(Settle(), full, 1);
  };
  game.QueueMusic(MusicTrack::Ambience, true);
  Settle();
  Listen(3);
  comeBack();
  EXPECT_NEAR(game.musicSample->GetPosition(), 3, 0.01f);

  // Where a mod has made it shorter than that, the other piece begins.
  test_film::WriteSound("music/ambience1.ogg", 44100, 2);
  comeBack();
  EXPECT_NEAR(game.musicSample->GetLength(), 8, 0.01f);
  EXPECT_EQ(game.musicSample->GetPosition(), 0);
}

TEST_F(MusicTest, GoesOnWhenAFightFlaresUpAgain) {
  const auto play = [this](MusicTrack track) {
    game.QueueMusic(track, true);
    EXPECT_NEAR(Settle(), full, 1);
    return game.musicSample->GetPosition();
  };
  EXPECT_EQ(play(MusicTrack::SecondCombatAmbience), 0);
  Listen(11);  // once to its end, and on
  EXPECT_EQ(play(MusicTrack::FirstCombatAmbience), 0);
  EXPECT_NEAR(play(MusicTrack::SecondCombatAmbience), 3, 0.01f);

  game.QueueMusic(MusicTrack::FirstCombatAmbience, true);
  UpdateMusic(game);
  Listen(6);  // it comes to its end while it fades
  Settle();
  game.QueueMusic(MusicTrack::SecondCombatAmbience, true);
  for (int frame = 0; frame < 250; ++frame) {
    UpdateMusic(game);
    Listen(0.01f);
  }
  EXPECT_TRUE(game.musicSample->IsPlaying()) << "and begins anew";

  game.QueueMusic(MusicTrack::FirstCombatAmbience, true);
  UpdateMusic(game);
  Listen(9);
  play(MusicTrack::SecondCombatAmbience);
  EXPECT_TRUE(game.musicSample->IsPlaying()) << "also when it was still fading";

  play(MusicTrack::Ambience);
  EXPECT_EQ(play(MusicTrack::SecondCombatAmbience), 0) << "the next battle begins anew";
}

TEST_F(SoundTest, ShotsOfAVolleyShareASound) {
  const ScreenDoor door(game);
  using enum WeaponTech;
  std::vector<std::string> heard;
  GetDoorSignals().cueStarted.Connect(&heard, [&](const std::string& cue) { heard.push_back(cue); });
  const auto fire = [](WeaponTech weapon) {
    GetDoorSignals().weaponSounded.Emit(Mount::Light, WeaponSound::Fire, weapon);
  };
  for (const WeaponTech weapon : {LaserCannon, LaserCannon, IonCannon, LaserCannon}) fire(weapon);
  EXPECT_EQ(heard.size(), 2);
  platform::AdvanceClock(100);
  fire(LaserCannon);
  EXPECT_EQ(heard.size(), 3);
  GetDoorSignals().cueStarted.Disconnect(&heard);
}

TEST_F(SoundTest, ScalesTheChannelsByTheMaster) {
  SoundManager& sounds = *game.soundManager;
  struct {
    int master, channel, result;
    bool masterMuted, muted;
  } cases[] = {{50, 75, 38, false, false}, {33, 50, 17, false, false}, {100, 250, 100, false, false},
               {50, 75, 0, true, false},   {50, 75, 0, false, true},   {0, 75, 0, false, false}};
  for (const auto& c : cases) {
    sounds.SetVolume(SoundChannel::Master, c.master);
    sounds.SetVolume(SoundChannel::Effects, c.channel);
    sounds.SetMute(SoundChannel::Master, c.masterMuted);
    sounds.SetMute(SoundChannel::Effects, c.muted);
    EXPECT_EQ(sounds.GetVolume(SoundChannel::Effects, false), c.result);
    EXPECT_EQ(sounds.GetVolume(SoundChannel::Effects, true), std::min(c.channel, 100));
  }
  EXPECT_EQ(game.preferences->GetString("Preference_SFXVolume"), "75");
  EXPECT_FALSE(game.preferences->GetBool("Preference_SFXVolume_mute"));
}

TEST(SoundDevice, FollowsItsCurve) {
  const std::pair<u32, int> cases[] = {{0, -10000}, {4, -9911},  {5, -2472},  {9, -2448}, {10, -1954},
                                       {24, -1880}, {25, -1406}, {49, -1280}, {50, -849}, {74, -707},
                                       {75, -349},  {90, -250},  {91, 0},     {100, 0}};
  for (const auto& [percent, attenuation] : cases) EXPECT_EQ(VolumeToAttenuation(percent), attenuation) << percent;
}

}  // namespace
