// How games and their teams are shown.
#include "app/contests/games/ContestTeamView.h"
#include "app/contests/games/GameStart.h"
#include "engine/base/Time.h"
#include "engine/base/text/TimeZone.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Checks the wording of days, times and ordinals and the addresses of team logos. SetUp puts the
// device in New York and the clock at 15:00 UTC on June 10, which is 11 in the morning there. The
// device's zone is static and would outlast a test, so TearDown resets it.
class ContestGamesTest : public AppTest {
 protected:
  void SetUp() override {
    TimeZone::SetDevice(TimeZone::Named("America/New_York"));
    SetUtcNow(DateTime::Of(2026, 6, 10, 15, 0, 0, TimeKind::Utc));
  }
  void TearDown() override { TimeZone::SetDevice(std::nullopt); }
};

TEST_F(ContestGamesTest, DaysAreThoseOfTheDevice) {
  struct Case {
    int month, day, hour;
    const char *onCard, *inSchedule;
  };
  // New York is four hours behind UTC in June, so 3:05 UTC on June 11 is 23:05 on the 10th and
  // counts as Today. Six days ahead the card still names the weekday; twelve days ahead it gives
  // the date.
  for (const Case& game :
       {Case{6, 10, 3, "Yesterday", "Yesterday"}, Case{6, 11, 3, "Today", "Today"},
        Case{6, 11, 23, "Tomorrow", "Tomorrow"}, Case{6, 16, 23, "Tuesday", "Tuesday\nJun 16th"},
        Case{6, 22, 23, "June 22nd", "Monday\nJun 22nd"}}) {
    const DateTime start = DateTime::Of(2026, game.month, game.day, game.hour, 5, 0, TimeKind::Utc);
    EXPECT_EQ(GetStartDay(start), game.onCard);
    EXPECT_EQ(GetStartDate(start), game.inSchedule);
  }
  const DateTime evening = DateTime::Of(2026, 6, 11, 23, 5, 0, TimeKind::Utc);
  EXPECT_EQ(GetStartTime(evening, "Common/TIME_FORMAT", "{0} ({1})"), "7:05 PM (Eastern Daylight Time)");
}

TEST_F(ContestGamesTest, OrdinalsEndAsTheyAreSpoken) {
  std::string all;
  // 11 to 13 take "th" although 21 to 23 don't, 111 goes by its last two digits, and 0 has no
  // ending.
  for (const int number : {0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 111}) all += IntToOrdinal(number) + " ";
  EXPECT_EQ(all, "0 1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 23rd 111th ");
}

TEST_F(ContestGamesTest, LogosAreFoundByTagAndGround) {
  const auto ends = [](ContestTeamLogoType type, std::string_view file) {
    // Compares only the end, leaving the server open; the space in the tag must arrive as %20.
    return ContestTeamView::GetTeamImageUrl("a b", type).ends_with(file);
  };
  EXPECT_TRUE(ends(ContestTeamLogoType::SMALL_OVER_DARK, "/images/team/logo-color-small-a%20b.png"));
  EXPECT_TRUE(ends(ContestTeamLogoType::NORMAL_OVER_LIGHT, "/images/team/logo-color-lightbg-a%20b.png"));
  EXPECT_EQ(ContestTeamView::GetTeamImageUrl("", ContestTeamLogoType::SMALL_OVER_DARK), "");
}
}  // namespace
}  // namespace Corvid
