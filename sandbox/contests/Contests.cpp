/*
 * Moves contests through their statuses by the clock and does what falls due on the way.
 * PutContest works out the status from the contest's own times, stores it and sets a moment for
 * the next turn; that moment runs TakeTurn, which calls PutContest again, so the chain goes on
 * until no turn is left. A contest that is called off pays its entrants back. One that becomes
 * final is settled first, and then its entrants' deeds are noted from the settled entries.
 */
#include "sandbox/contests/Contests.h"

#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/contests/Entries.h"
#include "sandbox/contests/Scores.h"
#include "sandbox/world/Mails.h"

namespace Sandbox {
namespace {

struct Turn {
  std::string_view To;
  Engine::DateTime At;
};

// The turns are in order of time, as PutContest relies on. A contest that ends at 18:00 is scoring
// from then, ranking from 18:10 and final from 18:20. "pending" has the default time, so there is
// always a status to start from.
std::vector<Turn> TurnsOf(const json::object& contest) {
  const auto takes = Engine::TimeSpan::FromMinutes(10);
  const Engine::DateTime start = TimeOf(contest.at("contest_start")), end = TimeOf(contest.at("ends_at"));
  std::vector<Turn> turns{{"pending", {}}, {"enrolling", TimeOf(contest.at("opens_at"))}};
  const json::value* least = contest.if_contains("least_participants");
  // With too few participants the contest is cancelled at its start and has no turns after that.
  // Without least_participants any number will do.
  if (least && contest.at("num_participants").as_int64() < least->as_int64()) {
    turns.push_back({"cancelled", start});
    return turns;
  }
  turns.insert(
      turns.end(),
      {{"in_progress", start}, {"scoring", end}, {"ranking", end + takes}, {"final", end + takes + takes}});
  return turns;
}

void Refund(Call& call, const json::object& contest) {
  const std::string title = fmt::format("{} was called off", contest.at("display_name").as_string().c_str());
  for (const json::value& entry : EntriesOf(call.All(), call.Edition(), contest)) {
    const json::object& price = contest.at("entry_cost").as_object();
    // A call in the entrant's name, so that the coins, the gems and the mail go to them and not to
    // the profile of the running call.
    Call entrants = call.As(entry.at("profile_id").as_string());
    entrants.Give({{"coins", price.at("coins")}, {"gems", price.at("gems")}},
                  fmt::format("contest/{}/refund", contest.at("id").as_string()));
    const json::object letter{
        {"title", title},
        {"message", "Too few collectors wanted to play. What you paid to enter is back in your purse."}};
    entrants.Put(MAILS, NewMail(Engine::NewGuid(), entrants.Profile(), letter, call.Now()));
    entrants.Push(entrants.Profile(), PushKind::mail_received, {"You have mail", title, "inbox"});
  }
}

void TellOfResults(Call& call, const json::object& contest) {
  const std::string id(contest.at("id").as_string());
  for (const json::value& entry : EntriesOf(call.All(), call.Edition(), contest)) {
    Call entrants = call.As(entry.at("profile_id").as_string());
    entrants.Did(Deed::ContestScored, {id});
    // Settle sets "redeemable" only for a place within a prize bucket, so this deed is for those
    // who won something.
    if (entry.as_object().contains("redeemable")) entrants.Did(Deed::LeaderboardPlaced, {id});
  }
}

void TakeTurn(Call& call, const std::string& id) {
  PutContest(call.All(), call.Edition(), call.Get(CONTESTS, id), call.Now());
  // PutContest changes its own copy, so the contest has to be read again to see the new status.
  const json::object contest = call.Get(CONTESTS, id);
  if (contest.at("status") == "cancelled") Refund(call, contest);
  if (contest.at("status") != "final") return;
  // Must come before TellOfResults, which reads the entries anew and looks for the prizes that are
  // stored here.
  Settle(call.All(), call.Edition(), contest);
  TellOfResults(call, contest);
}

const Moment CONTEST_TURNS{"contest_turns", TakeTurn};

}  // namespace

// Takes the last turn whose time has come, so turns that were missed are passed over at once: a
// contest first put after its end gets the right status straight away. Any status the caller has
// set is replaced.
void PutContest(Documents& documents, const std::string& edition, json::object contest,
                Engine::DateTime now) {
  std::optional<Turn> next;
  for (const Turn& turn : TurnsOf(contest)) {
    if (turn.At > now) {
      next = turn;
      break;
    }
    contest["status"] = turn.To;
  }
  documents.Put(CONTESTS, edition, contest);
  if (next) CONTEST_TURNS.Set(documents, {"", edition, ""}, contest.at("id").as_string(), next->At);
}

// The scores are asked for as of ends_at, not of the later time at which this runs. Each entry is
// marked claimable whatever it held before, so this belongs before any prize is claimed.
void Settle(Documents& documents, const std::string& edition, const json::object& contest) {
  const std::vector<Standing> standings =
      Scores(documents, edition, contest, TimeOf(contest.at("ends_at"))).Standings();
  for (const json::value& stored : EntriesOf(documents, edition, contest)) {
    json::object entry = stored.as_object();
    const int place = PlaceOf(standings, entry.at("profile_id").as_string());
    entry["place"] = place;
    entry["is_final"] = entry["claimable"] = true;
    // Both ends of a bucket belong to it: with buckets 1 to 1 and 2 to 5, place 3 gets the second.
    // If buckets overlap the later one counts, and a place outside them all gets no prize.
    for (const json::value& bucket : contest.at("prize_buckets").as_array())
      if (bucket.at("low_place").as_int64() <= place && place <= bucket.at("high_place").as_int64())
        entry["redeemable"] = bucket.at("redeemable");
    documents.Put(CONTEST_INSTANCES, edition, entry);
  }
}

bool IsOpen(const json::object& contest) {
  return contest.at("status") == "enrolling" || contest.at("status") == "in_progress";
}

// A contest in progress is both open and begun, so this isn't the opposite of IsOpen. A cancelled
// one is neither.
bool HasBegun(const json::object& contest) {
  const json::value& status = contest.at("status");
  return status != "pending" && status != "enrolling" && status != "cancelled";
}

}  // namespace Sandbox
