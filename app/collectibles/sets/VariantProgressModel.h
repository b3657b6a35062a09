// VariantProgressModel: how far a reward has brought the user with one variant, for views to bind to.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/collectibles/sets/SetData.h"

namespace Corvid {
// Each key has its case in GetProperyFieldValue. A key added here needs one there too, or views
// bound to it get an empty value.
BOOST_DEFINE_ENUM_CLASS(VariantProgressProperty, Name_Set, Name_Wave, Name_Variant, Name_SetWaveVariant,
                        Name_WaveVariant, Progress_Complete, Progress_Previous, Progress_Current,
                        Progress_Total, Progress_Change, Progress_OverTime)

class VariantProgressModel : public IPropertyFieldModel<VariantProgressProperty> {
 public:
  using Property = VariantProgressProperty;

  // The summary holds the count after the reward, and previousOwnedCount the one before it. In the
  // initializers the names in parentheses are the parameters, so the move empties the parameter
  // and not the member.
  VariantProgressModel(VariantSummaryData summaryData, int previousOwnedCount)
      : summaryData(std::move(summaryData)), previousOwnedCount(previousOwnedCount) {}

  // The names and ids are returned as references into summaryData, good for as long as the model
  // lives.
  const std::string& GetSetId() const { return summaryData.SetId; }
  const std::string& GetSetName() const { return summaryData.SetName; }
  const std::string& GetWaveId() const { return summaryData.WaveId; }
  const std::string& GetWaveName() const { return summaryData.WaveName; }
  const std::string& GetVariantId() const { return summaryData.VariantId; }
  const std::string& GetVariantName() const { return summaryData.VariantName; }

  int GetPreviousOwnedCount() const { return previousOwnedCount; }
  int GetCurrentOwnedCount() const { return summaryData.OwnedCount; }
  int GetTotalCount() const { return summaryData.MaxCardCount; }
  // From 3 to 5 owned the change is 2; it is negative if the count has gone down.
  int GetProgressChange() const { return GetCurrentOwnedCount() - previousOwnedCount; }
  // Owning more than the total also counts as complete, and so does a total of 0.
  bool IsComplete() const { return GetCurrentOwnedCount() >= GetTotalCount(); }

  PropertyValue GetProperyFieldValue(Property key) const override;

 private:
  VariantSummaryData summaryData;
  int previousOwnedCount;
};

// Adds nothing to the template, but gives this instance a plain name for the registration in the
// .cpp.
struct VariantProgressModelEvaluator : PropertyFieldEvaluator<VariantProgressProperty> {};

class VariantProgressModelEvaluatorGroup final
    : public PropertyFieldEvaluatorGroup<VariantProgressModelEvaluator, VariantProgressProperty> {};
}  // namespace Corvid
