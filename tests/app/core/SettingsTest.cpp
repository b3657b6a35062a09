// Settings: their text, their types, remote values, and what the edition and the log make of them.
#include <gmock/gmock.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/IniFile.h"
#include "app/core/config/IniSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "engine/device/Files.h"
#include "tests/app/AppTest.h"

using namespace Corvid;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Checks how settings are read, from single lines of INI text up to the addresses, scene names and
// log filters derived from them. The IniFile tests work on files of their own, while the fixture's
// tests go through ConfigManager and the classes above it, with the app's own settings. Values set
// by a test or sent remotely lie over those settings. Qualifiers choose the edition, so tests
// about another edition restart the app with its name.
class SettingsTest : public AppTest {};
constexpr ConfigSection UI = ConfigSection::UI;
}  // namespace

TEST(IniFileTest, ReadsSectionsQualifiersAndIncludes) {
  const TestFolder folder;
  folder.Write("more/Inner.ini", "loose = inner\r\n[Mixed]\r\nTwice = included\r\n");
  folder.Write("Main.ini", R"(
    ; comment = no
    #hash = yes
    [ Mixed ] ignored
    Twice = first
    Quoted = "a ; b = c"
    Half = "open
    no setting
    #include.a = more/Inner.ini
    #include.c = Missing.ini
    One.a = 1
    Both.a.b = 2
    Neither.a.c = 3
    Empty. = 4)");
  // With a and b set, One.a and Both.a.b count and lose their suffix, while Neither.a.c falls out
  // because c is not set. The include marked c is skipped as well, or its missing file would throw
  // here.
  IniFile ini(folder.Path / "Main.ini", {"a", "b"});
  // The included file begins outside any section, so its first key lands in the empty one, and
  // afterwards the outer file goes on in its own section. A value set again keeps its first place
  // in the order: twice stays ahead of quoted although its value came later. Half keeps its quote
  // because it has no partner.
  EXPECT_EQ(ini.ToString(),
            "[]#hash=yes\n[mixed]twice=included\n[mixed]quoted=a ; b = c\n[mixed]half=\"open\n[]loose=inner\n"
            "[mixed]one=1\n[mixed]both=2\n");
  EXPECT_EQ(ini.GetValue("MIXED", "tWiCe"), "included");
  EXPECT_THAT(ini.GetKeys("Mixed"), ElementsAre("twice", "quoted", "half", "one", "both"));
  // The qualified keys disappear at once from the same object, without its being built anew.
  ini.SetQualifiers({});
  EXPECT_THAT(ini.GetKeys("Mixed"), ElementsAre("twice", "quoted", "half"));
  ini.Reset();
  EXPECT_EQ(ini.ToString(), "");

  // Setting c makes the include of Missing.ini count, and an included file that is missing is an
  // error, unlike a missing main file, which gives no settings at all.
  EXPECT_THROW(IniFile(folder.Path / "Main.ini", {"c"}), std::runtime_error);
  // The file includes itself under another spelling of its path, which must end in an exception
  // and not in endless reading.
  folder.Write("Ring.ini", "#include = more/../Ring.ini");
  EXPECT_THROW(IniFile(folder.Path / "Ring.ini"), std::runtime_error);
  EXPECT_EQ(IniFile(folder.Path / "Missing.ini").ToString(), "");
}

TEST(IniFileTest, NumbersAreCutToTheirBoundsAndMostWordsAreTrue) {
  const std::tuple<const char*, int, bool> CASES[] = {{"3.9", 3, true}, {"-3.9", 0, true},
                                                      {"15", 10, true}, {"Fine", 77, false},
                                                      {"0", 0, false},  {"", 77, true}};
  for (const auto& [text, number, flag] : CASES) {
    IniFile ini;
    ini.SetValue("s", "k", text);
    // The text -3.9 loses its fraction and is then raised to 0, and 15 is lowered to 10. The
    // default 77 is returned as it is, although it lies outside the bounds.
    EXPECT_EQ(ini.GetInteger("s", "k", 77, 0, 10), number) << text;
    // The default is the opposite of what is expected, so a mere fall back to it would fail the
    // check.
    EXPECT_EQ(ini.GetBoolean("s", "k", !flag), flag) << text;
  }
}

