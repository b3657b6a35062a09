// Missions: those that there are, with everything that can be counted, and Marlow's, in every state.
#include "sandbox/world/Missions.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Builds the mission definitions of each edition and gives the sample user a few missions in
// progress or ready to claim. FillMissions walks the entries of a MissionPlan, turns each into a
// JSON definition with its tasks, and replaces the stored definitions with the result. The user's
// own missions go through PeriodOf and NewMission, which also serve callers outside, and are then
// given their progress. The value here is -1 because 0 is a real progress: a mission that he has
// but hasn't begun.
constexpr int NOT_MARLOWS = -1;

// Entries are filled by position, so the order of the fields matters. Those with a default stand
// last, and an entry that needs a late one must spell out those before it, as "Early bird" does to
// reach its 72 hours.
struct MissionEntry {
  const char *Title, *Short, *Long;
  const char* Periodicity;
  const char* Tracked;
  int Required;
  const char* Link;
  json::object Gives;
  int Marlow = NOT_MARLOWS;           // how far he is
  std::vector<std::string> Ids = {};  // of what counts; none: everything of that kind does
  bool IsFirstStep = false;
  int HoursToFinish = 0;
};

class MissionPlan {
 public:
  explicit MissionPlan(const Edition& edition) : edition(edition) {}

  // Missions have the ids "mission-01", "mission-02"…, which the ledger keeps: only ever add to the end.
  std::vector<MissionEntry> Entries() const {
    // Only the wording depends on these two. The list keeps the same length and order in every
    // edition, since the place of an entry makes its id; FillMissions leaves out what doesn't
    // apply.
    const bool plays = edition.HasContests, spins = edition.HasWheel;
    return {
        {spins ? "Round and round" : "Lucky ticket",
         spins ? "Spin the prize wheel." : "Win a prize with a ticket.",
         spins ? "One spin is enough. Tickets come back by themselves."
               : "One prize is enough. Tickets come back by themselves.",
         "daily",
         "wheel_spin",
         1,
         "wheel",
         {{"coins", 200}},
         0},
        {"Fresh foil",
         "Open two packs.",
         "Any packs will do, also those you were given.",
         "daily",
         "pack_open",
         2,
         "store",
         {{"gems", 5}},
         2},
        {"Knock, knock", "Offer somebody a trade.", "", "daily", "trade_sent", 1, "trade", {{"coins", 150}}},
        {"Say something",
         "Write a comment.",
         plays ? "Under the news, in a contest or beneath a trade." : "Under the news or beneath a trade.",
         "daily",
         "feed_comment",
         1,
         "news",
         {{"coins", 100}}},
        {"What's inside?",
         "Open the mystery box.",
         "A new one comes every few hours.",
         "daily",
         "mystery_box",
         1,
         "home",
         {{"coins", 120}}},
        {"Window shopping",
         "Buy anything in the store.",
         "",
         "daily",
         "item_purchased",
         1,
         "store",
         {{"coins", 250}},
         1},

        {"Handshake", "Complete two trades.", "It counts whoever made the offer.", "weekly", "trade_accepted",
         2, "tradefeed", Counts("packs", {Id("pack", 1)}), 1},
        {"Hot press",
         "Make something in the workshop.",
         "",
         "weekly",
         "card_fusion",
         1,
         "fusion",
         {{"coins", 600}, {"gems", 10}}},
        {"Line up",
         "Join a contest.",
         "Your lineup may change until the first game begins.",
         "weekly",
         "contest_joined",
         1,
         "contests",
         {{"gems", 15}},
         1},
        {"Three of a set",
         "Collect these three cards.",
         "Packs of the latest set hold them all.",
         "weekly",
         "collectible",
         1,
         "sets",
         Counts("collectibles", {Card(4, 0)}),
         0,
         {Card(0, 3), Card(0, 4), Card(0, 5)}},
        {"Early bird",
         "Buy three packs before Wednesday.",
         "",
         "weekly",
         "pack_purchase",
         3,
         "store",
         {{"coins", 900}},
         NOT_MARLOWS,
         {},
         false,
         72},

        {"On the board",
         "Score in three contests.",
         "",
         "monthly",
         "contest_scoring",
         3,
         "contests",
         {{"gems", 40}},
         2},
        {"Among the best", "Win a prize in a contest.", "Every place that has a prize counts.", "monthly",
         "leaderboard", 1, "contests", Counts("packs", {Id("pack", 2)})},
        {"Busy month",
         "Finish ten missions.",
         "Those of the day and the week count alike.",
         "monthly",
         "quest_complete",
         10,
         "home",
         {{"coins", 3000}},
         6},
        {"Open house",
         "Make a showcase.",
         "",
         "monthly",
         "curated_collection",
         1,
         "collection",
         {{"coins", 500}}},

        {"Season ticket",
         "Collect a hundred cards this year.",
         "Traded and crafted ones count too.",
         "yearly",
         "collectible",
         100,
         "store",
         {{"coins", 5000}, {"customization_unlocks", {{"avatar", json::array{AvatarId(14), AvatarId(15)}}}}},
         64},

        {"New faces",
         "Unlock three avatars or titles.",
         "",
         "foreverly",
         "customization",
         3,
         "profile",
         {{"coins", 400}},
         1},
        {"Silverware",
         "Earn these two trophies.",
         "One waits at the end of a campaign, the other in a set.",
         "foreverly",
         "trophy_earned",
         1,
         "trophies",
         {{"gems", 50}},
         NOT_MARLOWS,
         {Id("trophy", 9), Id("trophy", 13)}},
        {"Pack rat", "Open fifty packs.", "", "foreverly", "pack_open", 50, "store",
         Counts("packs", {Id("pack", 3), Id("pack", 6)}), 50},

        {"First foil",
         "Open your first pack.",
         "The store has a free one every day.",
         "foreverly",
         "pack_open",
         1,
         "store",
         {{"coins", 300}},
         1,
         {},
         true},
        {"First words",
         "Comment on the news.",
         "Say hello to the others. Comments elsewhere count too.",
         "foreverly",
         "feed_comment",
         1,
         "news",
         {{"coins", 100}},
         0,
         {},
         true},
        {"First deal",
         "Offer your first trade.",
         "Choose somebody who needs what you have twice.",
         "foreverly",
         "trade_sent",
         1,
         "trade",
         {{"gems", 10}},
         1,
         {},
         true},
    };
  }

