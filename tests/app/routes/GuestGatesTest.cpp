// Every place where a guest is asked for an account, on the ways that a guest takes there.
#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkManager.h"
#include "app/ui/popups/PopupManager.h"
#include "tests/app/AppTest.h"
#include "tests/app/services/Journal.h"

namespace Corvid {
namespace {
// Walks one guest, in a single session, past a table of gates and checks at each that the guest
// popup shows its title and that the journal gains exactly one event naming the feature. A row
// opens its link if it has one, then does its taps in order. A row without a link goes on from the
// screen where the row before it ended, so the rows depend on their order.
struct GuestGate {
  const char* link;  // none: from where the last one was met
  std::vector<std::string> taps;
  const char* feature;
};

// Rows that share a visit stand together under the one that has the link. Moving a row with
// nullptr, or putting one in front of it, changes the screen on which its taps land.
const GuestGate GUEST_GATES[] = {
    {"trade", {}, "attempt_to_go_to_trade_section"},
    {"tradefeed", {}, "attempt_to_go_to_tradefeed_section"},
    {"contests:details:contest-1", {}, "attempt_to_go_to_contests_section"},

    {"home", {"@Bar/Trades"}, "nav_menu_trade_button_clicked"},
    {nullptr, {"@Activities/Area/Pages/Cell0/Row/Item"}, "homescreen_trade_section_clicked"},
    {nullptr, {"@Timeline/Heading/More"}, "homescreen.collector_timeline.view_all"},
    {nullptr, {"Menu", "@Places/Contests"}, "nav_menu.contests.Clicked"},
    {nullptr, {"@Places/Timeline"}, "nav_menu.timeline.Clicked"},

    {"profile", {"@Who/Avatar"}, "profile_registration_button_clicked"},
    {nullptr, {"Followers"}, "followers_button_clicked_profile"},
    {nullptr, {"Following"}, "following_button_clicked_profile"},
    {nullptr, {"Find people"}, "add_following_button_clicked"},

    {"timeline", {"@Like/Like"}, "collector_timeline.posts.like_clicked"},
    {nullptr, {"@Like/Who"}, "collector_timeline.posts.view_likes_clicked"},
    {nullptr, {"@Footer/Follow"}, "add_following_button_clicked"},
    {nullptr, {"@Avatar/Author", "@Other/Follow"}, "profile_following_toggle_clicked"},

    {"curated_collections:personal", {"@Footer/New"}, "curated_collections.collections.create_clicked"},
    {"curated_collections", {"@Like/Like"}, "curated_collections.collections.like_clicked"},
    {nullptr, {"@Like/Count"}, "curated_collections.collections.view_likes_clicked"},
    {"curated_collections:details:collection-1",
     {"@Actions/Copy"},
     "curated_collection.collection.duplicate_clicked"},
    {nullptr, {"@Like/Like"}, "curated_collections.collection.like_clicked"},
    {nullptr, {"@Like/Count"}, "curated_collections.collection.view_likes_clicked"},
    {nullptr, {"Lale Wenbrook", "Find a trade"}, "card_detail_view_trade_button_clicked"},

    {"article:article-1", {"Comments"}, "article_detail_toggle_comments"},
    {"campaigns:campaign-1", {"Join the campaign"}, ""},
};

using GuestGatesTest = AppTest;

TEST_F(GuestGatesTest, EachNamesItselfAndLetsNobodyThrough) {
  // Leaves the trades alone among the activities on home.
  for (const char* feature : {"Missions", "Fusion", "Spin"})
    SetSetting(ConfigSection::FeatureStates, feature, "Off");
  StartSignedIn("guest");
  Tap("Reject all");
  Tap("Not now");
  for (const GuestGate& gate : GUEST_GATES) {
    SCOPED_TRACE(gate.feature);
    Settle();
    if (gate.link) Await(DeepLinkManager::Instance()->Navigate(gate.link, DeepLinkSource::MISSION));
    for (const std::string& tap : gate.taps) {
      Settle();
      Tap(tap);
    }
    // This ends the whole test on a failure, because the rows that follow would start from the
    // wrong screen.
    ASSERT_TRUE(Sees(TermLookup::Get("Profiles/GUEST_POPUP_WARNING_TITLE")));
    const std::vector<Json> met = ReadJournal("engagement", "guest.gate_popup.displayed");
    // The gate is a reference into the table, so the difference of the pointers is its index: the
    // third row has index 2 and expects 3 events. A copy in the loop would break this.
    EXPECT_EQ(met.size(), size_t(&gate - GUEST_GATES) + 1);
    EXPECT_EQ(met.back().at("values").at("metadata"),
              Json("{'feature':'" + std::string(gate.feature) + "'}"));
    // Without this the next row would tap on the popup instead of the screen, and could take this
    // title for its own.
    PopupManager::Instance()->ClearAllPopups();
  }
}
}  // namespace
}  // namespace Corvid
