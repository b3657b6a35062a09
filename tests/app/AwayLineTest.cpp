// The line goes away while a screen opens, for more than one call, and comes back: some seconds later the
// screen shows all that it shows on a good line, though the user did no more than press what was offered.
#include <gmock/gmock.h>
#include <regex>

#include "app/launch/ScreenCatalogue.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
class AwayLineTest : public StoreTest {
 protected:
  // Takes a screen's name, or a link.
  static void GoTo(const std::string& place) {
    const auto way = ScreenCatalogue::FindWay(place);
    way ? Open(way->Start) : Follow(place);
  }
  // What tells the time is left out, since that goes on.
  static std::set<std::string> Read() {
    static const std::regex TIME(R"(:| ago|\d (s|min|h|days?)\b)");
    std::set<std::string> texts;
    for (const Sighting& each : LookAtScreen())
      if (!std::regex_search(each.What, TIME)) texts.insert(each.What);
    return texts;
  }
  static void PressWhatIsOffered() {
    for (const char* offer : {"OK", "Try again", "OK", "Try again"})
      if (Shows(offer) && AimAt(offer, Settle).Pixel) Choose({offer});
  }
};

TEST_F(AwayLineTest, WhatIsMissingComesByItself) {
  static constexpr double LONGEST_PAUSE = 35;  // between two tries for what is owed
  AllowErrors();
  const char* const PLACES[] = {"HomeMenu",
                                "Store",
                                "UserCollection",
                                "Trade",
                                "UpcomingContests",
                                "ContestLineup",
                                "CollectibleDetail",
                                "Crafting",
                                "Missions",
                                "SetCollection",
                                "Trophies",
                                "CampaignHub",
                                "curated_collections:personal:profile-2"};
  std::map<std::string, std::set<std::string>> shown;
  StartSignedIn();
  for (const char* place : PLACES) {
    SetOnline(false);
    GoTo(place);
    Pass(5);
    SetOnline(true);
    PressWhatIsOffered();
    Pass(LONGEST_PAUSE);
    Settle();
    shown[place] = Read();
  }

  Restart();
  StartSignedIn();
  for (const char* place : PLACES) {
    GoTo(place);
    EXPECT_EQ(shown[place], Read()) << place;
  }
}
}  // namespace
}  // namespace Corvid
