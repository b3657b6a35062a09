// Content: every file that comes with the app is read as the app reads it, and each mistake is told.
#include <gtest/gtest.h>

#include "engine/device/Files.h"
#include "engine/scene/Content.h"
#include "engine/scene/TreeBuilder.h"
#include "tests/app/AppTest.h"

using namespace Engine;
namespace fs = std::filesystem;

namespace {
class AppContentTest : public Corvid::AppTest {};

// Only trees are built here. Records and animations are tried by the tests of whoever reads them.
bool IsTree(const fs::path& path) {
  const std::string folder = *path.begin();
  return path.extension() == ".json" && path.has_parent_path() && folder != "texts" && folder != "settings" &&
         std::ranges::count(path, "motion") == 0 && folder != "AssetManagement" && folder != "Guides";
}

// Builds a tree without waking it, since its hooks may need the running app.
bool Build(fs::path path) {
  path.replace_extension();
  if (*path.begin() != "scenes") return bool(Content::Template(path));
  SceneObject* const scene = Content::BuildScene(path.lexically_relative("scenes"));
  if (scene) TreeBuilder::Discard(*scene);
  return scene;
}
}  // namespace

TEST_F(AppContentTest, EveryFileIsSound) {
  std::vector<std::string> mistakes;
  Content::Report = [&](const std::string& mistake) { mistakes.push_back(mistake); };
  for (const auto& entry : fs::recursive_directory_iterator(Files::GetContentFolder())) {
    const fs::path path = entry.path().lexically_relative(Files::GetContentFolder());
    if (!entry.is_regular_file() || !IsTree(path)) continue;
    EXPECT_TRUE(Build(path)) << path;
  }
  Content::Report = nullptr;
  EXPECT_TRUE(mistakes.empty()) << testing::PrintToString(mistakes);
}
