// SetProgressNavigateButton: leaves the celebration for the variant whose progress it stands beside.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class VariantProgressModel;

void TrackCompletedSet(const VariantProgressModel& variant);

class SetProgressNavigateButton : public Component {
 public:
  // Until the button has a variant, a click does nothing.
  void Init(std::shared_ptr<VariantProgressModel> progress) { variantProgress = std::move(progress); }

  void OnCreated() override;

 protected:
  std::shared_ptr<VariantProgressModel> variantProgress;

 private:
  void OnClicked();

  Ref<Button> button;
};

// Takes a VariantProgressModel.
class SetProgressNavigateButtonPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<SetProgressNavigateButton> button;
};
}  // namespace Corvid
