/*
 * Maps the records of the quests service to structs and translates their words into the app's
 * enums. The field lists tie members to keys, and the lookups work on the strings as they came, so
 * nothing has to be kept in step when a status changes. Each lookup has an answer for words it
 * doesn't know: a default type, a status of not available, or a span without end.
 */
#include "app/missions/MissionData.h"

#include <map>

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// The keys are the server's spelling and often differ from the members: deeplink is read from
// "deep_link", and timeRemainingDict from "time_left". Changing a key to suit its member would
// lose the value.
RECORD(QuestTaskDefinitionData, FIELD(requiredCount, "required_count"), FIELD(trackedType, "tracked_type"),
       FIELD(trackedIDs, "tracked_ids"))
RECORD(QuestTaskInstancesData, FIELD(completedCount, "completed_count"),
       FIELD(taskDefinition, "task_definition"))
RECORD(QuestDefinitionData, FIELD(id, "id"), FIELD(createdAt, "created_at"), FIELD(modifiedAt, "modified_at"),
       FIELD(image, "image"), FIELD(app, "app"), FIELD(name, "name"), FIELD(status, "status"),
       FIELD(periodicity, "periodicity"), FIELD(reocurring, "reoccuring"), FIELD(availableAt, "available_at"),
       FIELD(expiresAt, "expires_at"), FIELD(completionDeadline, "completion_deadline"),
       FIELD(selectionWeight, "selection_weight"), FIELD(title, "title"),
       FIELD(shortDescription, "short_description"), FIELD(longDescription, "long_description"),
       FIELD(redeemable, "redeemable"), FIELD(deeplink, "deep_link"), FIELD(isFtue, "is_ftue"))
RECORD(QuestInstanceData, FIELD(id, "id"), FIELD(createdAt, "created_at"), FIELD(modifiedAt, "modified_at"),
       FIELD(profileId, "profile_id"), FIELD(startedAt, "started_at"), FIELD(completedAt, "completed_at"),
       FIELD(questDefinitionId, "quest_definition_id"), FIELD(questDefinition, "quest_definition"),
       FIELD(status, "status"), FIELD(taskInstances, "task_instances"))
RECORD(QuestData, FIELD(quests, "quest_instances"), FIELD(timeRemainingDict, "time_left"))

SpecificMissionType QuestTaskDefinitionData::GetEventType() const {
  using enum SpecificMissionType;
  // Built once, on first use. The keys are views of string constants, which live as long as the
  // program. None marks words that are known but have no type of their own, so a filter for a
  // certain type never lets them pass.
  static const std::map<std::string_view, SpecificMissionType> TYPES = {
      {COLLECTIBLE, Collectible},
      {CURATED_COLLECTION, Collectible},
      {ITEM_PURCHASED, Product},
      {PACK_OPEN, Product},
      {PACK_PURCHASE, Product},
      {MYSTERY_BOX, Product},
      {CARD_FUSION, Craft},
      {FEED_COMMENT, SpecificComment},
      {CUSTOMIZATION, SpecificCustomization},
      {TROPHY_EARNED, Trophies},
      {TRADE_ACCEPTED, None},
      {TRADE_SENT, None},
      {WHEEL_SPIN, None},
      {QUEST_COMPLETE, None},
      {LEADERBOARD, None},
      {CONTEST_JOINED, None},
      {CONTEST_SCORING, None}};
  // A new word from the server must be added to the table. Until then it is logged on each lookup
  // and taken as Collectible, so the mission still shows.
  if (const auto found = TYPES.find(trackedType); found != TYPES.end()) return found->second;
  AppLog::LogError(Format("NO EVENT SUBTYPE FOUND FOR '{0}'", trackedType));
  return Collectible;
}

MissionStatus QuestInstanceData::GetStatus() const {
  using enum Corvid::MissionStatus;
  // CLAIMED is the same constant that Missions::MarkClaimed writes into its copy of a record, so a
  // mission marked on the device reads as Claimed here. The status is looked up on each call and
  // follows the string.
  static const std::map<std::string_view, MissionStatus> STATUSES = {
      {"in_progress", InProgress}, {"claimable", Claimable}, {CLAIMED, Claimed}, {"achieved", Achieved}};
  const auto found = STATUSES.find(status);
  return found == STATUSES.end() ? NotAvailable : found->second;
}

TimeSpan QuestData::GetTimeRemaining(const std::string& periodicity) const {
  // A missing key and a zero are different things: a period without an entry has no end, while an
  // entry of 0 has just run out. An entry of 90 gives a span of 90 seconds.
  const auto found = timeRemainingDict.find(periodicity);
  return found == timeRemainingDict.end() ? TimeSpan::Greatest() : TimeSpan::FromSeconds(found->second);
}
}  // namespace Corvid
