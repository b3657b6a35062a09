// The themes in which a feature may have its grant celebrated. A theme's key picks the flow template and each
// step's variant, and the flow's binders may show its values.
//
//   .Theme = std::make_shared<CraftingThemeModel>()
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/collectibles/fields/IPropertyFieldModel.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"

namespace Corvid {
class RedemptionThemeModel : public IPropertyFieldWrapper,
                             public std::enable_shared_from_this<RedemptionThemeModel> {
 public:
  std::string GetKey() const override { return RedemptionCelebrationManager::THEME_DEFAULT; }
  std::shared_ptr<BoxedModel> GetWrapped() final { return shared_from_this(); }
};

// These three themes have no values: only their key tells.
class ContestThemeModel final : public RedemptionThemeModel {
 public:
  std::string GetKey() const override { return RedemptionCelebrationManager::THEME_CONTEST; }
};

class CraftingThemeModel final : public RedemptionThemeModel {
 public:
  std::string GetKey() const override { return RedemptionCelebrationManager::THEME_CRAFTING; }
};

class MysteryBoxThemeModel final : public RedemptionThemeModel {
 public:
  std::string GetKey() const override { return RedemptionCelebrationManager::THEME_MYSTERYBOX; }
};

BOOST_DEFINE_ENUM_CLASS(CampaignThemeProperty, Image, Progress_Complete, Progress_Previous, Progress_Current,
                        Progress_Total, Progress_OverTime)

class CampaignThemeModel final : public RedemptionThemeModel,
                                 public IPropertyFieldModel<CampaignThemeProperty> {
 public:
  using Property = CampaignThemeProperty;

  // `startingOffset` is the number of the first tier.
  CampaignThemeModel(std::string imageURL, int completedTiers, int tierCount, int startingOffset)
      : imageURL(std::move(imageURL)),
        currentTier(completedTiers + startingOffset),
        tierCount(tierCount),
        startingOffset(startingOffset) {}

  bool IsComplete() const { return currentTier >= tierCount + startingOffset; }
  int GetPreviousTier() const { return currentTier - 1; }

  std::string GetKey() const override { return RedemptionCelebrationManager::THEME_CAMPAIGN; }
  PropertyValue GetProperyFieldValue(Property key) const override;

 private:
  std::string imageURL;
  int currentTier, tierCount, startingOffset;
};
}  // namespace Corvid
