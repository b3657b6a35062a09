/*
 * Builds the announcements in code, with texts looked up as terms. FetchAnnouncements makes the
 * models anew on each call, so the current profile decides each time whether the question about
 * mail is among them. The question about the app is always there, and its poll gives every option
 * an event key made from the poll's tag and its own.
 */
#include "app/home/sections/announcements/AnnouncementService.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/config/ConfigSection.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"

namespace Corvid {
// Used both as the poll's own tag and as the start of its event keys, so a change here renames all
// the events of the answers.
static constexpr char POLL_TAG[] = "poll1_992019";

// Two editions count the answers about their crafting under a tag of their own.
static PollOptionData MakeCraftingOption() {
  // The label affects only the tag: "Workshop" gives "workshop" and "Workbench" gives "workbench",
  // while other labels, known or not, give "fusion". The text comes from the term in each case.
  const std::string label = ConfigManager::Get(ConfigSection::UI, "CraftingPollLabel", "Fusion");
  const bool hasOwnTag = label == "Workshop" || label == "Workbench";
  return {.Text = TermLookup::Get("NavMenu/FUSION"), .InternalTag = hasOwnTag ? ToLower(label) : "fusion"};
}

static RateAndReviewData MakeRateAndReview() {
  const auto say = [](const char* key) { return TermLookup::Get(std::string("Home/REVIEW_") + key); };
  // The options appear in this order. Their event keys are still empty here and are filled in by
  // the loop that follows.
  std::vector<PollOptionData> options = {{say("NAVIGATION"), "navigation"},
                                         {say("CONTENT"), "content_and_odds"},
                                         {say("COLLECTION"), "sets_collection"},
                                         {say("SOCIAL"), "social"},
                                         {say("AWARDS"), "awards"},
                                         {say("TRADING"), "trading"},
                                         {say("TRANSLATION"), "localization"},
                                         MakeCraftingOption()};
  // The option tagged "navigation" gets the key "poll1_992019.navigation". This must come before
  // the options are moved into the result.
  for (PollOptionData& option : options) option.EventKey = fmt::format("{}.{}", POLL_TAG, option.InternalTag);
  return {
      .FrontPageData = {.PageBody = say("QUESTION"),
                        .PositiveText = say("LOVE_IT"),
                        .NegativeText = say("NOT_REALLY")},
      .LoveItData = {.PageBody = say("THANKS"), .PositiveText = say("SURE"), .NegativeText = say("LATER")},
      .PollPageData = {.PollInternalTag = POLL_TAG,
                       .Body = say("IMPROVE"),
                       .ReviewText = say("OR_REVIEW"),
                       .PollOptionData = std::move(options)}};
}

static EmailOptInData MakeEmailOptIn() {
  return {.FrontPageData = {.PageBody = TermLookup::Get("Common/EMAIL_OPT_IN_TEXT"),
                            .PositiveText = TermLookup::Get("Common/Yes"),
                            .NegativeText = TermLookup::Get("Common/No")}};
}

Announcements AnnouncementService::FetchAnnouncements() const {
  // Dismissal and the last page are stored under this id. A new id would make the announcement
  // appear again for users who had dismissed the old one.
  Announcements all{std::make_shared<RateAndReviewModel>("ANNOUNCEMENT.19.3.0", MakeRateAndReview())};
  const auto profile = ProfileManager::GetCurrent();
  // The profile may be null, so that is tested first. The question is only for registered and
  // verified users who haven't opted in; once the profile says they have, the next call leaves it
  // out.
  if (profile && profile->IsRegisteredAndVerified() && !profile->GetEmailOptIn())
    all.push_back(std::make_shared<EmailOptInModel>("ANNOUNCEMENT.19.3.0.EmailOptIn", MakeEmailOptIn()));
  return all;
}
}  // namespace Corvid
