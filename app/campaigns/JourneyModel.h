// JourneyModel: the journey that the user has joined: its tiers with their objectives, and what those
// require.
#pragma once
#include <map>

#include "app/campaigns/CampaignModel.h"

namespace Corvid {
enum class TierStatus { Claimed, InProgress, Locked, Incomplete, Failed };
enum class TierCompletionType { GeneralCriteria, Expiration };

// What the user has to do so many times.
class RequirementModel {
 public:
  enum class RequirementCounterType { Specific, Generic };
  enum class RequirementType {
    Arcade,
    TradeSent,
    TradeAccepted,
    Collectible,
    Pack,
    MysteryBox,
    Product,
    Crafting,
    Trophy,
    Contests
  };
  static const std::map<std::string, RequirementCounterType> RequirementCounterTypeMap;
  static const std::map<std::string, RequirementType> RequirementTrackTypeMap;
  // Links to where the user can do what is required. Empty when there is no single place for it.
  static const std::map<RequirementType, std::string> RequirementDeeplinkMap;

  RequirementModel(RequirementDTO definition, std::optional<RequirementInstanceDTO> instance);

  std::optional<RequirementCounterType> CounterType;
  std::optional<RequirementType> TrackedType;

  int GetRequiredCount() const { return definitionData.RequiredCount; }
  int GetCompletedCount() const { return instanceData ? instanceData->CompletedCount : 0; }
  std::optional<bool> IsClaimable() const;
  const std::vector<std::string>& GetTrackedIds() const { return definitionData.TrackedIds; }
  const std::optional<RedeemableData>& GetRedeemableData() const { return definitionData.Reward; }
  std::string GetDeeplink() const;
  std::string GetGenericRequirementText() const;

 private:
  RequirementDTO definitionData;
  std::optional<RequirementInstanceDTO> instanceData;
};

class ObjectiveModel {
 public:
  ObjectiveModel(ObjectiveDefinitionDTO definition, std::optional<ObjectiveInstanceDTO> instance);

  std::vector<RequirementModel> Requirements;
  std::vector<DeeplinkModel> Deeplinks;

  const std::string& GetObjectiveId() const { return definitionData.ObjectiveId; }
  std::string GetInstanceId() const { return instanceData ? instanceData->ObjectiveInstanceId : ""; }
  bool IsClaimable() const { return instanceData && instanceData->Claimable; }
  const std::optional<RedeemableData>& GetRedeemableData() const { return definitionData.Reward; }
  // Ids of products whose purchase counts.
  const std::vector<std::string>& GetProductLinks() const {
    return definitionData.ObjectiveDeeplinks.ProductLinks;
  }
  const std::vector<std::string>& GetInteractionLinks() const {
    return definitionData.ObjectiveDeeplinks.InteractionLinks;
  }

 private:
  ObjectiveDefinitionDTO definitionData;
  std::optional<ObjectiveInstanceDTO> instanceData;
};

class TierModel {
 public:
  static const std::map<std::string, TierStatus> TierStatusLookup;
  static const std::map<std::string, Corvid::TierCompletionType> TierCompletionTypeLookup;

  explicit TierModel(TierDefinitionDTO definition);

  TierStatus Status;
  Corvid::TierCompletionType TierCompletionType;
  DateTime IndividualExpireTime;  // DateTime(): the tier has no end of its own
  std::vector<ObjectiveModel> Objectives;

  const std::string& GetDefinitionId() const { return definitionDto.Id; }
  const std::string& GetJourneyId() const { return definitionDto.JourneyId; }
  const std::string& GetTitle() const { return definitionDto.Title; }
  const std::string& GetTierDescription() const { return definitionDto.Description; }
  const std::string& GetRequirementDescription() const { return definitionDto.RequirementDescription; }
  const std::string& GetImageURL() const { return definitionDto.ImageURL; }
  bool IsThreshold() const { return definitionDto.IsThreshold; }
  const std::optional<RedeemableData>& GetRedeemableData() const { return definitionDto.Reward; }
  bool HasDisabledCompletedProducts() const { return definitionDto.DisableCompletedProducts; }

  std::string GetInstanceId() const { return instance ? instance->Id : ""; }
  std::string GetJourneyInstanceId() const { return instance ? instance->JourneyInstanceId : ""; }
  bool IsClaimed() const { return Status == TierStatus::Claimed; }
  bool HasClaimableObjective() const;

 private:
  TierDefinitionDTO definitionDto;
  std::optional<TierInstanceDTO> instance;
};

class JourneyModel {
 public:
  using Tier = std::shared_ptr<const TierModel>;

  explicit JourneyModel(JourneyOverviewDTO record);

  std::vector<Tier> Tiers;  // in the journey's order
  std::optional<Corvid::CampaignModel> CampaignModel;
  Tier InProgressTier;  // null without tiers
  bool JourneyRestartable = false;

  const std::string& GetJourneyDefinitionId() const { return data.JourneyDefinitionId; }
  int GetTierCount() const { return int(Tiers.size()); }
  int GetCompletedTierCount() const { return data.CompletedTierCount; }
  std::string GetCampaignId() const { return CampaignModel ? CampaignModel->GetCampaignId() : ""; }
  bool HasFeed() const { return data.Journey && data.Journey->HasFeed; }

  // The tier takes the place of the one with the same instance.
  void UpdateTierModel(const Tier& tier);

 private:
  Tier FindInProgressTier() const;
  bool IsRestartable() const;

  JourneyOverviewDTO data;
};

// A reward of a journey, with where it comes from.
class CampaignRedeemable {
 public:
  enum class RedeemableSourceType { Objective, Tier, Requirement };

  Corvid::RedeemableData RedeemableData;
  RedeemableSourceType SourceType = RedeemableSourceType::Objective;
  int Index = 0;  // the place of a requirement within its objective, from 1

  std::string GetRedeemableSourceDisplayText() const;
};
}  // namespace Corvid
