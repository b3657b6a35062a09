// Contests: what the server takes as a lineup, and that there is always one to enter.
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "sandbox/Call.h"
#include "sandbox/contests/Contests.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

// Checks through a server on a sample folder that lineups with wrongly typed JSON are refused with
// 10001, and that at least seven contests are open to enter, also once a clock that was 30 days
// ahead is back. Both tests act as profile-1.
TEST(SandboxContestsTest, ALineupOfTheWrongShapeIsRefused) {
  const SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow(server, "profile-1");
  const json::value entry =
      marlow.Post("contests://contest_instances/find").at("data").at("contest_instances").at(0).at("id");
  for (const char* lineup : {R"({"p": 1})", R"({"p": {}})", R"({"p": {"definition_ids": {"card-1": 1}}})",
                             R"({"p": {"definition_ids": {"card-1": ["first"]}}})"}) {
    const json::value request = {{"contest_instance_id", entry}, {"lineup", json::parse(lineup)}};
    EXPECT_EQ(
        CodeOf(server.Handle(marlow.Signed("POST", "contests://contest_instances/update_lineup", request))),
        10001)
        << lineup;
  }
}

TEST(SandboxContestsTest, ThoseToComeCanBeEnteredAlsoAfterAClockWasAhead) {
  const SampleFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client marlow(server, "profile-1");
  const auto countOpen = [&] {
    int open = 0;
    // Sent for its effect alone: the answer is dropped, and the number is read afterwards from the
    // stored contests.
    marlow.Post("outside://pushes");
    server.Do({"profile-1", "tide", {}},
              [&](Call& call) { open = call.Count(CONTESTS, {.Filter = {{"status", "enrolling"}}}); });
    return open;
  };
  const Engine::DateTime now = Engine::UtcNow();
  EXPECT_GE(countOpen(), 7);
  Engine::SetUtcNow(now + Engine::TimeSpan::FromDays(30));
  // Lets the server act while the clock is ahead. The number doesn't matter here, only what is
  // left once the clock is back.
  countOpen();
  Engine::SetUtcNow(now);
  EXPECT_GE(countOpen(), 7);
  Engine::ResetClocks();
}

}  // namespace
}  // namespace Sandbox
