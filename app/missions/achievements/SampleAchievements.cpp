// The achievements that stand in until a server has some.
#include "app/missions/MissionManager.h"
#include "engine/base/Time.h"

namespace Corvid {
// Builds a quest in progress with one task for each pair of completed and required counts. The
// periodicity is written with Mission's own conversion, so that the filter for Foreverly in
// AchievementsController can match it.
static QuestInstanceData MakeAchievement(const char* title, const char* description, TimeSpan expiresIn,
                                         const std::vector<std::pair<int, int>>& tasks) {
  QuestInstanceData achievement{
      .status = "in-progress",
      .questDefinition = {.expiresAt = UtcNow() + expiresIn,
                          .periodicity = Mission::GetStringFromPeriodicity(MissionPeriodicity::Foreverly),
                          .title = title,
                          .shortDescription = description,
                          .longDescription = "Do it now!",
                          .deeplink = "fusion"}};
  // The pair {3, 5} becomes a task with 3 done of 5 required.
  for (const auto& [completed, required] : tasks)
    achievement.taskInstances.push_back({completed, QuestTaskDefinitionData{.requiredCount = required}});
  return achievement;
}

Missions MissionManager::GetAchievements() {
  // Three of its five tasks are full; 3 of 5 and 0 of 10 are not, which fits the status that
  // MakeAchievement sets.
  QuestInstanceData open = MakeAchievement("Test Mission", "Fuse 5 cards!", TimeSpan::FromHours(8),
                                           {{5, 5}, {12, 12}, {15, 15}, {3, 5}, {0, 10}}),
                    achieved = MakeAchievement("Test Mission 2", "Fuse 3 cards!", TimeSpan::FromDays(5),
                                               {{15, 15}, {10, 10}, {5, 5}, {3, 3}, {1, 1}});
  // MakeAchievement knows only quests in progress, so the status and the completion time are set
  // afterwards.
  achieved.status = "achieved";
  achieved.completedAt = UtcNow() - TimeSpan::FromHours(2);
  const Missions achievements({.quests = {std::move(open), std::move(achieved)}});
  MissionsUpdated.Raise(achievements);
  return achievements;
}
}  // namespace Corvid
