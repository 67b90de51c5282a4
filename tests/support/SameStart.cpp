// Every test begins at the same time, in the same country and with the same dice, on every machine and whichever tests
// have run before it.
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

#include "foundation/Guid.h"
#include "foundation/Random.h"
#include "platform/Clock.h"

namespace {

class SameStart : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    setenv("TZ", "UTC", 1);
    setenv("LC_ALL", "C", 1);
  }
  void OnTestSuiteStart(const testing::TestSuite& suite) override { Reset(suite.name()); }
  void OnTestStart(const testing::TestInfo& test) override { Reset(std::string(test.test_suite_name()) + test.name()); }

  static void Reset(const std::string& name) {
    platform::StopClock();
    SeedGuids(name);
    SeedGameRand(1);
    gameTwister.seed(1);
    looksTwister.seed(1);
  }
};

[[maybe_unused]] const bool isListening = (testing::UnitTest::GetInstance()->listeners().Append(new SameStart), true);

}  // namespace
