/*
 * Turns the quest records of the server into missions that the app can count, filter and show. A
 * Mission reads everything from the shared, constant record behind it and works out periodicity,
 * status and counts on each call. Missions wraps one whole answer: it builds a Mission for each
 * quest, in order, and remembers when the answer came, so that the remaining time can be told
 * later. Records are not changed in place; a claim swaps in a changed copy.
 */
#include "app/missions/Mission.h"

#include <algorithm>

#include "app/core/log/AppLog.h"
#include "app/core/utilities/AddCounts.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
namespace {
// What a task counts for: a task over three cards is told as three.
std::int64_t WeightOf(const QuestTaskInstancesData& task) {
  // An empty list of ids still weighs one, or the task would vanish from the counts. The weight is
  // 64 bits wide, so the products below are too.
  return task.taskDefinition ? std::max<std::int64_t>(1, std::ssize(task.taskDefinition->trackedIDs)) : 1;
}
}  // namespace

// A word that matches none of the four periods, an empty one included, makes the mission a lasting
// one.
MissionPeriodicity Mission::GetPeriodicity() const {
  using enum Corvid::MissionPeriodicity;
  for (const MissionPeriodicity known : {Daily, Weekly, Monthly, Yearly})
    if (GetDefinition().periodicity == GetStringFromPeriodicity(known)) return known;
  return Foreverly;
}

std::string Mission::GetStringFromPeriodicity(MissionPeriodicity periodicity) {
  switch (periodicity) {
    case MissionPeriodicity::None:
      return "";
    case MissionPeriodicity::Daily:
      return "daily";
    case MissionPeriodicity::Weekly:
      return "weekly";
    case MissionPeriodicity::Monthly:
      return "monthly";
    case MissionPeriodicity::Yearly:
      return "yearly";
    case MissionPeriodicity::Foreverly:
      return "foreverly";
  }
  AppLog::LogError("Periodicity type not supported!");
  return "";
}

// A task over three cards with a completed count of 1 and a required count of 2 adds 3 here and 6
// to the total.
int Mission::GetCurrentCount() const {
  int count = 0;
  for (const QuestTaskInstancesData& task : GetRequirements())
    count = AddCounts(count, task.completedCount * WeightOf(task));
  return count;
}

int Mission::GetTotalCount() const {
  int count = 0;
  for (const QuestTaskInstancesData& task : GetRequirements())
    if (task.taskDefinition) count = AddCounts(count, task.taskDefinition->requiredCount * WeightOf(task));
  return count;
}

// The pointer leads into the shared record, so it is good only as long as something holds that
// record. Null when there are no tasks or the first has no definition.
const QuestTaskDefinitionData* Mission::GetFirstTask() const {
  if (GetRequirements().empty() || !GetRequirements().front().taskDefinition) return nullptr;
  return &*GetRequirements().front().taskDefinition;
}

SpecificMissionType Mission::GetEventSubtype() const {
  const QuestTaskDefinitionData* task = GetFirstTask();
  return task ? task->GetEventType() : SpecificMissionType::Collectible;
}

// Only the first task is asked for the keyword. A first task without a definition doesn't hide the
// panel.
bool Mission::ShowRequirementsPanel() const {
  const QuestTaskDefinitionData* task = GetFirstTask();
  return !GetRequirements().empty() && !(task && task->trackedType == ANY_KEYWORD);
}

// All conditions must hold, and None in the filter lets everything through. The type is compared
// outside the lambda so that GetEventSubtype, which may log an error, runs only when a type is
// wanted.
bool Mission::Passes(const TabMissionFilter& filter) const {
  const auto allows = [](auto wanted, auto own) { return wanted == decltype(wanted)::None || wanted == own; };
  return (filter.BothFUTEAndNormal || filter.isFUTE == IsFtue()) &&
         allows(filter.missionPeriodicity, GetPeriodicity()) && allows(filter.missionStatus, GetStatus()) &&
         (filter.missionType == SpecificMissionType::None || filter.missionType == GetEventSubtype());
}

Missions::Missions(QuestData data) : originalQuestData(std::make_shared<const QuestData>(std::move(data))) {
  // Each pointer shares ownership of the whole answer but points at one quest in it. No quest is
  // copied, and a Mission that outlives this list keeps the answer alive.
  for (const QuestInstanceData& quest : originalQuestData->quests)
    missionList.emplace_back(std::shared_ptr<const QuestInstanceData>(originalQuestData, &quest));
}

std::vector<Mission> Missions::FilterByMissionPeriodicity(MissionPeriodicity periodicity) const {
  std::vector<Mission> found;
  std::ranges::copy_if(missionList, std::back_inserter(found),
                       [=](const Mission& mission) { return mission.GetPeriodicity() == periodicity; });
  return found;
}

std::vector<Mission> Missions::FilterByMissionStatus(MissionStatus status) const {
  std::vector<Mission> found;
  std::ranges::copy_if(missionList, std::back_inserter(found),
                       [=](const Mission& mission) { return mission.GetStatus() == status; });
  return found;
}

TimeSpan Missions::GetTimeRemaining(MissionPeriodicity periodicity) const {
  // The server's figure counts from the arrival of the answer. With 60 seconds told, 40 are left
  // after 20 seconds, and -10 after 70. The greatest span is passed on untouched, as it means no
  // end and must not enter the sum.
  const TimeSpan atFirst =
      originalQuestData->GetTimeRemaining(Mission::GetStringFromPeriodicity(periodicity));
  return atFirst == TimeSpan::Greatest() ? atFirst : cameAt + atFirst - DateTimeUtility::UtcNow();
}

// Changes a copy of the record and puts it in the old one's place, so originalQuestData and
// Mission copies handed out earlier keep the former status. An id that isn't in the list changes
// nothing.
void Missions::MarkClaimed(const std::string& instanceId) {
  const auto claimed = std::ranges::find(missionList, instanceId, &Mission::GetInstanceId);
  if (claimed == missionList.end()) return;
  QuestInstanceData data = *claimed->Data;
  data.status = QuestInstanceData::CLAIMED;
  *claimed = Mission(std::make_shared<const QuestInstanceData>(std::move(data)));
}
}  // namespace Corvid
