// A game object, with or without a window.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Colour.h"
#include "foundation/Files.h"
#include "foundation/Screen.h"
#include "platform/Device.h"
#include "platform/Image.h"
#include "platform/Texture.h"
#include "platform/Window.h"

constexpr Colour white = {1, 1, 1, 1};

class EngineTest : public testing::Test {
 protected:
  EngineTest() : game(false) { pAsh = &game; }
  ~EngineTest() override { pAsh = nullptr; }

  static std::shared_ptr<platform::Texture> MakeTexture(int width, int height, const platform::Colour& colour = {}) {
    platform::Image image{width, height, {}};
    for (int i = 0; i < width * height; ++i) {
      for (float part : {colour.red, colour.green, colour.blue, colour.alpha}) {
        image.pixels.push_back(std::uint8_t(part * 255));
      }
    }
    return platform::Texture::FromImage(image);
  }

  static std::string ReadFilesLog() {
    std::string log;
    ReadWholeFile(GetUserDataFolder() + "/Logs/files.txt", log);
    return log;
  }

  CAsh game;
};

// The real device, without a display.
class DrawingTest : public EngineTest {
 protected:
  static constexpr int width = 512, height = 384;

  static void SetUpTestSuite() {
    window = std::make_unique<platform::Window>(platform::WindowEvents{});
    ASSERT_EQ(window->Initialise(), 0u) << window->GetError();
    ASSERT_EQ(window->Create({.title = "Test", .width = width, .height = height, .samples = 0}), 0u)
        << window->GetError();
    ASSERT_EQ(window->CreateDevice(), 0u) << window->GetError();
    backBufferWidth = width;
    backBufferHeight = height;
  }
  static void TearDownTestSuite() {
    window.reset();
    backBufferWidth = 1024;
    backBufferHeight = 768;
  }

  void SetUp() override { platform::Clear({0, 0, 0, 1}); }

  // The brightest channel of a pixel.
  static int Brightness(const platform::Image& image, int x, int y) {
    const std::uint8_t* pixel = &image.pixels[size_t(y * image.width + x) * 4];
    return std::max({pixel[0], pixel[1], pixel[2]});
  }

  static inline std::unique_ptr<platform::Window> window;
};
