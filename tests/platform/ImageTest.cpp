#include "platform/Image.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "platform/Device.h"
#include "platform/FolderFixture.h"
#include "platform/Font.h"
#include "platform/Paths.h"
#include "platform/SpriteList.h"

using namespace platform;
namespace fs = std::filesystem;

namespace {

class ImageTest : public FolderTest {};

std::string Bytes(std::initializer_list<int> values) {
  return {values.begin(), values.end()};
}

// The head of a DDS file; the form is "DXT1" and the like, or empty for 32 bits as blue, green, red, alpha.
std::string DdsHead(std::uint32_t width, std::uint32_t height, const std::string& form) {
  std::uint32_t words[32] = {0x20534444, 124, 0, height, width};
  words[19] = 32;
  words[20] = form.empty() ? 0x41 : 4;
  std::copy(form.begin(), form.end(), reinterpret_cast<char*>(&words[21]));
  const std::uint32_t masks[] = {32, 0xFF0000, 0xFF00, 0xFF, 0xFF000000};
  std::copy(std::begin(masks), std::end(masks), &words[22]);
  return {reinterpret_cast<const char*>(words), sizeof words};
}

}  // namespace

TEST_F(ImageTest, ReadsEachForm) {
  const std::vector<std::uint8_t> expected{255, 0, 0, 255, 0, 0, 255, 128};  // red, half clear blue
  const Image picture{2, 1, expected};
  ASSERT_TRUE(WriteImage(folder + "/a.PNG", picture));
  // 32 bits, run-length coded, rows from the top down.
  ASSERT_TRUE(ReplaceFile(folder + "/b.tga", Bytes({0, 0, 10, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 1, 0, 32, 0x28}) +
                                                 Bytes({1, 0, 0, 255, 255, 255, 0, 0, 128})));
  ASSERT_TRUE(ReplaceFile(folder + "/c.dds", DdsHead(2, 1, "") + Bytes({0, 0, 255, 255, 255, 0, 0, 128})));
  for (const char* name : {"/a.png", "/b.tga", "/c.dds"}) {
    const Image image = ReadImage(folder + name);
    EXPECT_EQ(image.pixels, expected) << name;
    int width = 0, height = 0;
    EXPECT_TRUE(ReadImageSize(folder + name, width, height));
    EXPECT_EQ(width * 10 + height, 21) << name;
  }
  ASSERT_TRUE(WriteImage(folder + "/d.bmp", {1, 1, {1, 2, 3, 255}}));
  EXPECT_EQ(ReadImage(folder + "/d.bmp").pixels, (std::vector<std::uint8_t>{1, 2, 3, 255}));
}

TEST_F(ImageTest, ReadsCompressedDds) {
  // Red and blue, then their mixtures; each texel of the first row takes another one.
  const std::string colours = Bytes({0, 0xF8, 0x1F, 0, 0xE4, 0, 0, 0});
  const std::string alpha = Bytes({0xF0, 0x08, 0, 0, 0, 0, 0, 0});
  const Image plain = ReadImageFromMemory(DdsHead(4, 4, "DXT1") + colours);
  ASSERT_EQ(plain.pixels.size(), 64u);
  EXPECT_EQ(std::vector(plain.pixels.begin(), plain.pixels.begin() + 16),
            (std::vector<std::uint8_t>{255, 0, 0, 255, 0, 0, 255, 255, 170, 0, 85, 255, 85, 0, 170, 255}));
  const Image clear = ReadImageFromMemory(DdsHead(3, 2, "DXT3") + alpha + colours);
  ASSERT_EQ(clear.pixels.size(), 24u);
  EXPECT_EQ(clear.pixels[3], 0);
  EXPECT_EQ(clear.pixels[7], 255);
  EXPECT_EQ(clear.pixels[11], 136);
}

TEST_F(ImageTest, RefusesDamagedFiles) {
  const std::string cases[] = {"",
                               "DDS ",
                               DdsHead(4000000, 4, ""),
                               DdsHead(8000, 8000, "") + "few",
                               DdsHead(4, 4, "DXT9"),
                               DdsHead(64, 64, "DXT5") + std::string(4000, 'x'),
                               "\x89PNG\r\n\x1a\n"};
  for (const std::string& bytes : cases) EXPECT_TRUE(ReadImageFromMemory(bytes).IsEmpty()) << bytes.size();
  EXPECT_TRUE(ReadImage(folder + "/none.png").IsEmpty());
  EXPECT_FALSE(WriteImage(folder + "/x.png", {}));
}

TEST_F(ImageTest, KnowsSizesWithoutADevice) {
  ASSERT_FALSE(HasDevice());
  ASSERT_TRUE(WriteImage(folder + "/a.png", {3, 2, std::vector<std::uint8_t>(24)}));
  const auto texture = Texture::Load(folder + "/A.png");
  ASSERT_TRUE(texture);
  EXPECT_EQ(texture->GetWidth(), 3);
  EXPECT_EQ(texture->GetHeight(), 2);
  EXPECT_FALSE(Texture::Load(folder + "/b.png"));
  EXPECT_EQ(Font::Create({"Any", 12})->Measure("Größe"), 40);
  EXPECT_EQ(Font::Create({"Any", 10})->Measure(L"abc"), 20);

  SpriteList sprites;
  sprites.Add({.texture = texture.get()});
  sprites.AddText(*Font::Create({"Any", 12}), "text", 0, 0, {});
  sprites.Draw();
  const auto surface = RenderTarget::Create(5, 4);
  EXPECT_EQ(surface->GetTexture()->GetWidth(), 5);
  EXPECT_FALSE(surface->Begin());
}
