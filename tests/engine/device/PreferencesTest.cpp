// What the app remembers from start to start, whatever happens to the files.
#include <gmock/gmock.h>

#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Recording.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"

using namespace Engine;
namespace fs = std::filesystem;

namespace {
class PreferencesTest : public testing::Test {
 protected:
  PreferencesTest() { Files::SetDataFolder(folder.Path); }
  ~PreferencesTest() override { Loop::End(); }

  const TestFolder folder;
};
}  // namespace

TEST_F(PreferencesTest, LastFromStartToStart) {
  const std::string text = "\xff no \"text\"\n\0 at all";
  const float numbers[] = {0.1f, -1.5e-42f, 3.4028235e38f, 1.0f, 16777217.0f};
  Preferences.SetInt("int", -2147483647 - 1);
  Preferences.SetText("text", text);
  for (int i = 0; i < 5; ++i) Preferences.SetFloat(std::to_string(i), numbers[i]);
  Preferences.SetFloat("none", std::numeric_limits<float>::infinity());
  Preferences.SetInt("gone", 1);
  Preferences.Delete("gone");
  Secrets.SetText("text", "secret");
  Loop::End();

  EXPECT_EQ(Preferences.GetInt("int"), -2147483647 - 1);
  EXPECT_EQ(Preferences.GetText("text"), text);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(Preferences.GetFloat(std::to_string(i)), numbers[i]);
  EXPECT_FALSE(Preferences.Has("gone") || Preferences.Has("none"));
  EXPECT_EQ(Preferences.GetInt("text", 7), 7);
  EXPECT_EQ(Preferences.GetText("gone", "default"), "default");
  EXPECT_EQ(Secrets.GetText("text"), "secret");
  EXPECT_EQ(fs::status(folder.Path / "secrets.json").permissions(),
            fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(PreferencesTest, StoredOnceForEachFrameThatChangedThem) {
  const auto keeper = std::make_shared<RecordingKeeper>();
  Preferences.Use(keeper);
  for (int i = 0; i < 5; ++i) {
    Preferences.SetInt("a", i);
    Preferences.Save();
  }
  EXPECT_EQ(keeper->Stored, 0);
  Loop::Step();
  EXPECT_EQ(keeper->Stored, 1);
  EXPECT_EQ(std::get<int>(keeper->Values.at("a")), 4);
  Preferences.SetInt("a", 4);
  Preferences.Delete("b");
  Preferences.Save();
  Loop::Step();
  EXPECT_EQ(keeper->Stored, 1);
}

TEST_F(PreferencesTest, AWriteThatFailedIsRepeatedAfterAWhileAndAtTheEnd) {
  const fs::path obstacle = folder.Path / "secrets.json.new";
  for (const std::string token : {"waited", "ended"}) {
    fs::create_directories(obstacle / "full");
    Secrets.SetText("token", token);
    Loop::Step();
    fs::remove_all(obstacle);
    token == "waited" ? Loop::Step(2) : Loop::End();
    EXPECT_THAT(Files::Read("secrets.json").value_or(""), testing::HasSubstr(token));
  }
}

// What a killed app leaves is what the last frame left, and after a power cut the file itself may be spoilt.
TEST_F(PreferencesTest, OutliveKillsAndDamage) {
  const fs::path file = folder.Path / "preferences.json", copy = folder.Path / "preferences.last.json",
                 saved = folder.Path / "saved";
  Preferences.SetInt("a", 1);
  Loop::Step();
  fs::copy(file, saved);
  Loop::End();

  for (const char* damage : {"", "{\"a\": 1", "[1]", "\0\0\0"}) {
    fs::copy(saved, copy, fs::copy_options::overwrite_existing);
    Files::Write(file, damage);
    EXPECT_EQ(Preferences.GetInt("a"), 1) << damage;
    Loop::End();

    Files::Write(file, damage);
    Files::Write(copy, damage);
    EXPECT_FALSE(Preferences.Has("a")) << damage;
    Preferences.SetInt("a", 2);
    Loop::End();
    EXPECT_EQ(Preferences.GetInt("a"), 2) << damage;
    Loop::End();
  }
}
