// A test with a folder of its own, which goes with it.
#pragma once

#include <gtest/gtest.h>
#include <stdlib.h>

#include <filesystem>
#include <string>

class FolderTest : public testing::Test {
 protected:
  FolderTest() {
    char name[] = "/tmp/quorvex-test-XXXXXX";
    folder = mkdtemp(name);
  }
  ~FolderTest() override { std::filesystem::remove_all(folder); }

  std::string folder;
};
