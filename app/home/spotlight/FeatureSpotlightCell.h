// FeatureSpotlightCell: one page of a home section: a row of its entries.
#pragma once
#include "app/home/spotlight/FeatureSpotlightItem.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class FeatureSpotlightCell final : public SnapScrollCell {
 public:
  void SetData(const SpotlightRecords& records);
  void SetData(const SpotlightRecord& record, int slot);

 private:
  void OnCreated() override;

  Ref<FeatureSpotlightItem> itemTemplate;  // is never filled itself
  TemplateList<FeatureSpotlightItem> items;
};
}  // namespace Corvid
