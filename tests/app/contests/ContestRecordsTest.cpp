// What the app makes of contests and entries as they travel, and how it names events.
#include <gmock/gmock.h>

#include "app/contests/Buffer.h"
#include "app/contests/ContestRecords.h"
#include "app/contests/PlayerEventTypeNamings.h"
#include "engine/base/Time.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Turns small pieces of JSON into entries and checks what the app reads out of them: whether a
// swap is charged, whether the lineup is still open, and when places and prizes are told. Read
// joins an entry with its contest, sets the start against the clock, and passes both through
// LineupEntryDTO to MakeJoinedDetailedInfo. The last two tests need no entry: they build a table
// of names and a small buffer in place and ask them directly.
class ContestRecordsTest : public AppTest {
 protected:
  // An entry in a contest that begins so many seconds from now.
  static std::shared_ptr<const IJoinedContestDetailedInfo> Read(const std::string& entry,
                                                                const std::string& contest,
                                                                double secondsAhead = 0) {
    // Callers pass members without the outer braces, so that further members can be added with a
    // leading comma.
    Json json = boost::json::parse("{" + entry + "}");
    // The reference points into json, so the start written below lands in the entry that is read.
    Json& definition = json.as_object()["contest_definition"] = boost::json::parse("{" + contest + "}");
    WriteValue(UtcNow() + TimeSpan::FromSeconds(secondsAhead), definition.as_object()["contest_start"]);
    return MakeJoinedDetailedInfo(ReadJson<LineupEntryDTO>(json).value());
  }
};

TEST_F(ContestRecordsTest, TheRulesForSwapsFollowStateClockAndLineup) {
  SetUtcNow(UtcNow());
  constexpr char SLOTS[] = R"(, "contest_entry_slots": [{"number": 1}, {"number": 2}])";
  // Both cards claim slot 2. The first one, a, is expected to hold it.
  constexpr char TAKEN[] =
      R"(, "current_lineup": {"lineup": {"p": {"definition_ids": {"a": [1, 2], "b": [2]}}}})";
  // A limit of null or -1 means unlimited swaps, while 0 means none. A start 0.05 seconds ahead
  // already counts as begun, unlike one 60 seconds ahead. With 5 of 3 swaps used the text is "0",
  // not "-2".
  const struct {
    const char *Limit, *State;
    double SecondsAhead;
    int Used;
    bool HasLineup, IsCharged, IsEditable;
    const char* Left;
  } cases[] = {{"null", "enrolling", 60, 0, true, false, true, "Unlimited"},
               {"-1", "in_progress", -60, 7, true, true, true, "Unlimited"},
               {"null", "scoring", -60, 0, true, true, false, "Unlimited"},
               {"0", "enrolling", 60, 0, true, false, true, "None"},
               {"0", "enrolling", 0.05, 0, true, true, false, "None"},
               {"0", "in_progress", -60, 0, false, false, true, "None"},
               {"3", "in_progress", -60, 2, false, true, true, "1"},
               {"3", "in_progress", -60, 5, true, true, false, "0"}};
  for (const auto& [limit, state, secondsAhead, used, hasLineup, isCharged, isEditable, left] : cases) {
    // SLOTS is added after Format has run, which keeps its braces out of the pattern.
    const auto entry =
        Read(R"("swap_count": )" + std::to_string(used) + (hasLineup ? TAKEN : ""),
             Format(R"("status": "{0}", "max_swap_count": {1})", state, limit) + SLOTS, secondsAhead);
    const std::string what = std::string(limit) + " " + state;
    EXPECT_EQ(entry->IsCharged(), isCharged) << what;
    EXPECT_EQ(entry->IsLineupEditable(), isEditable) << what;
    EXPECT_EQ(GetSwapsLeftText(*entry->ContestDefinition), left) << what;
    EXPECT_EQ(entry->LineupSlots[1].AssignedCardId, hasLineup ? "a" : "") << "the first card has the slot";
  }
}

TEST_F(ContestRecordsTest, PlacesAndPrizesAreToldWhenTheyAreKnown) {
  const std::string scored = R"("place": 4, "scores": {"total": 12.5}, "is_final": true)";
  // The total of 12.5 is in the JSON, yet it is held back while the contest still enrols.
  EXPECT_EQ(Read(scored, R"("status": "enrolling")")->Score, std::nullopt);
  EXPECT_EQ(Read(scored, R"("status": "ranking")")->Rank, 4);
  // The entry's own is_final doesn't release the prize. The contest's status has to be final too.
  EXPECT_EQ(Read(scored, R"("status": "ranking")")->RewardState, ContestRewardState::PENDING);
  EXPECT_EQ(Read(scored, R"("status": "final")")->RewardState, ContestRewardState::CLAIMABLE);
  EXPECT_EQ(Read(scored + R"(, "claimed": true)", R"("status": "final")")->RewardState,
            ContestRewardState::CLAIMED);
  // The status is matched by case, so "Final" is not "final".
  EXPECT_EQ(Read(scored, R"("status": "Final")")->ContestDefinition->State, ContestState::UNKNOWN);
}

TEST_F(ContestRecordsTest, KeysAreNamedByTheKindOfPlayer) {
  const PlayerEventTypeNamings namings{
      {{"keeper", "Contests/PLAYERS_PLURAL", {{"save", "Save"}, {"kick", "Goal kick"}}},
       {"striker", "", {{"kick", "Kick-off"}}},
       {"", "", {{"kick", "Kick"}}}}};
  // The first name is looked up by its text key. The striker has no key, so the type itself serves
  // as the name.
  EXPECT_EQ(namings.GetPlayersTypeName("keeper") + namings.GetPlayerTypeName("striker"), "Playersstriker");
  EXPECT_EQ(namings.GetEventTypeName("keeper", "kick"), "Goal kick");
  // A striker has no "save" of its own, so the keeper's name for it is used.
  EXPECT_EQ(namings.GetEventTypeName("striker", "save"), "Save");
  // Three types name "kick". Without a type, the entry with the empty type decides.
  EXPECT_EQ(namings.GetEventTypeName("kick"), "Kick");
  // An event that no type names is shown by its key.
  EXPECT_EQ(namings.GetEventTypeName("keeper", "dance"), "dance");
}

TEST_F(ContestRecordsTest, ABufferKeepsTheLatestOfEachProfile) {
  Buffer<int> buffer(2);
  // The second 1 neither takes a place nor makes the first one newer. The buffer goes from 1, 2 to
  // 2, 3, and the 1 drops out.
  for (const int item : {1, 2, 1, 3}) buffer.Add("a", item);
  EXPECT_FALSE(buffer.Contains("a", 1));
  EXPECT_TRUE(buffer.Contains("a", 2) && buffer.Contains("a", 3));
  EXPECT_FALSE(buffer.Contains("b", 2));
  buffer.Add(4);  // nobody is signed in
  EXPECT_FALSE(buffer.Contains(4));
}
}  // namespace
}  // namespace Corvid
