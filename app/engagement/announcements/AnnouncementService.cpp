/*
 * Builds the list of announcements anew at each call. The rating poll is in it for everybody; the
 * question about e-mail follows for some users, depending on their profile. The poll's own texts
 * are written here and only its crafting option depends on a setting, while the question takes its
 * texts from TermLookup.
 */
#include "app/engagement/announcements/AnnouncementService.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/config/ConfigSection.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"

namespace Corvid {
// Serves as the poll's own tag and as the start of each option's EventKey, so a change here
// changes all those keys.
static constexpr char POLL_TAG[] = "poll1_992019";

// Editions name their crafting apart; two of them under a tag of their own.
static PollOptionData MakeCraftingOption() {
  const std::string label = ConfigManager::Get(ConfigSection::UI, "CraftingPollLabel", "Fusion");
  // The user sees the label, while the tag is what goes into the key: "Workshop" gets the tag
  // "workshop", but any label other than these two keeps "fusion", whatever its text.
  const bool hasOwnTag = label == "Workshop" || label == "Workbench";
  return {.Text = label, .InternalTag = hasOwnTag ? ToLower(label) : "fusion"};
}

static RateAndReviewData MakeRateAndReview() {
  std::vector<PollOptionData> options = {{"Navigation", "navigation"},
                                         {"Content/Odds", "content_and_odds"},
                                         {"Collection", "sets_collection"},
                                         {"Social", "social"},
                                         {"Awards", "awards"},
                                         {"Trading", "trading"},
                                         {"Translation", "localization"},
                                         MakeCraftingOption()};
  // Runs once the list is complete, so the crafting option gets its key too. The tag "trading"
  // gives "poll1_992019.trading".
  for (PollOptionData& option : options) option.EventKey = fmt::format("{}.{}", POLL_TAG, option.InternalTag);
  return {.FrontPageData = {.PageBody = "Are you enjoying the latest update?",
                            .PositiveText = "Love it!",
                            .NegativeText = "Not Really"},
          .LoveItData = {.PageBody = "Thanks for the feedback! Would you like to review the app?",
                         .PositiveText = "Sure!",
                         .NegativeText = "Not right now"},
          .PollPageData = {.PollInternalTag = POLL_TAG,
                           .Body = "Which of the following could use the most improvement?",
                           .ReviewText = "or leave a review",
                           .PollOptionData = std::move(options)}};
}

static EmailOptInData MakeEmailOptIn() {
  return {.FrontPageData = {.PageBody = TermLookup::Get("Common/EMAIL_OPT_IN_TEXT"),
                            .PositiveText = TermLookup::Get("Common/Yes"),
                            .NegativeText = TermLookup::Get("Common/No")}};
}

Announcements AnnouncementService::FetchAnnouncements() const {
  // The poll needs no profile, so the list is never empty.
  Announcements all{std::make_shared<RateAndReviewModel>("ANNOUNCEMENT.19.3.0", MakeRateAndReview())};
  const auto profile = ProfileManager::GetCurrent();
  // The profile is tested first because there may be none, and the other two conditions read from
  // it. Without a profile the question is left out.
  if (profile && profile->IsRegisteredAndVerified() && !profile->GetEmailOptIn())
    all.push_back(std::make_shared<EmailOptInModel>("ANNOUNCEMENT.19.3.0.EmailOptIn", MakeEmailOptIn()));
  return all;
}
}  // namespace Corvid