  std::string Id(const char* kind, int number) const {
    return fmt::format("{}{}-{}", edition.Prefix, kind, number);
  }
  // Places count from 0 and ids from 1, with at least two digits: place 0 gives "mission-01" and
  // place 9 gives "mission-10", each after the edition's prefix.
  std::string DefinitionId(std::size_t place) const {
    return fmt::format("{}mission-{:02}", edition.Prefix, place + 1);
  }

 private:
  // Missions name cards of the latest set.
  std::string Card(int parallel, int place) const {
    // The place counts within one parallel of the set, not within the whole set, and must be
    // smaller than the number of cards in that parallel.
    return edition.Cards[edition.Sets.front().Variants[parallel].Cards[place]].Id;
  }
  // One of each id, under the kind: "packs" with the ids of packs 3 and 6 gives {"packs": {pack 3:
  // 1, pack 6: 1}}. An id given twice still counts as one.
  static json::object Counts(const char* kind, const std::vector<std::string>& ids) {
    json::object counts, bundle;
    for (const std::string& id : ids) counts[id] = 1;
    bundle[kind] = std::move(counts);
    return bundle;
  }

  const Edition& edition;
};

// Each thing that is named has a task of its own, and counts as soon as it is there.
json::array TasksOf(const MissionEntry& entry) {
  const auto task = [&](json::array ids) {
    return json::object{
        {"required_count", entry.Required}, {"tracked_type", entry.Tracked}, {"tracked_ids", std::move(ids)}};
  };
  // The required count applies to each task, not to their sum. "Three of a set" names three cards
  // and requires 1, so it gets three tasks of one card each. "Season ticket" names nothing, so it
  // gets a single task that requires 100 and has no ids.
  json::array tasks;
  for (const std::string& id : entry.Ids) tasks.push_back(task({json::string(id)}));
  if (tasks.empty()) tasks.push_back(task({}));
  return tasks;
}

// The periodicity is wrapped in a string_view so that its text is compared and not the address of
// a literal. "hours_to_finish" is written even when it is 0, because NewMission reads it with
// at(), which throws when a key is missing.
json::object DefinitionOf(const Edition& edition, const std::string& id, const MissionEntry& entry) {
  return {{"id", id},
          {"app", edition.Key},
          {"name", entry.Title},
          {"status", "active"},
          {"periodicity", entry.Periodicity},
          {"reoccuring", std::string_view(entry.Periodicity) != "foreverly"},
          {"selection_weight", 1.0},
          {"title", entry.Title},
          {"short_description", entry.Short},
          {"long_description", entry.Long},
          {"redeemable", entry.Gives},
          {"deep_link", entry.Link},
          {"is_ftue", entry.IsFirstStep},
          {"hours_to_finish", entry.HoursToFinish},
          {"tasks", TasksOf(entry)}};
}

