// AuthoredTest: writes the content that it reads, and notes what is said about mistakes in it.
#pragma once
#include <gmock/gmock.h>

#include "engine/device/Files.h"
#include "engine/scene/Content.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

namespace Engine {
class AuthoredTest : public testing::Test {
 protected:
  AuthoredTest() {
    Files::SetContentFolder(folder.Path);
    Content::Report = [this](const std::string& mistake) { mistakes.push_back(mistake); };
  }
  void TearDown() override {
    Loop::End();
    Content::Report = nullptr;
    Files::SetContentFolder("content");
  }
  // A file of content by its path without the ending: "kit/Button".
  void Write(const std::string& path, std::string_view text) const { folder.Write(path + ".json", text); }

  std::vector<std::string> mistakes;

 private:
  const TestFolder folder;
};
}  // namespace Engine