// Two changes of one line merge into two lines, of which the first no longer counts.
TEST_F(SettingsTest, NoFileOfTheAssetSetsAKeyTwice) {
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(Files::GetContentFolder() / "settings")) {
    if (file.path().extension() != ".ini") continue;
    std::set<std::string> keys;
    std::string section;
    for (const std::string& line : Split(Files::Read(file).value(), '\n')) {
      if (line.starts_with('[')) section = line;
      // Skips blank lines, comments, section headings and includes, none of which begins with a
      // letter.
      if (line.empty() || !std::isalpha(line[0])) continue;
      // The text before the equals sign is the key, qualifiers included, so the same name under
      // two different qualifiers is no duplicate.
      EXPECT_TRUE(keys.insert(section + Trim(Split(line, '=')[0])).second) << file << ": " << line;
    }
  }
}

TEST_F(SettingsTest, AMistypedQualifierStartsNoOtherEdition) {
  EXPECT_THROW(IniSettings::LoadData({"sumit"}), std::invalid_argument);
  EXPECT_TRUE(IniSettings::LoadData({"summit"}));
}

TEST_F(SettingsTest, WhatCannotBeReadGivesTheDefaultAndIsToldOnce) {
  AllowErrors();
  for (const auto& [key, value] : {std::pair("One", "1"),
                                   {"State", "off"},
                                   {"List", "[[1, +2 ,3]]"},
                                   {"Bare", "1, 2"},
                                   {"Mixed", "[1, x]"},
                                   {"Tint", "[256, 51, 255]"}})
    SetSetting(UI, key, value);
  EXPECT_EQ(ConfigManager::Get(UI, "one", 0), 1);
  EXPECT_EQ(ConfigManager::Get(UI, "One", FeatureState::On), FeatureState::Off);
  // Names of enum values must match in case, so off gives nothing, while the number 1 was accepted
  // as Off on the line before.
  EXPECT_EQ(ConfigManager::TryGet<FeatureState>(UI, "State"), std::nullopt);
  // The text 1 is no boolean here. Asking twice shows that the warning is logged only the first
  // time.
  for (int i = 0; i < 2; ++i) EXPECT_FALSE(ConfigManager::Get(UI, "One", false));
  EXPECT_EQ(CountLogged("IniSettings: 'UI/One'"), 1);

  EXPECT_THAT(ConfigManager::GetArray<int>(UI, "List"), ElementsAre(1, 2, 3));
  EXPECT_THAT(ConfigManager::GetArray<int>(UI, "Bare", {9}), ElementsAre(9));
  // One bad element discards the whole list: the result is the default 9 and not a list with the 1
  // that could be read.
  EXPECT_THAT(ConfigManager::GetArray<int>(UI, "Mixed", {9}), ElementsAre(9));
  EXPECT_EQ(CountLogged("Cannot convert value 'x' to type: int"), 1);
  // The parts are taken as bytes: 256 wraps round to 0, 51 of 255 is 0.2 and 255 is 1. With three
  // parts given, alpha is 1.
  EXPECT_EQ(ConfigManager::TryGetColor(UI, "Tint"), (Color{0, 0.2f, 1, 1}));
  EXPECT_EQ(ConfigManager::TryGetColor(UI, "One"), std::nullopt);
}

TEST_F(SettingsTest, RemoteValuesComeFirstButNeverNameAServer) {
  data.Write("remote.json", R"({
    "UI": { "ServerTimeout": 40, "DefaultServerRetryAttempts": "many", "Words": ["a, b", "c"] },
    "Config": { "LogTags": null }, "FeatureStates": { "Store": "Off" },
    "API": { "ServicesHostSuffix": ".elsewhere.example/", "RootDomain": "elsewhere.example" } })");
  AllowErrors("Cannot convert value 'many'");
  // Remote values only arrive with the start, so until then the local 15 holds.
  EXPECT_EQ(ConfigManager::Get(UI, "ServerTimeout", 0), 15);
  Start();
  EXPECT_EQ(ConfigManager::Get(UI, "ServerTimeout", 0), 40);
  // A remote value that can't be converted gives way to the local 3, not to the caller's default
  // 0.
  EXPECT_EQ(ConfigManager::Get(UI, "DefaultServerRetryAttempts", 0), 3);
  EXPECT_THAT(ConfigManager::GetArray<std::string>(UI, "Words"), ElementsAre("a, b", "c"));
  // A remote null makes the list empty, which is different from a missing key: the default x is
  // not used.
  EXPECT_THAT(ConfigManager::GetArray<std::string>(ConfigSection::Config, "LogTags", {"x"}), ElementsAre());
  EXPECT_EQ(FeatureStateSettings::GetFeatureState("Store", FeatureState::On), FeatureState::Off);
  // The remote API section names another host and domain, but both checks still get the local
  // ones.
  EXPECT_EQ(ConfigManager::Get(ConfigSection::API, "ServicesHostSuffix", ""), ".corvid-services.example/");
  EXPECT_EQ(GameConfig::GetRootDomain(), "corvid.example");
}

