#include "data/files/VideoPaths.h"

#include "data/DataFixture.h"

using VideoPaths = DataTest;
using quorvex_helpers::GetVideoPath;

TEST_F(VideoPaths, TakeTheSizeThatExists) {
  Write("anims/720p/small.ogv", "");
  Write("anims/1080p/large.ogv", "");
  Write("mods/m/anims/720p/small.ogv", "");
  Write("mods/m/anims/1080p/mine.ogv", "");
  EXPECT_EQ(GetVideoPath("small.ogv"), "anims\\720p\\small.ogv");
  EXPECT_EQ(GetVideoPath("anims\\1080p\\small.ogv"), "anims\\720p\\small.ogv");
  EXPECT_EQ(GetVideoPath("large.ogv"), "anims\\1080p\\large.ogv");
  EXPECT_EQ(GetVideoPath("large.ogv", true), "anims\\720p\\large.ogv");
  EXPECT_EQ(GetVideoPath("mine.ogv", false, "mods/m"), "anims\\1080p\\mine.ogv");
  EnableMods({"m"});
  EXPECT_EQ(GetVideoPath("small.ogv"), "mods/m/anims/720p/small.ogv");
  EXPECT_EQ(GetVideoPath("mine.ogv"), "mods/m/anims/1080p/mine.ogv");
}

TEST_F(VideoPaths, PreferTheFilmOfThePlayersLanguage) {
  Write("anims/720p/intro.ogv", "");
  EXPECT_EQ(quorvex_helpers::GetTranslatedVideoPath("intro.ogv"), "anims\\720p\\intro.ogv");
  Write("lang/en/anims/720p/intro.ogv", "");
  EXPECT_EQ(quorvex_helpers::GetTranslatedVideoPath("intro.ogv"), "lang\\en\\anims\\720p\\intro.ogv");
}
