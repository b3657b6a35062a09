// Which announcements there are, and what the device remembers of them.
#include <gmock/gmock.h>

#include "app/home/sections/announcements/AnnouncementManager.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Reads the announcements through the manager's singleton and compares only their ids. One test
// follows a single announcement from hidden to shown, saved and dismissed, with a restart in
// between; the other opens the first announcement and checks the event keys of its poll.
class AnnouncementsTest : public AppTest {
 protected:
  static std::vector<std::string> Ids() {
    std::vector<std::string> ids;
    for (const auto& shown : AnnouncementManager::Instance()->GetAnnouncements()) ids.push_back(shown->Id);
    return ids;
  }
};

TEST_F(AnnouncementsTest, AreRememberedUntilTheyAreDoneWith) {
  StartSignedIn("guest");
  SetSetting(ConfigSection::UI, "Announcements", "false");
  EXPECT_TRUE(Ids().empty()) << "the setting is off";
  const char* const rating = "ANNOUNCEMENT.19.3.0";
  SetSetting(ConfigSection::UI, "Announcements", "true");
  EXPECT_THAT(Ids(), testing::ElementsAre(rating));
  AnnouncementManager::Instance()->SaveAnnouncementState(rating, 2);

  // State 2 was saved before this restart, so reading it back afterwards shows that it was stored
  // and not just held in memory.
  Restart();
  StartSignedIn("guest");
  SetSetting(ConfigSection::UI, "Announcements", "true");
  EXPECT_EQ(AnnouncementManager::Instance()->GetAnnouncementState(rating), 2);
  AnnouncementManager::Instance()->SaveAnnouncementDismissed(rating, true);
  EXPECT_TRUE(Ids().empty());
}

TEST_F(AnnouncementsTest, ThePollsAnswersNameTheirEvents) {
  StartSignedIn("guest");
  SetSetting(ConfigSection::UI, "Announcements", "true");
  const auto first = AnnouncementManager::Instance()->GetAnnouncements().front();
  // The cast is to a reference, so an announcement of another type throws here instead of giving a
  // null pointer.
  const auto& options = dynamic_cast<const RateAndReviewModel&>(*first).GetFeedbackData().PollOptionData;
  // Stops the test before options 3 and 7 are read from a list that is too short.
  ASSERT_EQ(options.size(), 8u);
  EXPECT_EQ(options[3].EventKey, "poll1_992019.social");
  EXPECT_EQ(options[7].EventKey, "poll1_992019.fusion");
}
}  // namespace
}  // namespace Corvid