// The mission begins with the current period, not at this moment, and so gets the id that
// NewMission makes for any other mission of that period. The definition must still have its
// "tasks", from which the instances are made.
void GiveToMarlow(Documents& documents, const Edition& edition, const json::object& definition,
                  int progress) {
  const Engine::DateTime now = Engine::UtcNow();
  json::object mission = NewMission(definition, MarlowsProfile(edition),
                                    PeriodOf(definition.at("periodicity").as_string(), now).Begin);
  // The progress goes to the first task alone, and that task decides the status. An entry with
  // several ids should therefore be at 0 or not be his at all, as the two in the list are.
  json::object& task = mission.at("task_instances").at(0).as_object();
  task["completed_count"] = progress;
  // "Fresh foil" stands at 2 of 2 and becomes claimable, while "Handshake" at 1 of 2 stays in
  // progress.
  if (progress >= task.at("task_definition").at("required_count").as_int64()) {
    mission["status"] = "claimable";
    mission["completed_at"] = TimeText(now);
  }
  documents.Put(MISSIONS, edition.Key, mission);
}

void FillMissions(Documents& documents) {
  for (const Edition& edition : Editions()) {
    const MissionPlan plan(edition);
    // Marlow is given his only once: a new catalogue doesn't bring back what he has claimed.
    const bool isNew = documents.Count(MISSIONS, edition.Key, {}) == 0;
    std::vector<json::object> definitions;
    for (std::size_t place = 0; const MissionEntry& entry : plan.Entries()) {
      // The place moves on before an entry can be skipped, so an id means the same mission in
      // every edition. Without contests "Line up" is left out, and "mission-08" is followed by
      // "mission-10".
      const std::string id = plan.DefinitionId(place++);
      // The link decides what belongs to contests: a new mission about them needs this link, or it
      // will also turn up where there are none. The string_view makes this a comparison of texts,
      // not of pointers.
      if (!edition.HasContests && entry.Link == std::string_view("contests")) continue;
      definitions.push_back(DefinitionOf(edition, id, entry));
      if (isNew && entry.Marlow != NOT_MARLOWS)
        GiveToMarlow(documents, edition, definitions.back(), entry.Marlow);
    }
    // Unlike the user's missions, the definitions are written on every run, so a changed text or
    // reward gets into the catalogue of an existing store.
    documents.Replace(MISSION_DEFINITIONS, edition.Key, definitions);
  }
}

}  // namespace

// Missions bring no pictures of their own, hence the null where NEWS has a function for them.
const Theme MISSIONS_AND_TASKS{"missions", 6, FillMissions, nullptr};

}  // namespace Sandbox::World

namespace Sandbox {

MissionPeriod PeriodOf(std::string_view periodicity, Engine::DateTime time) {
  using Engine::DateTime, Engine::TimeSpan;
  // Days of the month and year count from 1, so one is taken off: on the 17th, 16 days back is the
  // 1st. Days of the week count from 0 for Sunday, so a Wednesday goes back three days.
  const DateTime day = time.Date(), month = day - TimeSpan::FromDays(day.Day() - 1),
                 year = day - TimeSpan::FromDays(day.DayOfYear() - 1),
                 week = day - TimeSpan::FromDays(day.DayOfWeek());
  if (periodicity == "daily") return {day, day + TimeSpan::FromDays(1)};
  if (periodicity == "weekly") return {week, week + TimeSpan::FromDays(7)};
  // Months and years differ in length, so their end comes from the calendar and not from a number
  // of days. Each end is also the beginning of the next period.
  if (periodicity == "monthly") return {month, month.AddMonths(1)};
  if (periodicity == "yearly") return {year, year.AddYears(1)};
  // Any other periodicity ends up here, "foreverly" among them. The beginning is a fixed one, so
  // that it is the same whenever this is asked.
  return {DateTime::FromUnixSeconds(0), DateTime::Greatest()};
}

json::object NewMission(const json::object& definition, const std::string& owner, Engine::DateTime begin) {
  const std::string id(definition.at("id").as_string()), started = TimeText(begin);
  json::array tasks;
  for (const json::value& task : definition.at("tasks").as_array())
    tasks.push_back({{"completed_count", 0}, {"task_definition", task}});
  // The tasks already travel in "task_instances", each beside its own count, so the copy of the
  // definition goes without them.
  json::object copy = definition;
  copy.erase("tasks");
  // The deadline counts from the beginning of the period, however late the mission is handed out.
  // With 72 hours, a week that begins on Sunday leaves time until Wednesday. With 0 there is no
  // such key at all.
  if (const std::int64_t hours = definition.at("hours_to_finish").as_int64(); hours > 0)
    copy["completion_deadline"] = TimeText(begin + Engine::TimeSpan::FromHours(double(hours)));
  // The id is made of owner, definition and the ten characters of the date on which the period
  // begins. The same mission in the same period thus gets the same id again, and the next period
  // gives a new one. A "foreverly" mission has one beginning, and so a single id for each owner.
  return {{"id", fmt::format("{}/{}/{}", owner, id, started.substr(0, std::strlen("2026-01-31")))},
          {"profile_id", owner},
          {"quest_definition_id", id},
          {"quest_definition", std::move(copy)},
          {"status", "in_progress"},
          {"created_at", started},
          {"started_at", started},
          {"task_instances", std::move(tasks)}};
}

}  // namespace Sandbox
