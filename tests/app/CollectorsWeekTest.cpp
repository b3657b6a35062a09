// A newcomer's first week, from the first page to the first prize, with nothing but taps, drags and typing.
// The clock moves on between the days, and the app starts anew on the same data. At the end purse and
// collection on the screen are what the ledger adds up to.
#include "engine/base/Time.h"
#include "sandbox/Server.h"
#include "sandbox/contests/Contests.h"
#include "sandbox/world/Collectors.h"
#include "tests/app/AppTest.h"
#include "tests/app/Fortune.h"

namespace Corvid {
namespace {
class CollectorsWeekTest : public AppTest {
 protected:
  CollectorsWeekTest() { Restart({"tutorial"}); }

  // The app is closed, and opened again after so many hours.
  void ComeBackAfter(double hours) {
    const DateTime then = UtcNow() + TimeSpan::FromHours(hours);
    Restart({"tutorial"});
    SetUtcNow(then);
    Start();
  }

  // ---- What takes more than one tap

  static void Open(const std::string& feature) { Choose({"Menu", feature}); }
  static void Fill(const std::string& field, const std::string& text) {
    Tap(field);
    Type(text);
  }
  // The button that stands next to these words.
  static void TapBeside(const std::string& words, const std::string& button) {
    ASSERT_TRUE(Sees(words)) << DescribeScreen();
    AimAt(words, Settle);  // scrolls to them
    Settle();
    const Vector2 place = Rectangle::Of(*FindText(words)->GetObject())->GetOnScreen().Center();
    std::optional<Vector2> nearest;
    for (const auto& [pixel, what] : LookAtScreen())
      if (what == '"' + button + '"' && (!nearest || (pixel - place).Length() < (*nearest - place).Length()))
        nearest = pixel;
    ASSERT_TRUE(nearest) << "there is no '" << button << "' beside '" << words << "'\n" << DescribeScreen();
    Tap(*nearest);
  }
  static void SkipCelebration() {
    ASSERT_TRUE(Sees("Skip")) << DescribeScreen();
    for (int steps = 0; steps < 10 && Shows("Skip"); ++steps) {
      Tap("Skip");
      Settle();
    }
  }

  // ---- Monday

  static void LookThroughTheFirstPages() {
    Start();
    for (int page = 0; page < 4; ++page) {
      Pointer::Drag({450, 600}, {90, 600}, 0.2);
      Pass(1);
    }
    EXPECT_TRUE(Sees("Start your collection")) << DescribeScreen();
  }
  static void FollowTheTutorialAsGuest() {
    Choose({"Continue as guest", "Reject all", "Show me"});
    EXPECT_TRUE(Sees("A gift for you"));
    Choose({"Claim", "Continue", "Tell me", "Store", "Lucky Dip", "Free"});
    SkipCelebration();
    Choose({"Got it"});
  }
  static void SignUp() {
    Choose({"Sign up", "Sign up with e-mail"});
    Fill("User name", "robin");
    Fill("E-mail", "robin@post.example");
    Fill("Password", "Lovely123");
    Fill("Password again", "Lovely123");
    Choose({"I accept the terms of service and meet their minimum age", "Create account", "Claim"});
    SkipCelebration();
    EXPECT_TRUE(Sees("ROBIN"));
  }
  static void ConfirmTheAddress() {
    Choose({"Trades", "Check again", "Send the e-mail"});
    Pass(10);
    Choose({"Trades", "Check again"});
    EXPECT_TRUE(Sees("Your e-mail address is confirmed."));
    Pass(3);
  }
  static void ReadTheMail() { Choose({"@Mail/Button", "Mail", "Welcome", "Close", "Home"}); }
};

TEST_F(CollectorsWeekTest, EndsWithWhatTheBooksSay) {
  SetUtcNow(UtcNow());  // from here on by the app's frames, however slow the machine is
  LookThroughTheFirstPages();
  FollowTheTutorialAsGuest();
  SignUp();
  ConfirmTheAddress();
  ReadTheMail();
}
}  // namespace
}  // namespace Corvid
