// What has come due is carried out before a request: in the order of time, once, and whatever else fails.
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Feeds.h"
#include "sandbox/world/Mails.h"
#include "sandbox/world/Timeline.h"
#include "sandbox/world/Trades.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using Engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

// Checks what is carried out when time has passed, with two ways of moving time. At hands CatchUp
// a call dated some hours after today's midnight and leaves the clock alone, while the later tests
// set the clock itself and send a real request. Moments and dailies made in a test report through
// the list that At hands out. The clock is shared by the whole process, so a test that sets it has
// to reset it at its end.
class CalendarTest : public testing::Test {
 protected:
  // Answers what a request finds due so many hours after the start.
  std::vector<std::string> At(double hours, const char* profile = "profile-1") {
    server.Do({profile, "tide", {}}, [&](Call& call) {
      Call then = call.As(profile, Hour(hours));
      CatchUp(then);
    });
    // Hands the list out and leaves it empty, so each At tells only what it brought about itself.
    return std::exchange(happened, {});
  }
  Engine::DateTime Hour(double hours) const { return start + TimeSpan::FromHours(hours); }
  void Note(const Call& call, const std::string& what) {
    happened.push_back(what + " " + std::to_string(int((call.Now() - start).TotalHours())));
  }
  // Works as profile-2, while most requests here come from profile-1. What is due is thus found by
  // someone else's request and must still run for the profile that set it.
  void Do(const std::function<void(Call&)>& work) { server.Do({"profile-2", "tide", {}}, work); }

  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  const Engine::DateTime start = Engine::UtcNow().Date();
  std::vector<std::string> happened;
};

TEST_F(CalendarTest, MomentsAndMissedDaysComeInTheOrderOfTime) {
  // The handler refers to ring itself, so ring must outlive every call that can still find one of
  // its moments due.
  const Moment ring{"ring", [&](Call& call, const std::string& id) {
                      EXPECT_EQ(call.Profile(), "profile-2");
                      Note(call, id);
                      // Set while the catching up is under way, and due at 6, before the 50 it
                      // runs to. It must therefore take its place in the same round.
                      if (id == "first") ring.Set(call, "echo", call.Now() + TimeSpan::FromHours(1));
                    }};
  // The news come once a day for the whole app, the offers once a day for each profile. That is
  // why profile-3 gets offers at 4 but no second news.
  const Daily news{"news", Daily::ForEdition, [&](Call& call, const Chance&) { Note(call, "news"); }};
  const Daily offers{"offers", Daily::ForProfile, [&](Call& call, const Chance&) { Note(call, "offers"); }};
  Do([&](Call& call) {
    ring.Set(call, "moved", Hour(2));
    // Setting an id again moves it, so nothing may happen at 2.
    ring.Set(call, "moved", Hour(30));
    ring.Set(call, "first", Hour(5));
    ring.Set(call, "cancelled", Hour(6));
    ring.Cancel(call, "cancelled");
  });
  EXPECT_THAT(At(1), ElementsAre("news 1", "offers 1"));
  EXPECT_THAT(At(3), IsEmpty());
  EXPECT_THAT(At(4, "profile-3"), ElementsAre("offers 4"));
  EXPECT_THAT(At(50),
              ElementsAre("first 5", "echo 6", "news 26", "offers 26", "moved 30", "news 50", "offers 50"));
  EXPECT_THAT(At(30), IsEmpty()) << "a clock that was set right a little";
  EXPECT_THAT(At(10), ElementsAre("news 10", "offers 10")) << "and one that was days ahead";
  // Of the hundred days that passed, each of the two dailies makes up no more than 15.
  EXPECT_EQ(At(24 * 100).size(), 2 * 15);
}

