// What the quests service tells of a user's missions, which it calls quests.
#pragma once
#include "app/missions/MissionKinds.h"
#include "app/rewards/Redeemable.h"

namespace Corvid {
struct QuestTaskDefinitionData {
  static constexpr std::string_view TRADE_ACCEPTED = "trade_accepted", TRADE_SENT = "trade_sent",
                                    WHEEL_SPIN = "wheel_spin", CARD_FUSION = "card_fusion",
                                    ITEM_PURCHASED = "item_purchased", COLLECTIBLE = "collectible",
                                    QUEST_COMPLETE = "quest_complete", PACK_OPEN = "pack_open",
                                    PACK_PURCHASE = "pack_purchase", MYSTERY_BOX = "mystery_box",
                                    CONTEST_JOINED = "contest_joined", CONTEST_SCORING = "contest_scoring",
                                    FEED_COMMENT = "feed_comment", TROPHY_EARNED = "trophy_earned",
                                    LEADERBOARD = "leaderboard", CURATED_COLLECTION = "curated_collection",
                                    CUSTOMIZATION = "customization";

  int requiredCount = 0;
  std::string trackedType;              // one of the above, or "ANY"
  std::vector<std::string> trackedIDs;  // of the cards, products, trophies… that count; empty: all do

  // Decides how the things that count are shown.
  SpecificMissionType GetEventType() const;
};

struct QuestTaskInstancesData {
  int completedCount = 0;  // of each tracked id
  std::optional<QuestTaskDefinitionData> taskDefinition;
};

struct QuestDefinitionData {
  std::string id, image, app, name, status;
  std::optional<DateTime> createdAt, modifiedAt, availableAt, expiresAt, completionDeadline;
  std::string periodicity;  // "daily", "weekly", "monthly", "yearly" or "foreverly"
  bool reocurring = false;
  double selectionWeight = 0;
  std::string title, shortDescription, longDescription;
  std::optional<RedeemableData> redeemable;
  std::string deeplink;  // to where the user can work on it
  bool isFtue = false;   // the mission belongs to a new user's first steps
};

struct QuestInstanceData {
  using MissionStatus = Corvid::MissionStatus;
  static constexpr char CLAIMED[] = "claimed";

  std::string id, profileId, questDefinitionId, status;
  std::optional<DateTime> createdAt, modifiedAt, startedAt, completedAt;
  QuestDefinitionData questDefinition;
  std::vector<QuestTaskInstancesData> taskInstances;

  // A mission is not available when its status is none of the server's usual words.
  MissionStatus GetStatus() const;
};

struct QuestData {
  std::vector<QuestInstanceData> quests;
  OrderedMap<std::string, int> timeRemainingDict;  // seconds from the answer on, by periodicity

  // TimeSpan's greatest for a periodicity without an end.
  TimeSpan GetTimeRemaining(const std::string& periodicity) const;
};
}  // namespace Corvid
