// The report form, and the popup that ranks a collection score.
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/report/ReportController.h"
#include "app/profile/score/CollectionScorePercentileManager.h"
#include "app/profile/score/CollectionScorePopup.h"
#include "app/ui/popups/PopupManager.h"
#include "tests/app/AppTest.h"
#include "tests/app/RequestLog.h"

namespace Corvid {
namespace {
using ProfilePopupsTest = AppTest;

// Drives the report form and the collection score popup by taps and visible text, while chosen
// endpoints of the sandbox fail or answer late. The first test takes one report through a missing
// reason, a failed request and a double tap. The others check which group a score falls into and
// how long the fetched percentile table is kept.
TEST_F(ProfilePopupsTest, AReportNeedsAReasonSurvivesAFailureAndIsSentOnce) {
  StartSignedIn();
  RequestLog requests(GetSandbox());
  const Ref<ReportController> form = PopupManager::Instance()->ReportPopup("profile-2");
  Tap("Send report");
  EXPECT_TRUE(Sees("Choose at least one reason."));
  Tap("OK");
  // The second tap on "Spam" takes it back, so only "Bullying" stays chosen and goes out as
  // "bully". The last tap puts the focus in the notes field, which Type needs.
  for (const char* text : {"Spam", "Bullying", "Spam", "Tell us more, if you like"}) Tap(text);
  Type("Ten of 256");
  // "Ten of 256" has 10 characters, and 256 - 10 = 246.
  EXPECT_TRUE(FindText("Characters left: 246"));

  AllowErrors();
  Fault("users://profiles/report", "status 500");
  Tap("Send report");
  Tap("OK");
  Settle();
  // Takes the failed request out of the log, so the last check counts only what the second attempt
  // sent.
  requests.Take("profiles/report");
  // The late answer keeps the form open between the two taps, so the second one meets a request
  // still under way.
  Fault("users://profiles/report", "late 1");
  const Ref<SceneObject> send = form->GetObject()->Child("Box/Main");
  Tap(send);
  Tap(send);
  EXPECT_TRUE(Sees("Thank you"));
  EXPECT_FALSE(form);
  const Json report = {
      {"profile_id", "profile-2"}, {"reasons", boost::json::array{"bully"}}, {"notes", "Ten of 256"}};
  EXPECT_EQ(requests.Take("profiles/report"), std::vector<Json>(1, report));
}

TEST_F(ProfilePopupsTest, AScoreBelongsToTheLastGroupThatItReaches) {
  StartSignedIn();
  const auto table = Await(CollectionScorePercentileManager::Instance()->FetchCollectionScorePercentiles());
  ASSERT_TRUE(table);
  const CollectionScorePercentileData& at = table->Data;
  // A score counts for the last bound it reaches. Just under Percentile50 it falls back to the 45
  // group, hence 100 - 45 = 55%, while exactly Percentile95 already gives 5%. At Percentile100 the
  // sum would be 0, but the text says 1%.
  const std::pair<double, const char*> cases[] = {
      {24.99, "A collection is ranked from a score of 25."},
      {at.Percentile50 - 0.01, "55% of collectors score this high"},
      {at.Percentile95, "5% of collectors score this high"},
      {at.Percentile100, "1% of collectors score this high"}};
  for (const auto& [score, words] : cases) {
    const auto popup = PopupManager::Instance()->InstantiateCollectionScorePopup(score, 1234);
    EXPECT_TRUE(FindText(words) && FindText("Cards in the collection: 1,234")) << words;
    // Without this the next round could find its words in the popup of the round before.
    PopupManager::Instance()->ClearAllPopups();
  }
  EXPECT_EQ(table->GetPercentile(at.Percentile0 - 1), 0);
}

TEST_F(ProfilePopupsTest, TheTableLastsForItsDayAlsoOverARestart) {
  const char* const ENDPOINT = "users://collection_score_percentiles/find_one";
  // A stored table that can't be read must lead to a new fetch, not to a failure.
  VenzoPlayerPrefs::CollectionScorePercentile.SetValue("{ damaged");
  StartSignedIn();
  ASSERT_TRUE(Await(CollectionScorePercentileManager::Instance()->FetchCollectionScorePercentiles()));
  Restart();
  Start();
  // Being done at once, with no waiting, shows that the table came from storage.
  EXPECT_TRUE(CollectionScorePercentileManager::Instance()->FetchCollectionScorePercentiles().IsDone());

  AllowErrors("Fetching the percentiles");
  // A refresh a month ago makes the stored table too old, so the popup has to ask again and meets
  // the fault.
  VenzoPlayerPrefs::LastPercentileRefresh.SetValue(UtcNow().AddMonths(-1));
  Fault(ENDPOINT, "status 500");
  PopupManager::Instance()->InstantiateCollectionScorePopup(1234.565, 10);
  EXPECT_TRUE(Sees("The ranking didn't load. Look again later."));
}
}  // namespace
}  // namespace Corvid
