// Missions: what collectors do counts towards them, each pays once, and each period brings new ones.
#include <gmock/gmock.h>
#include <map>
#include <set>

#include "engine/base/Time.h"
#include "sandbox/Call.h"
#include "sandbox/world/Missions.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

// Plays what collectors do against a server at a fixed time and checks how missions count, finish,
// pay and give way to new ones. Ask sends the app's requests, while Do and Give act inside a call
// on the same server, to record deeds or store a mission directly. Missions reads the list back by
// id, and Given picks one that was given on the fixture's day. They all use who at the moment they
// are called, so a test can change the collector.
class MissionsTest : public testing::Test {
 protected:
  // A Saturday in the middle of a month.
  MissionsTest() { Engine::SetUtcNow(Engine::DateTime::Of(2026, 8, 15, 10, 0, 0, Engine::TimeKind::Utc)); }
  ~MissionsTest() override { Engine::ResetClocks(); }

  // A new client signs in for each request, so a change of who takes effect with the next one.
  json::object Ask(const std::string& endpoint, const json::object& body = {}) {
    return Client(server, who).Post("quests://quest_instances/" + endpoint, body);
  }
  json::object Fetch() { return Ask("quests_for_profile").at("data").as_object(); }
  std::map<std::string, json::object> Missions() {
    std::map<std::string, json::object> missions;
    const json::object fetched = Fetch();
    for (const json::value& mission : fetched.at("quest_instances").as_array())
      missions[std::string(mission.at("id").as_string())] = mission.as_object();
    return missions;
  }
  // Asks the server anew each time, so the answer can differ once the clock has moved.
  std::set<std::string> IdsOf(std::string_view periodicity) {
    std::set<std::string> ids;
    for (const auto& [id, mission] : Missions())
      if (mission.at("quest_definition").at("periodicity") == json::value(json::string(periodicity)))
        ids.insert(id);
    return ids;
  }
  void Do(Deed deed, const std::vector<std::string>& ids) {
    server.Do({who, "tide", {}}, [&](Call& call) { call.Did(deed, ids); });
  }
  // With hours_to_finish at 0 there is no deadline on the day itself: the first test finishes such
  // a mission a day later.
  static json::object Daily(const char* id, const json::array& tasks) {
    return {{"id", id},       {"periodicity", "daily"},       {"reoccuring", true}, {"hours_to_finish", 0},
            {"tasks", tasks}, {"redeemable", {{"coins", 70}}}};
  }
  // Gives the user a daily mission with this task.
  void Give(const json::object& task, const char* id = "own") {
    // The stored id is made of user, id and date, such as profile-7/own/2026-08-15.
    server.Do({who, "tide", {}},
              [&](Call& call) { call.Put(MISSIONS, NewMission(Daily(id, {task}), who, call.Now().Date())); });
  }
  // How far each of a mission's tasks is.
  static std::vector<int> CountsOf(const json::object& mission) {
    std::vector<int> counts;
    for (const json::value& task : mission.at("task_instances").as_array())
      counts.push_back(task.at("completed_count").to_number<int>());
    return counts;
  }
  // Holds the date of the fixture's day, so a mission given on another day isn't found and at
  // throws.
  json::object Given(const std::string& id = "own") { return Missions().at(who + "/" + id + "/2026-08-15"); }

  std::string who = "profile-7";
  SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
};

TEST_F(MissionsTest, EachPeriodBringsNewOnesAndOnlyWhatCanBeClaimedStays) {
  const std::set<std::string> today = IdsOf("daily"), week = IdsOf("weekly"), ever = IdsOf("foreverly");
  EXPECT_EQ(today.size(), 3);
  EXPECT_EQ(week.size(), 3);
  // At 10:00 the day has 14 hours left, and so has the week, which ends with this Saturday. After
  // today August has 16 more days and the year 138.
  EXPECT_EQ(Fetch().at("time_left"), json::value({{"daily", 14 * 3600},
                                                  {"weekly", 14 * 3600},
                                                  {"monthly", 16 * 86400 + 14 * 3600},
                                                  {"yearly", 138 * 86400 + 14 * 3600}}));
  Ask("generate");
  EXPECT_EQ(IdsOf("daily"), today) << "handed out twice";

  Give({{"required_count", 1}, {"tracked_type", "wheel_spin"}, {"tracked_ids", json::array()}});
  // Leads into Sunday, so a new week begins together with the new day, while those that come once
  // stay.
  Engine::AdvanceClocks(24 * 3600);
  Do(Deed::WheelSpun, {"wheel-1"});  // overnight, before the day's first request
  const std::set<std::string> tomorrow = IdsOf("daily");
  EXPECT_THAT(tomorrow, testing::Contains(who + "/own/2026-08-15"));
  // A mission of yesterday may still be listed, but then it must be claimable. The others are
  // gone.
  for (const std::string& id : today)
    EXPECT_EQ(tomorrow.contains(id),
              Missions().contains(id) && Missions().at(id).at("status") == "claimable");
  EXPECT_NE(IdsOf("weekly"), week);
  EXPECT_EQ(IdsOf("foreverly"), ever);
}