TEST_F(CalendarTest, OneThatFailsIsUndoneAndHoldsNoRequestUp) {
  const Moment slip{"slip", [&](Call& call, const std::string& id) {
                      // The list is not part of the stored data, so it keeps "bad" even when that
                      // moment's gem is taken back.
                      happened.push_back(id);
                      call.Give({{"gems", 1}}, id);
                      if (id == "bad") throw Refusal(NOT_FOUND, "Gone.");
                    }};
  json::value gems;
  Do([&](Call& call) {
    gems = call.Get(PROFILES, call.Profile()).at("gems");
    // Both lie before today's midnight and so are due at any hour the test runs. The bad one is
    // earlier, so the good one shows that the rest goes on.
    slip.Set(call, "bad", Hour(-2));
    slip.Set(call, "good", Hour(-1));
  });
  Client marlow(server, "profile-1");
  // The second request shows that a failed moment is not tried again.
  for (int request = 0; request < 2; ++request) EXPECT_TRUE(marlow.Post("outside://pushes").contains("data"));
  EXPECT_THAT(happened, ElementsAre("bad", "good"));
  Do([&](Call& call) { EXPECT_EQ(call.Get(PROFILES, call.Profile()).at("gems"), gems.as_int64() + 1); });
}

TEST_F(CalendarTest, WhoComesBackAfterTwoWeeksHearsOnlyOfWhatIsStillThere) {
  server.Do({"profile-1", "tide", {}}, [](Call& call) {
    // With the old mails gone, the one found later must have come with the return.
    for (const std::string& id : call.All().Find(MAILS, "tide", {}).Ids) call.All().Delete(MAILS, "tide", id);
  });
  Engine::SetUtcNow(Engine::UtcNow() + TimeSpan::FromDays(14));
  Client marlow(server, "profile-1");
  const json::object answer = marlow.Post("outside://pushes");
  std::map<std::string, int> pushes;
  for (const json::value& push : answer.at("data").at("pushes").as_array())
    ++pushes[std::string(push.at("kind").as_string())];
  EXPECT_LE(pushes["trade_received"], 2) << "those of today";
  EXPECT_EQ(pushes["mail_received"], 1);
  server.Do({"profile-1", "tide", {}}, [&](Call& call) {
    const json::array mails = call.ById(MAILS, call.All().Find(MAILS, "tide", {}).Ids);
    // A failed ASSERT leaves only this lambda, so the clock is still reset below.
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(mails[0].at("mail_definition").at("title"), "Thank you for coming back");
    EXPECT_EQ(TimeOf(mails[0].at("created_at")).Date(), call.Now().Date());
  });
  Engine::ResetClocks();
}

TEST_F(CalendarTest, ADayThatComesAgainBringsNothingTwice) {
  const Engine::DateTime now = Engine::UtcNow();
  // Posts are counted from today's midnight on, offers as long as they are pending, whatever their
  // date.
  const Query today{.Filter = {{"created_at", {{"ge", TimeText(now.Date())}}}}},
      offers{.Filter = {{"to_id", "profile-1"}, {"trade_state", PENDING}}};
  // The request does the catching up at the given time, and Do then merely counts what is there.
  const auto countAt = [&](Engine::DateTime time) {
    Engine::SetUtcNow(time);
    Client(server, "profile-1").Post("outside://pushes");
    std::vector<int> counts;
    Do([&](Call& call) {
      for (const auto& [brought, query] :
           {std::pair(&FEED_POSTS, &today), {&TIMELINE_POSTS, &today}, {&TRADES, &offers}})
        counts.push_back(call.All().Count(*brought, "tide", *query));
    });
    return counts;
  };
  const std::vector<int> before = countAt(now);
  countAt(now - TimeSpan::FromDays(9000));  // an empty battery
  EXPECT_EQ(countAt(now), before);
  Engine::ResetClocks();
}

TEST_F(CalendarTest, WhatWasTakenByAClockAheadComesAgainOnceItIsRight) {
  const Engine::DateTime now = Engine::UtcNow();
  // True only when both claims go through; the second is not tried if the first is refused.
  const auto take = [&] {
    Client marlow(server, "profile-1");
    return marlow.Get("dispensary://mystery_box_instances/claim").contains("data") &&
           marlow.Post("minigames://timed_claimables/claim", {{"timed_claimable_id", "claimable-1"}})
               .contains("data");
  };
  Engine::SetUtcNow(now + TimeSpan::FromDays(30));
  EXPECT_TRUE(take());
  // The claims just made now lie 30 days ahead. They must not block new ones until that day comes.
  Engine::SetUtcNow(now);
  EXPECT_TRUE(take());
  EXPECT_FALSE(take());
  Engine::ResetClocks();
}

}  // namespace
}  // namespace Sandbox
