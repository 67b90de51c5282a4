#include "gui/OnScreen.h"

#include "engine/RenderBatch.h"
#include "gui/GuiFixture.h"

class OnScreenTest : public GuiTest {
 protected:
  static void Draw(GuiControl& root) {
    RenderBatch batch(backBufferWidth, backBufferHeight, nullptr);
    root.Render(nullptr, 0, batch, 0);
  }
};

TEST_F(OnScreenTest, AWindowIsDrawnOnTheScreenOrAllOverIt) {
  const struct {
    Vector2 place, size, wanted;
  } cases[] = {{{30, 40}, {200, 100}, {30, 40}},
               {{-50, -60}, {200, 100}, {0, 0}},
               {{1800, 1000}, {200, 100}, {824, 668}},
               {{-100, 700}, {1200, 100}, {0, 668}},
               {{-170, 0}, {1365, 768}, {-170, 0}}};
  for (const auto& [place, size, wanted] : cases) {
    const auto alone = MakeRoot(size.x, size.y);
    alone->SetPosition(place);
    Draw(*alone);
    EXPECT_EQ(alone->GetAbsolutePosition(), wanted);

    const auto host = MakeRoot(), page = Add<Window>(*host, 0, 0, 1024, 768);
    const auto panel = Add<Window>(*page, place.x - (1024 - size.x), place.y, size.x, size.y);
    panel->SetHAnchor(Anchor::Right);
    Draw(*host);
    EXPECT_EQ(panel->GetAbsolutePosition(), wanted);
  }
}

TEST_F(OnScreenTest, AHeaderAboveItsWindowStaysWithinReach) {
  const auto window = LayoutManager::Instance().CreateLayout(nullptr, "Sample", true);
  Draw(*window);
  EXPECT_EQ(window->GetHeader()->GetAbsolutePosition().y, 0);
}

TEST_F(OnScreenTest, WhatSlidesInAndWhatLiesInAPanelStaysWhereItIs) {
  const auto panel = MakeRoot(300, 300), row = Add<Window>(*panel, 0, 2000, 300, 20);
  panel->SetPosition(0, -150);
  SetMayLeaveScreen(*panel, true);
  Draw(*panel);
  EXPECT_EQ(panel->GetPosition().y, -150);
  SetMayLeaveScreen(*panel, false);
  Draw(*panel);
  EXPECT_EQ(panel->GetPosition().y, 0);
  EXPECT_EQ(row->GetPosition().y, 2000);
}
