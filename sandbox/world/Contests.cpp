// Contests: the kinds that come back week by week, so that on any day there is one to enter, one that runs
// and one that has ended; and those that Marlow is in.
#include "sandbox/contests/Contests.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/contests/Entries.h"
#include "sandbox/contests/Games.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Feeds.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Scoring.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

using Engine::DateTime;
using Engine::TimeSpan;

// It can't be 0, because 0 swaps is a rule of its own: One Shot has it.
constexpr int NO_LIMIT = -1;

// ---- What a contest asks for, and what it gives

// A slot takes a range of positions, by default all. The other fields narrow it down to few cards.
struct SlotPlan {
  // Both ends are included, and both are places in POSITIONS.
  int FirstPosition = 0, LastPosition = std::size(POSITIONS) - 1;
  // A place in RARITIES: this parallel and those after it are allowed, and 0 allows all.
  int PlainestParallel = 0;
  bool IsForOneTeam = false;
  int NamedCards = 0;  // that many of the latest set, and no others
};
constexpr SlotPlan GUARD{0, 1}, WING{2, 4}, CENTRE{5, 6}, ROVER{7, 9}, ANYBODY{};
constexpr SlotPlan FIVE[] = {GUARD, WING, CENTRE, ROVER, ANYBODY};
constexpr SlotPlan SEVEN[] = {GUARD, GUARD, WING, WING, CENTRE, ROVER, ANYBODY};
// In order: a card from parallel 6 on, one at positions 0 to 1 from parallel 4 on, one of the
// first team, and one of six named cards.
constexpr SlotPlan PICKY[] = {{0, 9, 6}, {0, 1, 4}, {.IsForOneTeam = true}, {.NamedCards = 6}};

// A plan covers the places from just after the previous plan's LastPlace up to its own, so the
// plans of a contest must stand in rising order. FOR_MANY gives prizes for place 1, places 2 to 10
// and places 11 to 100.
struct PrizePlan {
  int LastPlace;
  int Coins = 0, Gems = 0, Packs = 0;
  bool HasCard = false;  // a rare one of the latest set
};
constexpr PrizePlan FOR_MANY[] = {{1, 2000, 0, 2}, {10, 750, 0, 1}, {100, 150}};
constexpr PrizePlan FOR_THE_UPPER_HALF[] = {{1, 2000, 0, 2}, {10, 750, 0, 1}, {30, 150}};
constexpr PrizePlan FOR_FEW[] = {{1, 1000, 0, 1}, {10, 150}};
constexpr PrizePlan FOR_THE_BEST[] = {{1, 0, 100, 3}, {3, 1000, 0, 1}};
// The last range is far longer than any of the plans' numbers of players, so that everybody gets
// something.
constexpr PrizePlan FOR_ALL[] = {
    {1, 5000, 250, 3, true}, {5, 2500, 50, 2}, {25, 1000, 0, 1}, {1'000'000, 50}};

// A 0 in MostPlayers, LeastPlayers or InstanceLimit means that there is no such rule, and
// MakeContest then leaves the field out. Swaps differs, and uses NO_LIMIT for this.
struct ContestPlan {
  const char *Name, *Description;
  int Coins, Gems;
  int Swaps;
  int Players, MostPlayers, LeastPlayers;
  double MaxBoost;  // 0: none
  int InstanceLimit;
  bool HasFeed;
  std::span<const SlotPlan> Slots;
  std::span<const PrizePlan> Prizes;
  const char* Rubric = DEFAULT_RUBRIC;
};
// The values are places in PLANS, so both must keep the same order. AddContestOf also turns a
// day's number into one of them.
enum Plan { OPEN_HOUSE, COIN_CLASH, ONE_SHOT, GRAND_TOUR, INNER_CIRCLE, RARE_AIR, SMALL_HOURS };
// There is a plan for each day of the week.
constexpr ContestPlan PLANS[] = {
    {"Open House", "Free for everybody. Change your lineup as often as you like.", 0, 0, NO_LIMIT, 60, 0, 0,
     0, 0, true, FIVE, FOR_THE_UPPER_HALF},
    {"Coin Clash", "Three swaps, no card twice, and no boost above 1.5.", 500, 0, 3, 120, 200, 0, 1.5, 1,
     false, FIVE, FOR_MANY},
    {"One Shot", "Set your lineup once. After the start it stays as it is.", 0, 25, 0, 40, 100, 0, 0, 0,
     false, FIVE, FOR_THE_BEST, DEFENCE_RUBRIC},
    {"Grand Tour", "Seven cards, five swaps, and something for everybody.", 300, 10, 5, 280, 0, 0, 0, 2, true,
     SEVEN, FOR_ALL},
    {"Inner Circle", "Fifty seats, and all of them are taken.", 0, 0, 2, 50, 50, 0, 0, 0, false, FIVE,
     FOR_THE_BEST},
    {"Rare Air", "For those who have collected what few have.", 0, 0, NO_LIMIT, 30, 0, 0, 0, 0, false, PICKY,
     FOR_THE_BEST},
    {"Small Hours", "Needs twenty players. Otherwise it is called off, and you get your coins back.", 100, 0,
     1, 19, 0, 20, 0, 0, false, FIVE, FOR_FEW},
};

