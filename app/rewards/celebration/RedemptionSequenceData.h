// The records of the steps that show currency, an avatar, a trophy and the sets that grew. That of cards
// stands in a header of its own.
#pragma once
#include "app/Corvid.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/rewards/SetProgressTracker.h"
#include "app/rewards/celebration/RedemptionCelebrationStepData.h"
#include "app/rewards/trophies/TrophyModel.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(CurrencyProperty, Amount)

class CurrencyRedemptionSequenceData final : public RedemptionCelebrationStepData,
                                             public IPropertyFieldModel<CurrencyProperty> {
 public:
  using Property = CurrencyProperty;

  CurrencyRedemptionSequenceData(std::string key, std::string overrideKey, int amount)
      : RedemptionCelebrationStepData(std::move(key), std::move(overrideKey)), amount(amount) {}

  PropertyValue GetProperyFieldValue(Property /*key*/) const override { return amount; }

 private:
  int amount;
};

// Lets a model answer in place of the record. Binders that take the whole model find it wrapped.
template <class Model>
class ModelRedemptionSequenceData : public RedemptionCelebrationStepData,
                                    public IPropertyFieldModel<typename Model::Property>,
                                    public IPropertyFieldWrapper {
 public:
  ModelRedemptionSequenceData(std::string key, std::string overrideKey, std::shared_ptr<Model> model)
      : RedemptionCelebrationStepData(std::move(key), std::move(overrideKey)), model(std::move(model)) {}

  PropertyValue GetProperyFieldValue(typename Model::Property key) const final {
    return model ? model->GetProperyFieldValue(key) : PropertyValue();
  }
  std::string GetKey() const final { return Key; }
  std::shared_ptr<BoxedModel> GetWrapped() final { return model; }

 private:
  std::shared_ptr<Model> model;
};
using AvatarRedemptionSequenceData = ModelRedemptionSequenceData<AvatarCustomizationDefinition>;
using TrophyRedemptionSequenceData = ModelRedemptionSequenceData<TrophyModel>;

BOOST_DEFINE_ENUM_CLASS(SummaryProperty, ProgressModels)

// The variants of which the user owns more cards now. It is held by a shared pointer.
class SummaryRedemptionSequenceData final
    : public RedemptionCelebrationStepData,
      public IPropertyFieldModel<SummaryProperty>,
      public std::enable_shared_from_this<SummaryRedemptionSequenceData> {
 public:
  using Property = SummaryProperty;
  using RedemptionCelebrationStepData::RedemptionCelebrationStepData;

  // The record has its variants as soon as the tracker has them.
  void SetProgressTracker(const Corvid::SetProgressTracker& tracker);
  void SetProgressDataStores(const std::vector<SetProgressDataStore>& stores);

  Task<> AwaitLoading() const override { return trackerLoad; }
  bool HasData() const override { return !progressModels.empty(); }
  // The models, as a list of BoxedModel.
  PropertyValue GetProperyFieldValue(Property key) const override;

 private:
  Task<> ProcessData(Task<std::vector<SetProgressDataStore>> stores);

  std::vector<std::shared_ptr<BoxedModel>> progressModels;
  Task<> trackerLoad;
};
}  // namespace Corvid
