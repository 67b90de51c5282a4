#include "foundation/Events.h"

#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

#include "foundation/Files.h"

namespace {

class Listener : public ParameterizedEventListener {
 public:
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager&) override {
    action(*parameters);
    return true;
  }
  std::function<void(ParameterList&)> action;
};

class EventsTest : public ::testing::Test {
 protected:
  std::shared_ptr<Listener> Listen(const std::string& name, u32 priority = 0xffffffff) {
    auto listener = std::make_shared<Listener>();
    listener->eventName = "onTurn";
    listener->priority = priority;
    listener->action = [this, name](ParameterList&) { calls += name; };
    events.Register(listener);
    return listener;
  }
  std::string Fire() {
    calls.clear();
    MakeParameterList(parameters);
    fired = FireQuestEvent(events, "OnTurn", parameters);
    return calls;
  }

  EventManager events;
  std::shared_ptr<ParameterList> parameters;
  std::string calls;
  bool fired = false;
};

TEST_F(EventsTest, GoToListenersByPriorityThenRegistration) {
  Listen("z");
  Listen("5", 5);
  const auto zero = Listen("0", 0);
  Listen("6", 5);
  EXPECT_EQ(Fire(), "056z");
  zero->disabled = true;
  EXPECT_EQ(Fire(), "56z");
}

TEST_F(EventsTest, AnUnregisteredListenerHearsNoMore) {
  const auto a = Listen("a"), b = Listen("b");
  events.Unregister(a);
  EXPECT_EQ(Fire(), "b");
  events.Register(a);
  EXPECT_EQ(Fire(), "ba");
  events.Unregister(b);
  events.Update();
  EXPECT_EQ(events.GetListeners("ONTURN").listeners.size(), 1u);
  EXPECT_TRUE(events.GetListeners("ONTURN").waiting.empty());
}

TEST_F(EventsTest, ListenersMayRegisterOthersAndChangeParameters) {
  Listen("a")->action = [this](ParameterList& list) {
    list.SetRaw("race", "4");
    Listen("new", 0);
  };
  Listen("b")->action = [this](ParameterList& list) { calls += *list.Find("race"); };
  EXPECT_EQ(Fire(), "4");
  EXPECT_EQ(Fire(), "new4");
}

TEST_F(EventsTest, AMistakeOfAScriptEndsOnlyItsEvent) {
  DeleteFileForced(GetUserDataFolder() + "/Logs/questLog.txt");
  Listen("a")->action = [](ParameterList&) { throw std::runtime_error("script"); };
  Listen("b");
  EXPECT_EQ(Fire(), "");
  EXPECT_FALSE(fired);
  std::string log;
  ASSERT_TRUE(ReadWholeFile(GetUserDataFolder() + "/Logs/questLog.txt", log));
  EXPECT_TRUE(log.ends_with(" script\n")) << log;
}

TEST_F(EventsTest, ThatFireEachOtherWithoutEndAreDropped) {
  int depth = 0;
  Listen("a")->action = [&](ParameterList&) {
    ++depth;
    FireQuestEvent(events, "OnTurn", parameters);
  };
  Fire();
  EXPECT_EQ(depth, 100);
  depth = 0;
  Fire();
  EXPECT_EQ(depth, 100);
}

}  // namespace