json::object Filters(const Edition& edition, const SlotPlan& slot) {
  json::array positions, parallels, cards;
  // A range that covers all positions is written as an empty list, which sets no limit, instead of
  // naming each of them.
  if (slot.FirstPosition > 0 || slot.LastPosition + 1 < int(std::size(POSITIONS)))
    for (int position = slot.FirstPosition; position <= slot.LastPosition; ++position)
      positions.emplace_back(POSITIONS[position].Id);
  if (slot.PlainestParallel > 0)
    for (int parallel = slot.PlainestParallel; parallel < int(std::size(RARITIES)); ++parallel)
      parallels.emplace_back(RARITIES[parallel].Id);
  // The "sets" filter carries ids of cards here, not of sets. They are taken from the front of
  // edition.Cards, where the latest set stands.
  for (int card = 0; card < slot.NamedCards; ++card) cards.emplace_back(edition.Cards[card].Id);
  json::object filters{{"positions", positions}, {"parallels", parallels}, {"sets", cards}};
  if (slot.IsForOneTeam) filters["affiliations"] = json::array{edition.Teams.front().Id};
  return filters;
}

// Amounts of 0 are left out, so a prize holds only what is really given. Packs and cards are
// objects that map an id to a number.
json::object Prize(const Edition& edition, const PrizePlan& plan) {
  json::object prize;
  if (plan.Coins) prize["coins"] = plan.Coins;
  if (plan.Gems) prize["gems"] = plan.Gems;
  if (plan.Packs) prize["packs"].emplace_object()[edition.Prefix + "pack-1"] = plan.Packs;
  // Takes the first card of the sixth variant of the latest set, so that set needs at least six
  // variants, and the sixth needs a card.
  if (plan.HasCard)
    prize["collectibles"].emplace_object()[edition.Cards[edition.Sets[0].Variants[5].Cards[0]].Id] = 1;
  return prize;
}

// ---- Contests with their games

struct Dates {
  DateTime Start;
  // With the usual numbers the first game starts half an hour after the contest and the eighth
  // 23.25 hours after it (0.5 + 7 * 3.25), so a contest takes about a day.
  int Games = 8;
  double HoursBetween = 3.25;
  int Season = 2;
};