TEST_F(SettingsTest, AddressesFollowTheEditionAndScenesTheBundle) {
  AllowErrors("unsupported app=Orbit");
  EXPECT_EQ(GameConfig::URLWithEndPoint("fan/x", true), "https://tidedev.corvid.example/tide2026/fan/x");
  EXPECT_EQ(GameConfig::URLWithEndPoint("fan/x", false), "https://apigateway-dev.corvid.example/fan/x");
  EXPECT_FALSE(GameConfig::SetApp(GameConfig::AppName::Orbit));
  EXPECT_TRUE(GameConfig::SetApp(GameConfig::AppName::Summit));
  EXPECT_EQ(URLs::GetLargePackImage("Big One"),
            "https://summit.corvid.example/images/packs/Big%20One-s-iphone@2x.png");
  // The slash is escaped as well, so the name stays a single segment of the path and its dots
  // can't climb out of the folder.
  EXPECT_EQ(URLs::GetNewsImage("../a?b"), "https://summit.corvid.example/images/news/..%2Fa%3Fb");
  EXPECT_EQ(URLs::GetPlayerVideoPath("0"), "");
  // The edition is Summit by now, yet the scene keeps the prefix of the bundle that the app was
  // started with.
  EXPECT_EQ(SceneNames::News.Get(), "Tide-Articles");
  EXPECT_EQ(SceneNames::WebView.Get(), "WebView");
}

TEST_F(SettingsTest, ABuildHoldsTheScenesOfItsEditionsFeatures) {
  using testing::Contains;
  using testing::IsSupersetOf;
  EXPECT_THAT(SceneNames::GetAllSceneNames({{"DEBUG_MENU_GUI", true}}),
              IsSupersetOf({"HUD", "Debug Menu", "Tide-ContestDetails", "Tide-CollectorTimelinePosts"}));
  Restart({"summit", "launcher"});
  // The debug menu is asked for here too, but the release flag keeps it out.
  const auto scenes =
      SceneNames::GetAllSceneNames({{"DEBUG_MENU_GUI", true}, {"CORVID_CONFIG_RELEASE", true}});
  EXPECT_THAT(scenes, IsSupersetOf({"HUD", "Summit-BundleLauncher", "Summit-CuratedCollections"}));
  EXPECT_THAT(scenes, testing::Not(Contains(testing::AnyOf("Debug Menu", "Summit-ContestDetails"))));
}

TEST_F(SettingsTest, TheLogFiltersByLevelAndTag) {
  SetSetting(ConfigSection::Config, "LogTags", "[endpoint]");
  // Takes the tag filter from the setting, which therefore has to be set before.
  AppLog::Init();
  AppLog::LogWarning("other tag");
  AppLog::Log("too low", "endpoint");
  AppLog::LogWarning("", "endpoint");
  // Of the three lines only the last gets through: the first has the wrong tag and the second too
  // low a level. Its empty message is written as Unknown.
  EXPECT_EQ(CountLogged(""), 1);
  EXPECT_EQ(CountLogged(" [Corvid] [endpoint] Unknown"), 1);

  AppLog::AddTag("all");
  AppLog::SetLevel({});
  AppLog::Log("filed", AppLogTag::all, true);
  // The line in the file begins with a time down to the millisecond and doesn't show the tag all.
  EXPECT_THAT(*Files::Read("Tide.log"), testing::MatchesRegex("..:..:..\\.... \\[Corvid\\] filed\n"));
  EXPECT_EQ(CountLogged(""), 1);
}

TEST_F(SettingsTest, AnExceptionThatEndsTheAppLeavesATrace) {
  // The exception of at() can't leave a noexcept function, so it ends the process through
  // std::terminate.
  const auto crash = []() noexcept { std::vector<int>().at(0) = 1; };
  // A death test runs the crash in a child process, so the trace has to reach a file for the check
  // below to find it.
  EXPECT_DEATH(crash(), "");
  EXPECT_THAT(Files::Read("corvidCrash.log").value_or(""), HasSubstr("range_check"));
}
