// Contests to enter, and one's entries in them: joining, the lineup, the prize. All of it is closed to
// guests.
#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/contests/Entries.h"
#include "sandbox/contests/Scores.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// Lets a registered profile list contests, join one, set a lineup and claim a prize. Joining takes
// the fee, raises the player count in the contest and stores an entry; the later handlers load
// that entry and its contest anew, so the stored rows are the state they share. A lineup passes
// through card checks, then the swap count, and only then into the entry. A claim needs a contest
// that is over, not cancelled, and an entry that is final. Each rule that fails throws a Refusal,
// most with one of these codes, before the handler stores its rows.
enum ContestCode {
  CONTEST_NOT_SCORED = 13201,
  CONTEST_NOT_FINISHED = 13202,
  TOO_LITTLE_FOR_THE_FEE = 13205,
  LINEUP_MAX_CHANGES_REACHED = 13207,
  UNREGISTERED_PROFILE = 13209,
  CONTEST_MAX_ENTRIES = 13210,
  CONTEST_CLAIMED = 13211,
  CONTEST_NOT_CLAIMABLE = 13212,
  ALREADY_JOINED = 13213,
  CONTEST_ALREADY_FINISHED = 13214,
  INELIGIBLE_BOOST = 13215,
  OUT_OF_CARD_INSTANCE_LIMIT = 13216,
  MISSING_CARD = 13217,
};

// The guest check runs before the wrapped handler, so the handlers below don't repeat it. A new
// route in Entering needs the same wrapping to stay closed to guests.
Handler ForUsers(Handler answer) {
  return [answer = std::move(answer)](Call& call) {
    if (call.ActingAccount().Kind == GUEST)
      throw Refusal(UNREGISTERED_PROFILE, "Cannot enter contests with unregistered profile");
    return answer(call);
  };
}

// A limit that isn't set, or below 0, is none.
std::optional<std::int64_t> LimitOf(const json::object& contest, std::string_view key) {
  const json::value* limit = contest.if_contains(key);
  // 0 is a real limit: a max_participants of 0 lets nobody in, while -1 lets in any number.
  return limit && limit->as_int64() >= 0 ? std::optional(limit->as_int64()) : std::nullopt;
}

// Only contests that the profile hasn't entered yet are listed, and none that have long been over.
Reply EligibleContests(Call& call) {
  constexpr double DAYS_TOLD = 7;
  Query query = call.Asked();
  // Without an order from the caller, the contests that start first come first.
  if (query.Sorts.empty()) query.Sorts = json::array{json::object{{"contest_start", true}}};
  // This sets the whole condition, so both rules have to stand in it. In SQL, NOT IN matches
  // nothing once the inner list holds a null, so each entry needs its contest_definition_id.
  query.Where =
      "ROW.ends_at > :earliest AND ROW.id NOT IN "
      "(SELECT contest_definition_id FROM contest_instances WHERE app = :app AND profile_id = :me)";
  // The comparison is strict: a contest that ended exactly seven days ago is no longer listed, one
  // that ended six days ago still is.
  query.Values[":earliest"] = (call.Now() - Engine::TimeSpan::FromDays(DAYS_TOLD)).UnixSeconds();
  return call.Page(CONTESTS, query, {"contest_definitions"});
}

// ---- One's entries

json::value Seen(Call& call, json::object entry) {
  // The entry comes by value, so what is added and erased below shapes only the answer and not the
  // row the caller stores.
  const json::object contest = call.Get(CONTESTS, entry.at("contest_definition_id").as_string());
  const Scores scores(call.All(), call.Edition(), contest, call.Now());
  entry["scores"] = scores.Of(entry);
  // A place is worked out from the standings only while the contest runs. Before the start there
  // is none, and a final entry is answered with what it holds already.
  if (HasBegun(contest) && entry.at("is_final") == false)
    entry["place"] = PlaceOf(scores.Standings(), call.Profile());
  entry.erase("held");
  entry["contest_definition"] = contest;
  return entry;
}

json::value FindEntries(Call& call) {
  Query query = call.Asked();
  // Set after the caller's own filter is read, so a profile_id in the request is overwritten and
  // can't bring up another profile's entries.
  query.Filter["profile_id"] = json::string(call.Profile());
  const Found found = call.All().Find(CONTEST_INSTANCES, call.Edition(), query);
  json::array entries;
  // Seen builds the scores of a whole contest for each entry, so the cost grows with the number of
  // entries on the page.
  for (const json::value& entry : call.ById(CONTEST_INSTANCES, found.Ids))
    entries.push_back(Seen(call, entry.as_object()));
  return {{"contest_instances", std::move(entries)}, {"total_count", found.Total}};
}

// Adds the caller's profile to any filter. Join uses it to find an earlier entry, CountClaimable
// to count open prizes.
int CountOwn(Call& call, json::object filter) {
  filter["profile_id"] = json::string(call.Profile());
  return call.Count(CONTEST_INSTANCES, {.Filter = std::move(filter)});
}

