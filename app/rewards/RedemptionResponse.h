// RedemptionResponseData: a grant, what the server gave for a purchase or a claim. It goes to Claim, or to
// RedemptionAcquisitionHelper.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/profile/ProfileData.h"
#include "app/profile/customization/CustomizationData.h"
#include "app/rewards/packs/PackModels.h"
#include "app/rewards/trophies/TrophyData.h"

namespace Corvid {
struct RedemptionResponseData {
  int Xp = 0, Gems = 0, Coins = 0, Tickets = 0;
  std::vector<std::string> ProfileTagsAdded, ProfileTagsRemoved;
  OrderedMap<std::string, std::string> PackInstanceIds;  // still unopened, each with its definition's id
  PackDefinitionsById PackDefinitions;
  std::vector<CollectibleInstanceModel> CollectibleInstances;  // loose cards, an entry for each copy
  CustomizationIds CustomizationUnlocks;
  std::vector<TrophyInstanceData> Trophies;
  // The user's records as they are after the grant.
  std::optional<ProfileData> UserProfile;
  std::optional<CustomizationData> UserCustomization;

  // Whether any of the lists has an id.
  static bool ValidateCustomizationUnlocks(const CustomizationIds& unlocks);
  bool HasCustomizationUnlocks() const { return ValidateCustomizationUnlocks(CustomizationUnlocks); }
  bool HasValidCustomization() const { return UserCustomization && !UserCustomization->Id.empty(); }
  std::string ToString() const;
};

// A grant where there may be none.
struct RedemptionResponse {
  std::optional<Corvid::RedemptionResponseData> RedemptionResponseData;

  bool HasValidCustomization() const {
    return RedemptionResponseData && RedemptionResponseData->HasValidCustomization();
  }
  std::string ToString() const {
    return RedemptionResponseData ? RedemptionResponseData->ToString() : "No Data";
  }
};
}  // namespace Corvid
