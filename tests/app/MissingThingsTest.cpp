// On a bad line a screen lacks this and that. It comes by itself when the line is back, while the user just
// looks on, or after they were elsewhere: then the screen reads as on a fresh visit.
#include "engine/ui/Screen.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
struct Loss {
  const char* Name;
  std::vector<const char*> Lost;  // whose answers get lost for a while
  std::vector<std::string> Way;   // a link, then taps
};
void PrintTo(const Loss& loss, std::ostream* to) {
  *to << loss.Name;
}

class MissingThingsTest : public StoreTest, public testing::WithParamInterface<Loss> {
 protected:
  // All that can be read at once. Times go on, so numbers don't count.
  static std::multiset<std::string> Read() {
    std::multiset<std::string> words;
    for (Sighting& seen : LookAtScreen()) {
      std::erase_if(seen.What, [](char letter) { return letter >= '0' && letter <= '9'; });
      if (seen.What.find(" ago") == seen.What.npos) words.insert(std::move(seen.What));
    }
    return words;
  }
  static void DismissErrors() {
    while (Shows("OK")) Choose({"OK"});
  }
  static void Go(const std::vector<std::string>& way) {
    Follow(way.front());
    DismissErrors();
    for (size_t tap = 1; tap < way.size(); ++tap) Choose({way[tap]});
    DismissErrors();
  }
  void Begin() {
    Screen::SetPixels({540, 2400});  // all of a screen is in view
    StartSignedIn();
    DismissErrors();
  }
};

TEST_P(MissingThingsTest, ComeByThemselves) {
  AllowErrors();
  Begin();
  Go(GetParam().Way);
  const auto whole = Read();

  for (const bool isElsewhere : {false, true}) {
    SCOPED_TRACE(isElsewhere ? "elsewhere meanwhile" : "looking on");
    Restart();
    AllowErrors();
    for (const char* endpoint : GetParam().Lost) Fault(endpoint, "answer lost", Sandbox::Faults::ALWAYS);
    Begin();
    Go(GetParam().Way);
    EXPECT_NE(Read(), whole) << "nothing is missing";
    if (isElsewhere) Choose({"Store", "Home"});
    ClearFaults();
    Pass(40);
    if (isElsewhere) Go(GetParam().Way);
    EXPECT_EQ(Read(), whole);
  }
}

INSTANTIATE_TEST_SUITE_P(
    , MissingThingsTest,
    testing::Values(
        Loss{"Home",
             {"dispensary://mystery_box_instances/info", "minigames://*", "store://showcase_products",
              "collectibles://collectible_binder/recently_acquired", "articles://*", "campaigns://*",
              "collections://set_award_instance/*", "users://customization_instances/*"},
             {"home"}},
        Loss{"Badges", {"trade://*", "quests://*", "crafting://*", "arcade://*", "tbr://*"}, {"home"}},
        Loss{"Sets", {"collections://set_award_instance/*", "collections://sets/context"}, {"sets"}},
        Loss{"Awards", {"dispensary://trophy_definitions/*"}, {"awards"}},
        Loss{"AnothersShowcases",
             {"users://profiles/find_one_with_options"},
             {"curated_collections:personal:profile-2"}},
        Loss{"OwnPage", {"dispensary://trophy_instances/*", "collectibles://*/find"}, {"profile"}},
        Loss{"Recipes", {"collectibles://*/find"}, {"fusion"}},
        Loss{"Timeline", {"collectibles://*/find"}, {"timeline"}},
        Loss{"Article", {"collectibles://*/find"}, {"news", "The new season is here"}},
        Loss{"CampaignTier", {"store://products/*"}, {"campaigns", "Road to the final"}}),
    [](const auto& info) { return std::string(info.param.Name); });

}  // namespace
}  // namespace Corvid
