// When a free reward can be claimed again, by its period and its cap.
#include "app/core/text/TermLookup.h"
#include "app/rewards/free/TimedClaimable.h"
#include "app/rewards/free/box/ClaimItemView.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using TimedClaimableTest = AppTest;

// Checks when a timed reward comes back and how its entry on screen tells the wait. Claimed builds
// a reward from a period, a cap and an earlier claim, its date read by At; the table test then
// sets the clock and asks whether the reward is claimable and how long the next claim is away. The
// other two tests need no clock: one reads the title made from a reward's contents, the other
// works the count-downs and the button of the entry.
DateTime At(const char* text) {
  return ParseDate(text).value();
}

TimedClaimable Claimed(const char* period, const char* capPeriod, int cap, int claims, const char* last) {
  const TimedClaimableData data{.Id = "coins", .Period = period, .CapPeriod = capPeriod, .CapCount = cap};
  return TimedClaimable(data, TimedClaim({.PeriodClaimedCount = claims}, At(last)));
}

TEST_F(TimedClaimableTest, ComesBackWithItsPeriodUnlessItsCapIsReached) {
  // Claimed at 23:30, a daily reward is back since midnight, so at 06:00 its time left is -6
  // hours. Weeks turn on Sunday: from Saturday noon 12 hours are left. After the clock was put
  // back, the wait runs to the end of the claim's own period: from Feb 6, 06:00 to the midnight
  // that ends Feb 8 is 66 hours.
  const struct {
    const char* Period;
    const char* Last;
    const char* Now;
    bool IsBack;
    double HoursLeft;  // to the next period
    const char* CapPeriod = "none";
    // A reached cap holds the reward until the cap's period ends: 3 of 3 claims today leave 18
    // hours from 06:00 to midnight, while 3 claims made yesterday no longer count.
    int Cap = 0, Claims = 0;
  } cases[] = {
      {"hour", "2024-02-06T05:59:00Z", "2024-02-06T06:00:00Z", true, 0},
      {"day", "2024-02-05T23:30:00Z", "2024-02-06T06:00:00Z", true, -6},
      {"4xday", "2024-02-06T05:59:00Z", "2024-02-06T06:00:00Z", true, 6},
      {"4xday", "2024-02-06T06:00:00Z", "2024-02-06T11:30:00Z", false, 0.5},
      {"week", "2024-02-05T12:00:00Z", "2024-02-10T12:00:00Z", false, 12},
      {"week", "2024-01-30T12:00:00Z", "2024-02-01T12:00:00Z", true, 60},
      {"year", "2024-01-01T00:00:00Z", "2024-12-31T00:00:00Z", false, 24},
      {"day", "2024-02-08T05:00:00Z", "2024-02-06T06:00:00Z", false, 66},  // the clock was put back
      {"4xday", "2024-02-06T18:30:00Z", "2024-02-06T06:00:00Z", false, 18},
      {"hour", "2024-02-06T05:00:00Z", "2024-02-06T06:00:00Z", false, 18, "day", 3, 3},
      {"hour", "2024-02-05T05:00:00Z", "2024-02-06T06:00:00Z", true, 0, "day", 3, 3},
  };
  for (const auto& [period, last, now, isBack, hoursLeft, capPeriod, cap, claims] : cases) {
    SetUtcNow(At(now));
    const TimedClaimable claimable = Claimed(period, capPeriod, cap, claims, last);
    EXPECT_EQ(claimable.IsClaimable(), isBack) << period << ' ' << last;
    // A row that is back with 0 hours leaves the time unchecked.
    if (!isBack || hoursLeft != 0)
      EXPECT_DOUBLE_EQ(claimable.GetTimeUntilNextClaim().TotalHours(), hoursLeft) << period << ' ' << last;
  }

  AllowErrors("Invalid period");
  EXPECT_FALSE(Claimed("fortnight", "none", 0, 0, "2024-02-05T05:00:00Z").IsClaimable());
  // A quarter of a day will do as a period but not as a cap's period, so this is refused like the
  // unknown word above, and the two log one error each.
  EXPECT_FALSE(Claimed("day", "4xday", 0, 0, "2024-02-05T05:00:00Z").IsClaimable());
  EXPECT_EQ(CountLogged("Invalid period"), 2);
}

TEST_F(TimedClaimableTest, ItsTitleTellsAllOfItsParts) {
  // Packs are added up by number, 1 + 2 = 3, and avatars by their ids.
  RedeemableData reward{.Coins = 50, .Packs = {{"a", 1}, {"b", 2}}};
  reward.CustomizationUnlocks = {{{"avatar", {"x", "y"}}}};
  EXPECT_EQ(TimedClaimable({.Redeemable = reward}).GetSpotlightTitle(), "50 coins, 2 avatars, 3 packs");
}

TEST_F(TimedClaimableTest, ItsEntryCountsDownInPlaceOfTheButton) {
  const Ref<SceneObject> stage = SceneObject::Make("Stage");
  stage->Add<Canvas>();
  const auto entry = Clone(Content::Template("rewards/ClaimItem"), stage)->Get<ClaimItemView>();
  int claims = 0;
  entry->ClaimButtonClicked.Add(stage, [&] { ++claims; });
  entry->SetTitle("Daily coins");
  entry->SetButtonText("Get them");
  entry->ShowFreeCoinsIcon();
  entry->SetCountDownForMysteryBox(90);
  EXPECT_TRUE(Shows("Daily coins") && Shows("Ready in 1:30") && !Shows("Get them"));
  // Zero ends the wait and gives the button its place back, which the tap on it below relies on.
  entry->SetCountDownForMysteryBox(0);
  EXPECT_FALSE(Shows("Ready in 1:30"));
  entry->SetCountDown(30);
  EXPECT_TRUE(Shows("Ends in 0:30"));
  entry->HideExpirationTimer();
  EXPECT_FALSE(Shows("Ends in 0:30"));
  Tap("Get them");
  EXPECT_EQ(claims, 1);
}
}  // namespace
}  // namespace Corvid
