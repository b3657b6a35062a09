// RedemptionCelebrationCreateData: the record of the flow. For each kind of reward it holds the records of
// that kind's steps.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/RedemptionCelebrationStepData.h"

namespace Corvid {
class CustomizationOptions;
class LayeredScene;
struct RedemptionCelebrationData;

struct RedemptionTemplateGeneratorPropertyFieldData {
  std::vector<std::shared_ptr<RedemptionCelebrationStepData>> Data;
  Ref<Corvid::LayeredScene> LayeredScene;
};

class RedemptionCelebrationCreateData final : public RedemptionCelebrationStepData,
                                              public IPropertyFieldModel<RedemptionCelebrationType> {
 public:
  using Steps = std::optional<RedemptionTemplateGeneratorPropertyFieldData>;

  std::shared_ptr<IPropertyFieldWrapper> ThemeData;
  Steps CurrencyData, ContainerData, AvatarData, TrophyData, SummaryData;

  // Containers are told their theme, their scene and which cards are new.
  // Avatars that the options lack get no step, and without options no avatar gets one.
  RedemptionCelebrationCreateData(const RedemptionCelebrationData& data, const CustomizationOptions* options,
                                  const Ref<LayeredScene>& scene);

  PropertyValue GetProperyFieldValue(RedemptionCelebrationType key) const override;
};
}  // namespace Corvid
