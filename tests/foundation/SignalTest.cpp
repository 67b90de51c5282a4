#include "foundation/Signal.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "foundation/Screen.h"
#include "foundation/Signals.h"

namespace {

class SignalTest : public ::testing::Test {
 protected:
  // A slot that notes its name.
  std::function<void()> Note(const std::string& name) {
    return [this, name] { calls += name; };
  }
  std::string Emit() {
    calls.clear();
    signal.Emit();
    return calls;
  }

  Signal<void()> signal;
  std::string calls;
  int a = 0, b = 0, c = 0;  // owners
};

TEST_F(SignalTest, CallsSlotsInOrderAndOneShotsOnceAfterThem) {
  signal.ConnectOnce(Note("1"));
  signal.Connect(&a, Note("a"));
  signal.Connect(&b, Note("b"));
  signal.Connect(&a, Note("A"));
  signal.Connect(nullptr, Note("x"));
  signal.Connect(nullptr, Note("x"));
  EXPECT_EQ(Emit(), "Abxx1");
  signal.Disconnect(&c);
  signal.Disconnect(&a);
  signal.Disconnect(nullptr);
  EXPECT_EQ(Emit(), "bxx");
  signal.DisconnectAll();
  EXPECT_EQ(Emit(), "");
}

TEST_F(SignalTest, ChangesDuringAnEmission) {
  signal.Connect(&a, [this] {
    calls += "a";
    signal.Disconnect(&b);
    signal.Connect(&c, Note("c"));
    signal.ConnectOnce(Note("1"));
  });
  signal.Connect(&b, Note("b"));
  EXPECT_EQ(Emit(), "a") << "b is gone at once, c joins later";
  signal.Connect(&a, Note("a"));
  EXPECT_EQ(Emit(), "ac1");
}

TEST_F(SignalTest, EmitsWithinItself) {
  int depth = 0;
  signal.Connect(&a, [&] {
    calls += "a";
    if (++depth < 3) signal.Emit();
    signal.Connect(&c, Note("c"));
  });
  signal.ConnectOnce(Note("1"));
  EXPECT_EQ(Emit(), "aaa1") << "what joins waits for the outermost emission";
  EXPECT_EQ(Emit(), "ac");
}

TEST_F(SignalTest, SurvivesAnException) {
  signal.Connect(&a, [this] {
    signal.Connect(&b, Note("b"));
    throw std::runtime_error("slot");
  });
  EXPECT_THROW(signal.Emit(), std::runtime_error);
  signal.Disconnect(&a);
  EXPECT_EQ(Emit(), "b");
}

TEST_F(SignalTest, MayBeDestroyedByASlot) {
  auto control = std::make_unique<Signal<void()>>();
  control->Connect(&a, [&] {
    control.reset();
    calls += "a";
  });
  control->Connect(&b, Note("b"));
  control->Emit();
  EXPECT_EQ(calls, "ab");
}

TEST_F(SignalTest, ACopyHasSlotsOfItsOwn) {
  signal.Connect(&a, Note("a"));
  Signal<void()> copy;
  signal.Connect(&b, [&] { copy = signal; });
  signal.Emit();
  signal.DisconnectAll();
  calls.clear();
  copy.Disconnect(&b);
  copy.Emit();
  EXPECT_EQ(calls, "a");
}

TEST(SignalQuery, AsksOnlyTheFirstSlot) {
  Signal<int(int)> query;
  EXPECT_TRUE(query.CallFirstSlot(3).empty);
  EXPECT_EQ(query.CallFirstSlot(3).value, 0);
  int a = 0, b = 0;
  query.Connect(&a, [](int x) { return x * 2; });
  query.Connect(&b, [](int) { return -1; });
  const auto answer = query.CallFirstSlot(3);
  EXPECT_FALSE(answer.empty);
  EXPECT_EQ(answer.value, 6);
  query.Connect(&a, {});
  EXPECT_EQ(query.CallFirstSlot(3).value, -1);
}

TEST(SignalQuery, KeepsASlotThatDisconnectsItselfWhileItAnswers) {
  Signal<int()> query;
  auto held = std::make_shared<int>(7);
  const std::weak_ptr<int> watched = held;
  query.Connect(&watched, [&query, &watched, held = std::move(held)] {
    const std::weak_ptr<int>& outside = watched;
    query.Disconnect(&outside);
    return outside.expired() ? 0 : 7;
  });
  EXPECT_EQ(query.CallFirstSlot().value, 7);
  EXPECT_TRUE(query.CallFirstSlot().empty);
}

TEST(SetScreen, RemembersWhereThePlayerCameFrom) {
  std::string heard;
  InitAppSignals().screenChanged.Connect(&heard, [&heard](Screen now, Screen before) {
    heard += std::to_string(ToNumber(before)) + ">" + std::to_string(ToNumber(now)) + " ";
  });
  currentScreenId = Screen::MainMenu;
  EXPECT_TRUE(SetScreen(Screen::GalaxyMap));
  EXPECT_FALSE(SetScreen(Screen::GalaxyMap));
  EXPECT_TRUE(SetScreen(Screen::BetweenPresentations));
  EXPECT_TRUE(SetScreen(Screen::Planet));
  EXPECT_EQ(previousScreenId, Screen::GalaxyMap) << "what lies between is never remembered";
  EXPECT_TRUE(SetScreen(Screen::Sector, Screen::Diplomacy));
  EXPECT_EQ(heard, "1>18 18>14 18>22 30>5 ");
  InitAppSignals().screenChanged.Disconnect(&heard);
}

TEST(GameLoadingScope, TellsWhenTheOutermostSetUpIsDone) {
  std::string heard;
  auto& signal = InitViewSignals().gameReady;
  signal.Connect(&heard, [&heard](bool ready) { heard += ready ? '+' : '-'; });
  try {
    const GameLoadingScope outer;
    const GameLoadingScope inner;
    throw std::runtime_error("set-up");
  } catch (const std::runtime_error&) {
  }
  EXPECT_EQ(heard, "--+");
  signal.Disconnect(&heard);
}

}  // namespace