TEST_F(MissionsTest, AStartWithAWrongClockChangesNoneOfToday) {
  // Has to come before Give, as the mission's owner and its id are taken from who.
  who = "profile-1";
  Give({{"required_count", 1}, {"tracked_type", "wheel_spin"}, {"tracked_ids", json::array()}});
  Do(Deed::WheelSpun, {"wheel-1"});
  // One of the missions compared below is thus already claimed, and must not be handed out afresh
  // or become claimable again.
  Ask("claim", {{"quest_instance_id", who + "/own/2026-08-15"}});
  Do(Deed::CardCollected, {"any", "any"});
  const json::value before = Fetch().at("quest_instances");
  const Engine::DateTime now = Engine::UtcNow();
  // Each round asks for missions at a wrong time and then at the right one; 9000 days back is late
  // 2001. The rounds share one server, so what an earlier one had spoiled would show in the later
  // ones too.
  for (const int days : {-9000, -30, -1, 1, 30}) {
    Engine::SetUtcNow(now + Engine::TimeSpan::FromDays(days));
    Ask("generate");
    Engine::SetUtcNow(now);
    Ask("generate");
    EXPECT_EQ(Fetch().at("quest_instances"), before) << days << " days ahead";
  }
}

TEST_F(MissionsTest, OnePaysOnceAndOnlyItsOwner) {
  Give({{"required_count", 2}, {"tracked_type", "trade_sent"}, {"tracked_ids", json::array()}});
  const json::object claim = {{"quest_instance_id", who + "/own/2026-08-15"}};
  Do(Deed::TradeSent, {"trade-1"});
  EXPECT_EQ(Ask("claim", claim).at("Error").at("venzo_code"), 13600);
  // The second trade finishes the mission, and the third doesn't lift the count above the required
  // 2.
  Do(Deed::TradeSent, {"trade-2"});
  Do(Deed::TradeSent, {"trade-3"});
  EXPECT_EQ(Given().at("task_instances").at(0).at("completed_count"), 2);
  EXPECT_GE(Ask("claimable_count").at("data").at("count").as_int64(), 1);

  // Another profile gives the full id and gets the same code as for an unfinished mission. The try
  // costs the owner nothing: the claim after it still pays the 70 coins set in Daily.
  EXPECT_EQ(
      Client(server, "profile-8").Post("quests://quest_instances/claim", claim).at("Error").at("venzo_code"),
      13600);
  EXPECT_EQ(Ask("claim", claim).at("data").at("redemption_response").at("coins"), 70);
  EXPECT_EQ(Ask("claim", claim).at("Error").at("venzo_code"), 13600);
  EXPECT_EQ(Given().at("status"), "claimed");
}

TEST_F(MissionsTest, OfSeveralThingsTheOneDoneLeastCounts) {
  // Both cards are wanted twice, and the count is that of the card collected least. Two of card-1
  // and none of card-2 make 0, one card-2 makes 1, and two more make the smaller of 2 and 3, which
  // is the required 2. card-3 isn't tracked.
  Give({{"required_count", 2}, {"tracked_type", "collectible"}, {"tracked_ids", {"card-1", "card-2"}}});
  const auto count = [&] { return Given().at("task_instances").at(0).at("completed_count").as_int64(); };
  Do(Deed::CardCollected, {"card-1", "card-1", "card-3"});
  EXPECT_EQ(count(), 0);
  Do(Deed::CardCollected, {"card-2"});
  EXPECT_EQ(count(), 1);
  Do(Deed::CardCollected, {"card-2", "card-2"});
  EXPECT_EQ(Given().at("status"), "claimable");
}

