// An impatient user: taps whatever can be tapped, drags, types, presses back and opens screens while others
// still load, and the servers answer badly. Afterwards the way home is open, and nobody got or lost a thing
// that isn't in the books.
//
// A longer walk, and the road of one that failed:
//   CORVID_WALK="SEED STEPS" build/checked/corvid-tests --gtest_filter='ImpatientUserTest.*'
#include <random>

#include "app/core/config/SceneNames.h"
#include "app/core/startup/StartupManager.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/InputBlock.h"
#include "engine/device/Phone.h"
#include "sandbox/Server.h"
#include "tests/app/AppTest.h"
#include "tests/app/Fortune.h"

namespace Corvid {
namespace {
constexpr const char* ODD_TEXTS[] = {
    "", " ", "a\n", "{0} %s <b>", "'; --", "\xF0\x9F\x83\x8F\xE2\x80\x8F\n", "99999999999999"};
constexpr const char* LINKS[] = {"home",
                                 "sets:set-2",
                                 "store",
                                 "trade",
                                 "missions",
                                 "threads",
                                 "product:product-1",
                                 "article:gone",
                                 "campaigns:campaign-1",
                                 "timeline",
                                 "fusion",
                                 "prizewheel",
                                 "contests",
                                 "nowhere"};
constexpr const char* FAULTS[] = {"status 500", "code 10005", "late 1",     "never",
                                  "cut off",    "no json",    "answer lost"};

class ImpatientUserTest : public AppTest {
 protected:
  void Enter() {
    Restart();
    StartSignedIn();
  }

  size_t Below(size_t count) { return size_t(chance() % count); }
  Vector2 AnyPlace() { return {double(Below(540)), double(Below(1170))}; }

  void TapSomething() {
    std::vector<Sighting> seen = LookAtScreen();
    if (Below(10) > 0)
      std::erase_if(seen, [](const Sighting& each) { return each.What.ends_with("(covered)"); });
    if (seen.empty()) return Tap(AnyPlace());
    const Sighting& aim = seen[Below(seen.size())];
    Note("tap " + aim.What);
    Tap(aim.Pixel);
  }
  void OpenSomething() {
    const std::vector<std::string> names = ScreenCatalogue::GetNames();
    const std::string& name = names[Below(names.size())];
    Note("open " + name);
    Navigator::Open(*ScreenCatalogue::Find(name), {.clearStack = Below(10) == 0});
  }
  void FollowSomething() {
    const char* link = LINKS[Below(std::size(LINKS))];
    Note(std::string("follow ") + link);
    NavigationManager::Instance()->SetDeepLink(link, DeepLinkSource(Below(2)));
  }
  void SpoilSomething() {
    const std::string kind =
        Below(2) ? fmt::format("mangled {}", Below(100'000)) : FAULTS[Below(std::size(FAULTS))];
    Note("fault " + kind);
    Fault("*", kind, int(1 + Below(3)));
  }
  void DragSomewhere() {
    const Vector2 from = AnyPlace(), to = AnyPlace();
    Note(fmt::format("drag {},{} to {},{}", from.X, from.Y, to.X, to.Y));
    Pointer::Drag(from, to, 0.1 * double(Below(5)));
    Pass(0.1 * double(Below(6)));
  }

  void DoSomething() {
    const size_t deed = Below(100);
    if (deed < 50) return TapSomething();
    if (deed < 58) return DragSomewhere();
    if (deed < 64) return Type(ODD_TEXTS[Below(std::size(ODD_TEXTS))]);
    if (deed < 76) return Note("back"), PressBack();
    if (deed < 81) return OpenSomething();
    if (deed < 84) return FollowSomething();
    if (deed < 90) return SpoilSomething();
    Pass(0.1 * double(1 + Below(20)));
  }

  // By the back key alone.
  static bool GetHome() {
    for (int presses = 0; presses < 40; ++presses) {
      if (IsHome()) return true;
      PressBack();
      Settle();
    }
    return false;
  }
  static bool IsAt(std::string_view scene) {
    return NavigationManager::Instance()->GetMostRecentlyViewedSceneName() ==
           SceneNames::GetAppSceneName(scene);
  }
  static bool IsHome() { return IsAt("HomeMenu") && AimAt("@Collection/Touch", Settle).Pixel; }

  static void Note(const std::string& deed) {
    static const bool isWanted = std::getenv("CORVID_WALK");
    if (isWanted) fmt::print("{}\n", deed), std::fflush(stdout);
  }

  static inline const Sandbox::Session WHO{"profile-1", "tide"};
  std::mt19937 chance;
};

TEST_F(ImpatientUserTest, GetsHomeAfterAnyWalkAndTheBooksAddUp) {
  unsigned seed = 6;
  int steps = 400;
  if (const char* wanted = std::getenv("CORVID_WALK")) std::istringstream(wanted) >> seed >> steps;
  chance.seed(seed);
  AllowErrors();
  Enter();
  const Fortune unaccounted = GetUnaccounted(GetSandbox(), WHO);

  for (int step = 0; step < steps; ++step) {
    DoSomething();
    if (Phone::IsQuitting() || (step % 100 == 99 && !StartupManager::IsFinished())) Enter();
  }

  ClearFaults();
  Settle();
  if (!StartupManager::IsFinished()) Enter();
  ASSERT_TRUE(GetHome()) << DescribeScreen();
  EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  EXPECT_FALSE(InputBlock::IsBlocking());
  Tap("@Collection/Touch");
  EXPECT_TRUE(Reach([] { return IsAt("UserCollection"); })) << DescribeScreen();
  EXPECT_EQ(GetUnaccounted(GetSandbox(), WHO), unaccounted);
}
}  // namespace
}  // namespace Corvid
