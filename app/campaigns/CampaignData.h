// The wire records of campaigns. One offers journeys, a journey is a row of tiers, a tier has objectives, and
// those count what the user does. From the tier down, a definition comes with the user's own state of it.
#pragma once
#include "app/rewards/Redeemable.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/ui/navigation/DeeplinkModel.h"

namespace Corvid {
struct RequirementDTO {
  std::string Id, CounterType;
  int RequiredCount = 0;
  std::optional<RedeemableData> Reward;
  std::string TrackedType;
  std::vector<std::string> TrackedIds;  // what a specific counter counts
};

struct RequirementInstanceDTO {
  std::string DefinitionId;
  int CompletedCount = 0;
  bool Claimable = false;
};

struct ObjectiveDeeplinksDTO {
  std::vector<std::string> ProductLinks;  // ids of what the tier's store offers
  std::vector<std::string> InteractionLinks;
  std::optional<std::vector<DeeplinkDTO>> Deeplinks;
};

struct ObjectiveDefinitionDTO {
  std::string ObjectiveId, TierId;
  std::optional<RedeemableData> Reward;
  ObjectiveDeeplinksDTO ObjectiveDeeplinks;
  std::vector<RequirementDTO> RequirementsData;
};

struct ObjectiveInstanceDTO {
  std::string ObjectiveInstanceId, ObjectiveDefinitionId;
  bool Claimable = false;
  std::vector<RequirementInstanceDTO> RequirementInstances;
};

struct TierInstanceDTO {
  std::string Id, JourneyInstanceId, Status, ClaimedAt;
  std::optional<RedeemableData> ClaimedReward;
  std::vector<ObjectiveInstanceDTO> ObjectiveInstances;
  std::string ExpireAt;
};

struct TierDefinitionDTO {
  std::string Id, JourneyId, Title, Description, RequirementDescription, ImageURL;
  std::optional<RedeemableData> Reward;
  bool IsThreshold = false;
  std::string CompletionType;
  std::vector<ObjectiveDefinitionDTO> Objectives;
  std::optional<TierInstanceDTO> TierInstance;
  bool DisableCompletedProducts = false;
};

struct CampaignDTO;

struct JourneyDTO {
  bool HasFeed = false;
  std::string ImageURL, Description, Title;
  std::shared_ptr<CampaignDTO> Campaign;  // the campaign to which the journey belongs
  std::vector<TierDefinitionDTO> TierDefinitions;
};

struct JourneyOverviewDTO {
  std::string JourneyId;  // of the user's own journey, not of its definition
  std::string JourneyDefinitionId, Status;
  int TotalTierCount = 0, CompletedTierCount = 0;
  std::optional<JourneyDTO> Journey;
  bool Repeatable = false, HasFeed = false, IsClaimable = false;
};

struct CampaignDTO {
  std::string ImageURL, StartTime, PlayStyle, Status, EndAt, Description, Title, ExpireAt;
  bool Preview = false;
  std::string CampaignId;
  std::optional<JourneyOverviewDTO> JourneyOverviewDto;  // once the user has joined
};

struct JourneyJoinDTO {
  std::string JourneyId, Description, ImageURL, Title;
  int NumTiers = 0;
  std::optional<RedeemableData> Reward;  // all rewards of the journey, summed up
  std::vector<std::string> Deeplinks;
};

struct CampaignJoinDTO : CampaignDTO {
  std::vector<JourneyJoinDTO> JourneyJoinData;
};
}  // namespace Corvid