// Stores the games, and the feed if there is one, but only returns the contest: the caller may
// still change it and must then hand it to PutContest. The ids of games and feed derive from the
// contest's id, so making the contest again writes to the same feed.
json::object MakeContest(Documents& documents, const Edition& edition, const std::string& id, Plan kind,
                         const Dates& dates) {
  constexpr double DAYS_TO_ENTER = 7;
  const ContestPlan& plan = PLANS[kind];
  json::array games, slots, prizes;
  DateTime end;
  for (int number = 0; number < dates.Games; ++number) {
    const DateTime start = dates.Start + TimeSpan::FromHours(0.5 + number * dates.HoursBetween);
    const json::object game = MakeGame(edition, id, number, start);
    documents.Put(CONTEST_GAMES, edition.Key, game);
    games.push_back(game.at("id"));
    // After the loop this is the end of the last game, which becomes the end of the contest.
    end = EndOf(game);
  }
  for (const SlotPlan& slot : plan.Slots)
    slots.push_back({{"number", slots.size() + 1}, {"filters", Filters(edition, slot)}});
  // Each range starts where the one before ended: after LastPlace 1 the next "low_place" is 2, and
  // after 10 it is 11.
  int place = 1;
  for (const PrizePlan& prize : plan.Prizes) {
    prizes.push_back(
        {{"low_place", place}, {"high_place", prize.LastPlace}, {"redeemable", Prize(edition, prize)}});
    place = prize.LastPlace + 1;
  }

  // The prefix is cut off the id and put in front again, so that it appears once: "contest-3" gets
  // "feed-contest-3" behind the prefix. The id must therefore begin with the edition's prefix.
  if (plan.HasFeed)
    documents.Put(FEED_DEFINITIONS, edition.Key,
                  NewFeed(edition.Prefix + "feed-" + id.substr(edition.Prefix.size()), "contest", id));

  // "num_participants" and "sample_players" start out equal. For Marlow's contests Add raises the
  // first alone, since he isn't one of the sample players. "top_prize" is that of the first range,
  // so a plan needs at least one prize.
  json::object contest{
      {"id", id},
      {"display_name", plan.Name},
      {"description", plan.Description},
      {"season_type", "season"},
      {"season", dates.Season},
      {"num_participants", plan.Players},
      {"sample_players", plan.Players},
      {"opens_at", TimeText(dates.Start - TimeSpan::FromDays(DAYS_TO_ENTER))},
      {"contest_start", TimeText(dates.Start)},
      {"ends_at", TimeText(end)},
      {"entry_cost",
       {{"free", plan.Coins == 0 && plan.Gems == 0}, {"coins", plan.Coins}, {"gems", plan.Gems}}},
      {"top_prize", prizes.front().at("redeemable")},
      {"prize_buckets", prizes},
      {"contest_entry_slots", slots},
      {"game_ids", games},
      {"enable_feed", plan.HasFeed},
      {"scoring_rubric_id", plan.Rubric}};
  // Rules that don't apply are left out instead of being written as 0. A swap count of 0 is
  // written, because it forbids swaps.
  if (plan.Swaps != NO_LIMIT) contest["max_swap_count"] = plan.Swaps;
  if (plan.MostPlayers) contest["max_participants"] = plan.MostPlayers;
  if (plan.LeastPlayers) contest["least_participants"] = plan.LeastPlayers;
  if (plan.MaxBoost > 0) contest["max_boost"] = plan.MaxBoost;
  if (plan.InstanceLimit) contest["card_instance_limit"] = plan.InstanceLimit;
  return contest;
}

// Whether a clock that was ahead has ended the contest before its day, with nobody in it.
bool IsSpoilt(Documents& documents, const Edition& edition, const json::object& contest, DateTime now) {
  // A contest that still waits for its start is in order, and so is one whose start has passed.
  // What remains has moved on although its start is still ahead.
  const json::value& status = contest.at("status");
  if (status == "pending" || status == "enrolling" || TimeOf(contest.at("contest_start")) <= now)
    return false;
  // A single entry is enough to keep the contest, as making it anew would pull it from under
  // whoever entered.
  const json::object ofIt{{"contest_definition_id", contest.at("id")}};
  return documents.Count(CONTEST_INSTANCES, edition.Key, {.Filter = ofIt}) == 0;
}

// Adds the contest that starts on the evening of this day. Its id holds the day's number, so that it is made
// once.
void AddContestOf(Documents& documents, const Edition& edition, DateTime day, DateTime now) {
  constexpr double EVENING = 18;
  constexpr int KINDS = std::size(PLANS);
  // Counts days since 1970, which today gives numbers far above those of Marlow's samples, so the
  // two kinds of "contest-" ids don't meet.
  const int number = int(day.UnixSeconds() / DAY);
  const std::string id = fmt::format("{}contest-{}", edition.Prefix, number);
  const std::optional<json::object> present = documents.Get(CONTESTS, edition.Key, id);
  if (present && !IsSpoilt(documents, edition, *present, now)) return;
  const Dates dates{.Start = day.Date() + TimeSpan::FromHours(EVENING)};
  // In C++ the remainder of a negative number is negative, so KINDS is added before the second
  // remainder. Day 10 gives 3, GRAND_TOUR, and day -1 gives -1 + 7 = 6, SMALL_HOURS.
  const Plan kind = Plan((number % KINDS + KINDS) % KINDS);  // days before 1970 have numbers below 0
  PutContest(documents, edition.Key, MakeContest(documents, edition, id, kind, dates), now);
}

// Entry opens seven days before the start, so the contest eight days ahead opens tomorrow evening.
constexpr int DAYS_AHEAD = 8;  // the last one can't be entered yet