// The checks run from the state of the contest to the fee, so a profile that is refused for a
// closed, joined or full contest never reaches the payment.
json::value Join(Call& call) {
  json::object contest = call.Get(CONTESTS, call.Text("contest_definition_id"));
  const std::string id(contest.at("id").as_string());
  if (!IsOpen(contest)) throw Refusal(CONTEST_ALREADY_FINISHED, "This contest is over.");
  if (CountOwn(call, {{"contest_definition_id", id}}) > 0)
    throw Refusal(ALREADY_JOINED, "You are in this contest already.");
  // A reference into the contest, so raising it below changes the object that is stored and
  // answered. Adding keys to the contest in between could leave it dangling.
  std::int64_t& players = contest.at("num_participants").as_int64();
  // Without a limit the fallback is one above the count, which makes the test false: 40 >= 41.
  // With a limit of 100, the profile that finds 99 players gets in and the next is refused.
  if (players >= LimitOf(contest, "max_participants").value_or(players + 1))
    throw Refusal(CONTEST_MAX_ENTRIES, "This contest is full.");

  const json::object& price = contest.at("entry_cost").as_object();
  // Paying comes before the count is raised and before either row is stored, so a refusal here
  // leaves no entry behind.
  call.Pay({.Coins = price.at("coins").to_number<int>(), .Gems = price.at("gems").to_number<int>()},
           "contest/" + id, TOO_LITTLE_FOR_THE_FEE);
  ++players;
  call.Put(CONTESTS, contest);
  const json::object entry = NewEntry(Engine::NewGuid(), call.Profile(), contest);
  call.Put(CONTEST_INSTANCES, entry);
  call.Did(Deed::ContestJoined, {id});
  return {{"contest_instances", {entry}}, {"contest_definitions", {contest}}};
}

// ---- The lineup

// The app sends a lineup by players, each with the slots of his cards. The players are dropped here, since a
// card tells whose it is.
CardsBySlot AskedLineup(Call& call) {
  const json::value* players = call.Body().if_contains("lineup");
  // A missing lineup is refused, but an empty object passes and gives an empty lineup, which is
  // how a lineup is cleared.
  if (!players || !players->is_object()) throw Refusal(MISSING_FIELD, "\"lineup\" is missing");
  CardsBySlot lineup;
  // The JSON accessors throw when a key is missing or a value has the wrong kind. Catching that
  // here turns a malformed lineup into a refusal. For example, {"p": {"definition_ids": {"c": [1,
  // 2]}}} puts card c into slots 1 and 2.
  try {
    for (const auto& [key, player] : players->get_object())
      for (const auto& [card, slots] : player.at("definition_ids").as_object())
        for (const json::value& slot : slots.as_array()) lineup.emplace(slot.to_number<int>(), card);
  } catch (const std::exception&) {
    throw Refusal(MODEL_VALIDATION, "A lineup names its players, each with the slots of his cards.");
  }
  return lineup;
}

// Turns slots into copies per card: a in slots 1 and 2 and b in slot 5 give a = 2 and b = 1.
// CheckCards and SwapsBetween both count this way.
std::map<std::string, int> CopiesIn(const CardsBySlot& lineup) {
  std::map<std::string, int> copies;
  for (const auto& [slot, card] : lineup) ++copies[card];
  return copies;
}

// Works in two passes: first over the different cards, for ownership, boost and copies, then over
// the slots. The first pass fills the map of cards that the second reads, so their order matters.
void CheckCards(Call& call, const json::object& contest, const CardsBySlot& lineup) {
  const json::array& slots = contest.at("contest_entry_slots").as_array();
  const json::value* boost = contest.if_contains("max_boost");
  const std::optional<std::int64_t> most = LimitOf(contest, "card_instance_limit");
  std::map<std::string, json::object> cards;
  for (const auto& [id, copies] : CopiesIn(lineup)) {
    // One holding must cover all the slots a card fills: a card in three slots needs a count of at
    // least 3.
    const bool hasThem = call.All()
                             .Tables()
                             .Run("SELECT 1 FROM holdings WHERE profile = ? AND card = ? AND count >= ?",
                                  call.Profile(), id, copies)
                             .Next();
    if (!hasThem) throw Refusal(MISSING_CARD, "You don't have one of these cards.");
    const json::object& card = cards[id] = call.Get(CARDS, id);
    // Without max_boost there is no cap, and a card exactly at the cap passes.
    if (boost && card.at("calculated_boost").to_number<double>() > boost->to_number<double>())
      throw Refusal(INELIGIBLE_BOOST, "The boost of one of these cards is too high.");
    // A limit of 2 allows two copies and refuses the third.
    if (most && copies > *most)
      throw Refusal(OUT_OF_CARD_INSTANCE_LIMIT, "One of these cards stands in too many slots.");
  }
  for (const auto& [number, card] : lineup) {
    const auto slot =
        std::ranges::find_if(slots, [&](const json::value& one) { return one.at("number") == number; });
    // The test for a missing slot has to come first, since the iterator can't be read at the end.
    // An unknown slot number and an unfit card get the same refusal.
    if (slot == slots.end() || !Fits(slot->as_object(), cards.at(card)))
      throw Refusal(MODEL_VALIDATION, fmt::format("Slot {} doesn't take this card.", number));
  }
}

