// FeatureSpotlightCell: one page of a home section: a row of its entries.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class FeatureSpotlightCell final : public SnapScrollCell {
 public:
  void SetData(const SpotlightRecords& records);
  void SetData(const SpotlightRecord& record, int slot);
  double GetHeight() const;  // the height that its entries need

 private:
  void OnCreated() override;
  void OnEnabled() override;

  Ref<FeatureSpotlightItem> itemTemplate;  // the first below, if unset; is never filled itself
  Ref<Rectangle> content;                  // as high as the entries, where that changes

  std::optional<SpotlightRecords> waiting;  // until the page comes into view
  TemplateList<FeatureSpotlightItem> items;
};
}  // namespace Corvid