void AddComingContests(Call& call, const Chance&) {
  // Starts from today and not just from the last day, so that gaps are filled and spoilt contests
  // are made anew. Those in order are left alone by AddContestOf.
  for (int ahead = 0; ahead <= DAYS_AHEAD; ++ahead)
    AddContestOf(call.All(), EditionOf(call.Edition()), call.Now() + TimeSpan::FromDays(ahead), call.Now());
}

const Daily DAYS_CONTESTS{"contests", Daily::ForEdition, AddComingContests};

// ---- Marlow's

enum Lineup { NOT_IN, UNSET, SET, SWAPPED };

struct SampleContest {
  Plan Kind;
  // Below 0 the start is still to come: -30 means in thirty hours.
  double HoursAgo;  // since its start
  // NOT_IN makes no entry, UNSET an entry without cards, SET one with a lineup from the start, and
  // SWAPPED one whose lineup was changed three days later.
  Lineup Marlows;
  // Matters only if the contest is final by the time it is made.
  bool IsClaimed = false;
  int Season = 2;
  int Games = 8;
  double HoursBetween = 3.25;
  int Players = 0;  // 0: as many as there usually are
};
// These contests have the ids "contest-1", "contest-2"…: only ever add to the end.
constexpr double WEEKS = 7 * 24;
// The times decide the state in which a contest is found. Open House at 20 hours still runs, as
// its last game starts after 23.25 hours, while those that began three or more days ago with the
// usual games are over.
constexpr SampleContest SAMPLES[] = {
    {GRAND_TOUR, 2 * WEEKS, SWAPPED, false, 2, 14, 48},  // runs for four weeks
    {OPEN_HOUSE, -2 * WEEKS, NOT_IN},
    {OPEN_HOUSE, 20, SET},
    {ONE_SHOT, 4, UNSET},
    {COIN_CLASH, -30, UNSET},
    {OPEN_HOUSE, 3 * 24, SET},
    {INNER_CIRCLE, 4 * 24, SET},
    {.Kind = SMALL_HOURS, .HoursAgo = 2 * 24, .Marlows = UNSET, .Players = 6},  // too few
    {GRAND_TOUR, 5 * WEEKS, SET, true, 1},
    {COIN_CLASH, 6 * WEEKS, SET, true, 1},
    {OPEN_HOUSE, 7 * WEEKS, SET, true, 1},
    {ONE_SHOT, 8 * WEEKS, SET, true, 1},
    {OPEN_HOUSE, 9 * WEEKS, SET, true, 1},
};

class MarlowsContests {
 public:
  MarlowsContests(const Edition& edition, Documents& documents, DateTime now)
      : edition(edition), documents(documents), now(now), marlow(MarlowsProfile(edition)) {}

  void Fill() {
    for (int number = 1; number <= int(std::size(SAMPLES)); ++number) {
      const std::string id = fmt::format("{}contest-{}", edition.Prefix, number);
      if (!documents.Get(CONTESTS, edition.Key, id)) Add(id, number, SAMPLES[number - 1]);
    }
  }

 private:
  // The order matters: the contest is stored first, then the entry with its lineup, and only then
  // is a finished contest settled, so that Marlow's entry is there to be counted.
  void Add(const std::string& id, int number, const SampleContest& sample) {
    const DateTime start = now - TimeSpan::FromHours(sample.HoursAgo);
    json::object contest = MakeContest(documents, edition, id, sample.Kind,
                                       {start, sample.Games, sample.HoursBetween, sample.Season});
    if (sample.Players) contest["num_participants"] = contest["sample_players"] = sample.Players;
    // Marlow comes on top of the sample players. Small Hours has 6 + 1 = 7 here, still below the
    // twenty it needs.
    if (sample.Marlows != NOT_IN) contest.at("num_participants").as_int64() += 1;
    // Without this, the contest two weeks ahead would open only in a week.
    if (start > now) contest["opens_at"] = TimeText(now);
    PutContest(documents, edition.Key, contest, now);
    if (sample.Marlows == NOT_IN) return;

    json::object entry = NewEntry(fmt::format("{}entry-{}", edition.Prefix, number), marlow, contest);
    if (sample.Marlows != UNSET) {
      SetLineup(documents, edition.Key, entry, Choose(contest, 0), start);
      entry["initialized"] = true;
    }
    // The start must lie more than three days back, or the swap would be in the future. The one
    // sample that uses this began two weeks ago.
    if (sample.Marlows == SWAPPED) {
      SetLineup(documents, edition.Key, entry, Choose(contest, 1), start + TimeSpan::FromDays(3));
      entry["swap_count"] = 1;
    }
    documents.Put(CONTEST_INSTANCES, edition.Key, entry);
    // The contest is read back because MakeContest gives it no status; the stored one has it.
    contest = documents.Get(CONTESTS, edition.Key, id).value();
    if (contest.at("status") == "final")
      Conclude(contest, std::string(entry.at("id").as_string()), sample.IsClaimed);
  }

