// Missions: each collector gets some of every period, and new ones when that is over.
#include "sandbox/world/Missions.h"

#include <algorithm>
#include <set>

#include "sandbox/Calendar.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Trophies.h"

namespace Sandbox {
namespace {

// Hands out missions for each period, advances them by what collectors do, and pays for those that
// are done. ChangeOpen is the way by which open missions change: it moves them from in_progress to
// claimable, and ClaimMission moves them on to claimed or achieved. Deeds come in through Advance
// and reach the tasks by CountOn and CountTask. The daily run and the generate request share
// HandOutAll, which hands out first and then brings the tasks of open missions up to date.
constexpr int NOTHING_TO_CLAIM = 13600;

struct Rhythm {
  const char* Periodicity;
  int Given;  // at a time; 0: all that there are
};
constexpr Rhythm RHYTHMS[] = {{"daily", 3}, {"weekly", 3}, {"monthly", 2}, {"yearly", 1}, {"foreverly", 0}};

// The start is that of the period, not the moment of handing out, so it stays the same all period
// long and HandOut can find by it what was given already.
json::object PresentOf(const Call& call, const Rhythm& rhythm) {
  return {{"profile_id", json::string(call.Profile())},
          {"periodicity", rhythm.Periodicity},
          {"started_at", TimeText(PeriodOf(rhythm.Periodicity, call.Now()).Begin)}};
}

// Those that were handed out last, and all that wait to be claimed. Others are neither shown nor counted, but
// kept: their time comes again when it was the clock that was wrong.
Query Present(const Call& call) {
  // With weekly missions from the 1st, the 8th and, by a wrong clock, the 15th, those of the 8th
  // are present on the 10th. Claimable ones stay in whatever their period.
  return {
      .Filter = {{"profile_id", json::string(call.Profile())}},
      .Where =
          "ROW.status = 'claimable' OR (ROW.periodicity, ROW.started_at) IN (SELECT periodicity, "
          "max(started_at) FROM missions WHERE app = :app AND profile_id = :me AND started_at <= :now "
          "GROUP BY periodicity)",
      .Values = {{":me", json::string(call.Profile())}, {":now", std::int64_t(call.Now().UnixSeconds())}}};
}

std::vector<std::string> DrawDefinitions(Call& call, const Rhythm& rhythm, const std::string& begin) {
  std::vector<std::string> ids =
      call.All()
          .Find(MISSION_DEFINITIONS, call.Edition(), {.Filter = {{"periodicity", rhythm.Periodicity}}})
          .Ids;
  if (rhythm.Given == 0) return ids;
  // The lots depend on the collector and the start of the period alone. The same period gives the
  // same order again, while another collector or period gets another one.
  const Chance lots(call.Profile() + begin);
  std::ranges::sort(ids, {}, [&](const std::string& id) { return lots.Hash(id); });
  // Without the minimum, resize would pad a short list with blank ids: two definitions stay two
  // though three are given at a time.
  ids.resize(std::min<std::size_t>(ids.size(), rhythm.Given));
  return ids;
}

void HandOut(Call& call, const Rhythm& rhythm) {
  // One mission of this period is enough to end here, so definitions that are added midway wait
  // for the next draw. Where Given is 0 there is no such check, and later definitions are still
  // handed out.
  if (rhythm.Given > 0 && call.Count(MISSIONS, {.Filter = PresentOf(call, rhythm)}) > 0) return;
  const Engine::DateTime begin = PeriodOf(rhythm.Periodicity, call.Now()).Begin;
  for (const std::string& id : DrawDefinitions(call, rhythm, TimeText(begin))) {
    const json::object mission = NewMission(call.Get(MISSION_DEFINITIONS, id), call.Profile(), begin);
    // A mission that exists is left alone, since storing a fresh one over it would lose its counts
    // and status.
    if (!call.All().Get(MISSIONS, call.Edition(), mission.at("id").as_string())) call.Put(MISSIONS, mission);
  }
}

// ---- What collectors do

bool IsTooLate(const Call& call, const json::object& mission) {
  const json::value* deadline = mission.at("quest_definition").as_object().if_contains("completion_deadline");
  // A mission without a deadline is never too late. At the very moment of the deadline it is.
  return deadline && TimeOf(*deadline) <= call.Now();
}

// When a task tracks several things, the one done least often counts.
void CountTask(json::object& task, const std::vector<std::string>& done) {
  const json::value& wanted = task.at("task_definition");
  const std::int64_t required = wanted.at("required_count").as_int64();
  const json::array& tracked = wanted.at("tracked_ids").as_array();
  std::int64_t& count = task.at("completed_count").as_int64();
  // Nothing particular is tracked, so each deed counts, up to what is required: 4 of 5 and three
  // more deeds make 5.
  if (tracked.empty()) {
    count = std::min<std::int64_t>(required, count + std::int64_t(done.size()));
    return;
  }
  json::object counts = task.contains("counts") ? task.at("counts").as_object() : json::object();
  // Starting from the required count caps the result. With 3 required, five of one thing and two
  // of another give 2.
  count = required;
  for (const json::value& id : tracked) {
    // An id that wasn't counted before appears here as null, and is read as 0.
    json::value& own = counts[id.as_string()];
    own = (own.is_null() ? 0 : own.as_int64()) + std::ranges::count(done, std::string_view(id.as_string()));
    count = std::min(count, own.as_int64());
  }
  // Stored last, because a new key may move the task's values, to which count and wanted still
  // refer in the loop.
  task["counts"] = std::move(counts);
}

bool IsAbout(const json::value& task, Deed deed) {
  return task.at("task_definition").at("tracked_type").as_string() == deed.InMissions;
}

// True when one of the mission's tasks is about this kind of deed.
bool CountOn(json::object& mission, Deed deed, const std::vector<std::string>& done) {
  // The loop doesn't stop at the first match, as one deed can advance several tasks.
  bool counts = false;
  for (json::value& task : mission.at("task_instances").as_array())
    if (IsAbout(task, deed)) {
      CountTask(task.as_object(), done);
      counts = true;
    }
  return counts;
}

bool IsDone(const json::object& mission) {
  return std::ranges::all_of(mission.at("task_instances").as_array(), [](const json::value& task) {
    return task.at("completed_count").as_int64() >=
           task.at("task_definition").at("required_count").as_int64();
  });
}

// Changes the missions in progress, and finishes those that are done by then.
void ChangeOpen(Call& call, const std::function<bool(json::object& mission)>& change) {
  Query open = Present(call);
  open.Filter["status"] = "in_progress";
  std::vector<std::string> finished;
  // The ids are collected before the loop, so missions that leave in_progress on the way don't
  // disturb it.
  for (const std::string& id : call.All().Find(MISSIONS, call.Edition(), open).Ids) {
    json::object mission = call.Get(MISSIONS, id);
    // A late mission isn't offered to the change at all. When the change returns false, its copy
    // of the mission is dropped and nothing is stored.
    if (IsTooLate(call, mission) || !change(mission)) continue;
    if (IsDone(mission)) {
      mission["status"] = "claimable";
      mission["completed_at"] = TimeText(call.Now());
      finished.emplace_back(mission.at("quest_definition_id").as_string());
    }
    call.Put(MISSIONS, mission);
  }
  // Finishing a mission is a deed itself, which other missions may track. It is reported after the
  // loop, when the changes above are stored.
  call.Did(Deed::MissionCompleted, finished);
}

void Advance(Call& call, Deed deed, const std::vector<std::string>& done) {
  ChangeOpen(call, [&](json::object& mission) { return CountOn(mission, deed, done); });
}

const DeedListener MISSIONS_ADVANCE{Advance};

// ---- What a day brings

// Each thing that was counted for a task, as often as it was done.
std::vector<std::string> CountedFor(const json::object& task) {
  const json::value* counts = task.if_contains("counts");
  // Without counts by id just the number is known, so a completed_count of 4 becomes four blank
  // entries. Their number is what a task without tracked ids goes by.
  if (!counts) return std::vector<std::string>(task.at("completed_count").as_int64());
  std::vector<std::string> counted;
  // Two of A and one of B become the list A, A, B, the form in which CountOn takes deeds.
  for (const auto& [id, times] : counts->as_object())
    counted.insert(counted.end(), times.as_int64(), std::string(id));
  return counted;
}

// True when the definition has other tasks by now. What was counted goes over to them.
bool FollowDefinition(Call& call, json::object& mission) {
  const std::optional<json::object> definition =
      call.All().Get(MISSION_DEFINITIONS, call.Edition(), mission.at("quest_definition_id").as_string());
  // A copy, since the tasks in the mission are replaced below while these are still needed.
  const json::array former = mission.at("task_instances").as_array();
  const auto wanted = [](const json::value& task) { return task.at("task_definition"); };
  // Tasks are compared in their order and number, so a mere change of order counts as a change
  // too. A mission whose definition is gone keeps its tasks.
  if (!definition || std::ranges::equal(former, definition->at("tasks").as_array(), {}, wanted)) return false;
  // Just the tasks come from the fresh mission. The id, the start and the status remain those of
  // the old one.
  mission["task_instances"] = NewMission(*definition, call.Profile(), call.Now()).at("task_instances");
  // Hands the former counts to the new tasks as if the deeds were done now. A task with tracked
  // ids ignores the other ids.
  for (const json::value& task : former)
    CountOn(mission, {task.at("task_definition").at("tracked_type").as_string()},
            CountedFor(task.as_object()));
  return true;
}

// A mission that comes only once also counts the trophies from before it.
bool CountTrophies(Call& call, json::object& mission) {
  if (mission.at("quest_definition").at("reoccuring").as_bool()) return false;
  for (json::value& task : mission.at("task_instances").as_array()) {
    if (!IsAbout(task, Deed::TrophyEarned)) continue;
    // Emptied first, so the number of trophies replaces the former count. Adding to it would count
    // the same trophies again at every run.
    json::object& counts = task.as_object()["counts"].emplace_object();
    for (const json::value& id : task.at("task_definition").at("tracked_ids").as_array())
      counts[id.as_string()] = call.Count(
          TROPHY_INSTANCES,
          {.Filter = {{"profile_id", json::string(call.Profile())}, {"trophy_definition_id", id}}});
  }
  // The empty list adds no deed, but makes CountTask work out completed_count from the counts set
  // above.
  return CountOn(mission, Deed::TrophyEarned, {});
}

void HandOutAll(Call& call) {
  for (const Rhythm& rhythm : RHYTHMS) HandOut(call, rhythm);
  ChangeOpen(call, [&](json::object& mission) {
    // The result is kept in a variable so that both steps run. The tasks must be renewed first, or
    // the trophies would be counted for tasks that are then replaced.
    const bool isRenewed = FollowDefinition(call, mission);
    return CountTrophies(call, mission) || isRenewed;
  });
}

// New missions come daily, since every period begins with a day.
const Daily NEW_MISSIONS{"missions", Daily::ForProfile, [](Call& call, const Chance&) { HandOutAll(call); }};

// ---- Requests

json::value FindMissions(Call& call) {
  json::array missions = call.ById(MISSIONS, call.All().Find(MISSIONS, call.Edition(), Present(call)).Ids);
  // This changes the answer alone. The stored mission stays in_progress, and IsTooLate keeps it
  // from advancing.
  for (json::value& mission : missions)
    if (mission.at("status") == "in_progress" && IsTooLate(call, mission.as_object()))
      mission.as_object()["status"] = "not_available";
  json::object left;
  // A period that ends at the greatest time has no end to tell, and gets no entry.
  for (const Rhythm& rhythm : RHYTHMS)
    if (const Engine::DateTime end = PeriodOf(rhythm.Periodicity, call.Now()).End;
        end < Engine::DateTime::Greatest())
      left[rhythm.Periodicity] = std::int64_t((end - call.Now()).TotalSeconds());
  return {{"quest_instances", std::move(missions)}, {"time_left", std::move(left)}};
}

json::value ClaimMission(Call& call) {
  // Id, owner and status are asked for together, so a mission of somebody else, an unfinished one
  // and one that was claimed before are refused alike.
  const json::object claimable = {{"id", call.Text("quest_instance_id")},
                                  {"profile_id", json::string(call.Profile())},
                                  {"status", "claimable"}};
  std::optional<json::object> mission = call.First(MISSIONS, {.Filter = claimable});
  if (!mission) throw Refusal(NOTHING_TO_CLAIM, "There is nothing to claim here any more.");
  const json::object definition = mission->at("quest_definition").as_object();
  (*mission)["status"] = definition.at("reoccuring").as_bool() ? "claimed" : "achieved";
  // Stored before the reward is given, so that from here on another claim finds nothing claimable.
  call.Put(MISSIONS, *mission);
  return {{"redemption_response", call.Give(definition.at("redeemable").as_object(),
                                            "quest/" + std::string(mission->at("id").as_string()))}};
}

void Missions(Service& service) {
  service.Post("quest_instances/quests_for_profile", FindMissions);
  service.Post("quest_instances/generate", [](Call& call) -> json::value {
    HandOutAll(call);
    return json::object();
  });
  service.Post("quest_instances/claim", ClaimMission);
  service.Post("quest_instances/claimable_count", [](Call& call) -> json::value {
    // Present lets in claimable missions of any period, so this count needs no look at the periods
    // to match what FindMissions shows.
    const json::object claimable = {{"profile_id", json::string(call.Profile())}, {"status", "claimable"}};
    return {{"count", call.Count(MISSIONS, {.Filter = claimable})}};
  });
}

const ServiceFile MISSIONS_FILE{"quests", Missions};

}  // namespace
}  // namespace Sandbox