TEST_F(MissionsTest, OneInProgressFollowsItsDefinitionAndKeepsWhatWasCounted) {
  const auto task = [](int required, json::array ids) {
    return json::object{
        {"required_count", required}, {"tracked_type", "collectible"}, {"tracked_ids", std::move(ids)}};
  };
  // After the cards below, "open" still stands at 0, as card-3 is missing, while "done" is
  // finished by its single card.
  Give(task(2, {"card-1", "card-2", "card-3"}), "open");
  Give(task(1, {"card-2"}), "done");
  Do(Deed::CardCollected, {"card-1", "card-2", "card-2"});
  // Both definitions change under missions already handed out: "open" is split into a task for
  // each card and one for any card, and "done" now wants five.
  server.Do({who, "tide", {}}, [&](Call& call) {
    call.Put(MISSION_DEFINITIONS,
             Daily("open", {task(2, {"card-1"}), task(2, {"card-2"}), task(2, {"card-3"}), task(9, {})}));
    call.Put(MISSION_DEFINITIONS, Daily("done", {task(5, {"card-2"})}));
  });
  // Run twice, as a second generate must not add the old counts again. The new tasks take over 1,
  // 2 and 0 from the cards counted so far, and the one without ids their sum, 3. "done" stays
  // claimable, though two cards would be too few for five.
  for (int times = 0; times < 2; ++times) {
    Ask("generate");
    EXPECT_THAT(CountsOf(Given("open")), testing::ElementsAre(1, 2, 0, 3));
    EXPECT_EQ(Given("done").at("status"), "claimable");
  }
  Do(Deed::CardCollected, {"card-1"});
  EXPECT_THAT(CountsOf(Given("open")), testing::ElementsAre(2, 2, 0, 4));
}

// A mission that comes once has 1970-01-01 in its id instead of the day. No deed is recorded here,
// so the counts come from what each profile already had, and only profile-3 has both tasks done.
TEST_F(MissionsTest, OneThatComesOnceCountsTrophiesFromBefore) {
  const struct {
    const char *Who, *Status;
    std::vector<int> Counts;
  } CASES[] = {{"profile-1", "in_progress", {1, 0}},
               {"profile-2", "in_progress", {0, 0}},
               {"profile-3", "claimable", {1, 1}}};
  for (const auto& [collector, status, counts] : CASES) {
    who = collector;
    const json::object silverware = Missions().at(who + "/mission-18/1970-01-01");
    EXPECT_EQ(CountsOf(silverware), counts) << who;
    EXPECT_EQ(silverware.at("status"), status) << who;
  }
}

TEST_F(MissionsTest, AFinishedMissionCountsTowardsThoseThatAskForSome) {
  // "second" names the other mission by its short id, without user and date. A single deed
  // finishes "own", and that counts for "second" at once, before "own" is claimed.
  Give({{"required_count", 1}, {"tracked_type", "quest_complete"}, {"tracked_ids", {"own"}}}, "second");
  Give({{"required_count", 1}, {"tracked_type", "mystery_box"}, {"tracked_ids", json::array()}});
  Do(Deed::MysteryBoxOpened, {"box-1"});
  EXPECT_EQ(Given("second").at("status"), "claimable");
}

TEST_F(MissionsTest, AfterItsDeadlineOneCanNoLongerBeFinished) {
  server.Do({who, "tide", {}}, [&](Call& call) {
    const json::object task = {
        {"required_count", 1}, {"tracked_type", "pack_open"}, {"tracked_ids", json::array()}};
    // Counted from the start of the day, 9 hours are over at 09:00, an hour before the fixture's
    // time, so the pack below is opened too late.
    call.Put(MISSIONS,
             NewMission({{"id", "own"}, {"periodicity", "daily"}, {"hours_to_finish", 9}, {"tasks", {task}}},
                        who, call.Now().Date()));
  });
  Do(Deed::PackOpened, {"pack-1"});
  EXPECT_EQ(Given().at("status"), "not_available");
}

TEST_F(MissionsTest, MarlowHasSomeInEveryState) {
  // The sample folder was made before the fixture's constructor set the clock, so the real time
  // has to be back for its missions to be current.
  Engine::ResetClocks();  // the sample data are of today
  who = "profile-1";
  std::set<std::string> states;
  // Gathers pairs such as "daily claimable". The check asks only that the listed ones are there,
  // so others may occur too.
  for (const auto& [id, mission] : Missions())
    states.insert(std::string(mission.at("quest_definition").at("periodicity").as_string()) + " " +
                  mission.at("status").as_string().c_str());
  EXPECT_THAT(states, testing::IsSupersetOf({"daily in_progress", "daily claimable", "weekly in_progress",
                                             "weekly claimable", "monthly in_progress", "yearly in_progress",
                                             "foreverly in_progress", "foreverly claimable"}));
}

}  // namespace
}  // namespace Sandbox
