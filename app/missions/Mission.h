// Mission: one mission of the user. Missions: all that came with one fetch. Both are cheap to copy.
#pragma once
#include <memory>

#include "app/core/time/DateTimeUtility.h"
#include "app/missions/MissionData.h"
#include "app/missions/TabMissionSO.h"

namespace Corvid {
class Mission {
 public:
  using MissionPeriodicity = Corvid::MissionPeriodicity;
  using SpecificMissionType = Corvid::SpecificMissionType;
  // Stands in place of what a mission tracks when anything counts, so that there is nothing to show.
  static constexpr std::string_view ANY_KEYWORD = "ANY";

  explicit Mission(std::shared_ptr<const QuestInstanceData> data) : Data(std::move(data)) {}

  std::shared_ptr<const QuestInstanceData> Data;  // never null

  const std::string& GetInstanceId() const { return Data->id; }
  const std::string& GetDefinitionId() const { return Data->questDefinitionId; }
  const std::string& GetTitle() const { return GetDefinition().title; }
  const std::string& GetDescription() const { return GetDefinition().shortDescription; }
  const std::string& GetLongDescription() const { return GetDefinition().longDescription; }
  const std::string& GetDeeplink() const { return GetDefinition().deeplink; }
  bool IsFtue() const { return GetDefinition().isFtue; }
  MissionStatus GetStatus() const { return Data->GetStatus(); }
  MissionPeriodicity GetPeriodicity() const;
  std::optional<DateTime> GetCompletedAt() const { return Data->completedAt; }
  std::optional<DateTime> GetCompletionDeadline() const { return GetDefinition().completionDeadline; }
  const std::vector<QuestTaskInstancesData>& GetRequirements() const { return Data->taskInstances; }
  Redeemable GetRedeemable() const { return Redeemable(GetDefinition().redeemable); }

  // The counts of all tasks together. Each task counts once for every thing that it tracks.
  int GetCurrentCount() const;
  int GetTotalCount() const;
  // The type of the mission's first task.
  SpecificMissionType GetEventSubtype() const;
  bool ShowRequirementsPanel() const;
  bool Passes(const TabMissionFilter& filter) const;

  // The server's word for the period.
  static std::string GetStringFromPeriodicity(MissionPeriodicity periodicity);

 private:
  const QuestDefinitionData& GetDefinition() const { return Data->questDefinition; }
  const QuestTaskDefinitionData* GetFirstTask() const;
};

class Missions {
 public:
  explicit Missions(QuestData data);

  std::shared_ptr<const QuestData> originalQuestData;  // never null
  std::vector<Mission> missionList;                    // in the server's order

  const std::vector<Mission>& GetMissions() const { return missionList; }
  std::vector<Mission> FilterByMissionPeriodicity(MissionPeriodicity periodicity) const;
  std::vector<Mission> FilterByMissionStatus(MissionStatus status) const;
  // From now on. Negative when they have ended, TimeSpan's greatest when they don't end.
  TimeSpan GetTimeRemaining(MissionPeriodicity periodicity) const;
  // For what the user has claimed since the missions came.
  void MarkClaimed(const std::string& instanceId);

 private:
  DateTime cameAt = DateTimeUtility::UtcNow();
};
}  // namespace Corvid