  void Conclude(const json::object& contest, const std::string& entryId, bool isClaimed) {
    Settle(documents, edition.Key, contest);
    if (!isClaimed) return;
    // The entry is read again, since the copy in Add is from before Settle and writing it back
    // would undo what was settled.
    json::object entry = documents.Get(CONTEST_INSTANCES, edition.Key, entryId).value();
    entry["claimed"] = true;
    entry["claimable"] = false;
    documents.Put(CONTEST_INSTANCES, edition.Key, entry);
  }

  // Marlow puts into each slot the first of his cards that fits. In the first slot he passes some over.
  CardsBySlot Choose(const json::object& contest, int passedOver) {
    // Goes by slot number. A slot that no card fits is missing from it, so a lineup can be
    // incomplete.
    CardsBySlot lineup;
    const json::value* most = contest.if_contains("max_boost");
    for (const json::value& slot : contest.at("contest_entry_slots").as_array()) {
      for (const json::value& card : Cards()) {
        const std::string id(card.at("id").as_string());
        // A card goes into one slot at most, even if Marlow has several copies.
        const bool isTaken = std::ranges::any_of(lineup, [&](const auto& held) { return held.second == id; });
        // A boost equal to the limit is still allowed: with 1.5 as the limit, a card of 1.5 may
        // play.
        if (isTaken || !Fits(slot.as_object(), card.as_object()) ||
            (most && card.at("calculated_boost").to_number<double>() > most->to_number<double>()))
          continue;
        // Counts only while no slot is filled. With passedOver at 1 the first card that fits is
        // skipped and the second taken, so the swapped lineup differs from the first. The skipped
        // card may still go into a later slot.
        if (lineup.empty() && passedOver-- > 0) continue;
        lineup[slot.at("number").to_number<int>()] = id;
        break;
      }
    }
    return lineup;
  }

  // The cards are looked up once and kept, because Choose asks for them again for each slot. If
  // Marlow has none, each call searches anew.
  const json::array& Cards() {
    if (!cards.empty()) return cards;
    // "my_owned_count" is counted for ":me", so Marlow's profile must be bound to it. The order by
    // boost is what makes the first fitting card in Choose the strongest one.
    const Query query{.Filter = {{"my_owned_count", {{"gt", 0}}}, {"is_scoring", true}},
                      .Sorts = json::array{json::object{{"boost", false}}},
                      .Values = {{":me", json::string(marlow)}}};
    cards = json::parse(documents.Texts(CARDS, edition.Key, documents.Find(CARDS, edition.Key, query).Ids))
                .as_array();
    return cards;
  }

  const Edition& edition;
  Documents& documents;
  DateTime now;
  std::string marlow;
  json::array cards;  // his, the highest boost first
};

// Contests that are there already go on as they are, with their entries.
void FillContests(Documents& documents) {
  // Cut down to the full minute, so that the samples' start times, which are reckoned from it,
  // have no odd seconds.
  const DateTime now = DateTime::FromUnixSeconds(std::floor(Engine::UtcNow().UnixSeconds() / 60) * 60);
  for (const Edition& edition : Editions()) {
    // Goes back as many days as there are plans, so that each kind has already been held once when
    // the samples are filled in.
    for (int day = -int(std::size(PLANS)); day <= DAYS_AHEAD; ++day)
      AddContestOf(documents, edition, now + TimeSpan::FromDays(day), now);
    // A new object for each edition, as the cards it keeps belong to that edition alone.
    MarlowsContests(edition, documents, now).Fill();
  }
}

}  // namespace

const Theme CONTESTS_AND_ENTRIES{"contests", 1, FillContests, nullptr};

}  // namespace Sandbox::World