// A card that moves to another slot costs nothing, nor does one that leaves.
int SwapsBetween(const CardsBySlot& before, const CardsBySlot& after) {
  // Counts the copies that are new. From a, b to b, c is one swap, for c; from one a to three is
  // two swaps.
  const std::map<std::string, int> had = CopiesIn(before);
  int swaps = 0;
  for (const auto& [card, copies] : CopiesIn(after)) {
    const auto old = had.find(card);
    // Cut off at 0 per card, so that copies taken out of one card don't pay for copies added of
    // another.
    swaps += std::max(0, copies - (old == had.end() ? 0 : old->second));
  }
  return swaps;
}

// Changes count as swaps once the contest has begun, except for a first lineup.
void CountSwaps(const json::object& contest, const CardsBySlot& after, json::object& entry) {
  // The old lineup is read from the entry, so this has to run before SetLineup puts the new one
  // there.
  const CardsBySlot before = LineupOf(entry);
  std::int64_t& used = entry.at("swap_count").as_int64();
  // A lineup that was emptied after the start isn't a first one, since UpdateLineup leaves
  // "initialized" true then. Filling it again counts each card as a swap.
  const bool isFirst = entry.at("initialized") == false && before.empty() && used == 0;
  if (!HasBegun(contest) || isFirst || before == after) return;
  const int swaps = SwapsBetween(before, after);
  const std::optional<std::int64_t> most = LimitOf(contest, "max_swap_count");
  // With 3 of 5 used, two more swaps pass and three are refused. Once all 5 are used, a change
  // that would cost nothing is refused too.
  if (most && (used >= *most || used + swaps > *most))
    throw Refusal(LINEUP_MAX_CHANGES_REACHED, "You have no more swaps for this.");
  // Changes the entry in place; it lasts only because UpdateLineup stores the entry afterwards.
  used += swaps;
}

json::value UpdateLineup(Call& call) {
  json::object entry = call.GetOwn(CONTEST_INSTANCES, call.Text("contest_instance_id"));
  const json::object contest = call.Get(CONTESTS, entry.at("contest_definition_id").as_string());
  if (!IsOpen(contest)) throw Refusal(CONTEST_ALREADY_FINISHED, "This contest is over.");
  const CardsBySlot lineup = AskedLineup(call);
  CheckCards(call, contest, lineup);
  CountSwaps(contest, lineup, entry);
  SetLineup(call.All(), call.Edition(), entry, lineup, call.Now());
  // Emptying the lineup before the start makes the entry new again. After the start it stays
  // initialized, or clearing it would win back the free first lineup.
  entry["initialized"] = !lineup.empty() || (HasBegun(contest) && entry.at("initialized") == true);
  call.Put(CONTEST_INSTANCES, entry);
  return {{"contest_instances", {Seen(call, entry)}}};
}

// ---- The prize

json::value ClaimPrize(Call& call) {
  json::object entry = call.GetOwn(CONTEST_INSTANCES, call.Text("id"));
  const json::object contest = call.Get(CONTESTS, entry.at("contest_definition_id").as_string());
  // Tested first, so a cancelled contest gives this answer whatever its entry says.
  if (contest.at("status") == "cancelled")
    throw Refusal(CONTEST_NOT_CLAIMABLE, "This contest was cancelled.");
  if (IsOpen(contest)) throw Refusal(CONTEST_NOT_FINISHED, "This contest isn't over yet.");
  // Being over isn't enough: the entry must also be final, for until then the places can still be
  // unknown.
  if (entry.at("is_final") == false) throw Refusal(CONTEST_NOT_SCORED, "The places aren't known yet.");
  if (entry.at("claimed") == true) throw Refusal(CONTEST_CLAIMED, "You have claimed this prize already.");

  // The entry is marked and stored before anything is given, so a later claim finds it claimed.
  // "claimable" is cleared along with it because CountClaimable counts by that field.
  entry["claimed"] = true;
  entry["claimable"] = false;
  call.Put(CONTEST_INSTANCES, entry);
  json::object answer{{"id", entry.at("id")}};
  // An entry without a prize can be claimed as well; the answer then holds only its id.
  if (const json::value* prize = entry.if_contains("redeemable"))
    answer["redemption_response"] =
        call.Give(prize->as_object(), fmt::format("contest/{}/prize", contest.at("id").as_string()));
  return answer;
}

json::value CountClaimable(Call& call) {
  return {{"count", CountOwn(call, {{"claimable", true}})}};
}

void Entering(Service& service) {
  service.Post("contest_definitions/eligible", ForUsers(EligibleContests));
  // Both paths lead to the same search.
  service.Post("contest_instances/find", ForUsers(FindEntries));
  service.Post("contest_instances/find_instances", ForUsers(FindEntries));
  service.Post("contest_instances/join", ForUsers(Join));
  service.Post("contest_instances/update_lineup", ForUsers(UpdateLineup));
  service.Post("contest_instances/claim", ForUsers(ClaimPrize));
  service.Get("contest_instances/claimable_count", ForUsers(CountClaimable));
}

const ServiceFile ENTERING{"contests", Entering};

}  // namespace
}  // namespace Sandbox
