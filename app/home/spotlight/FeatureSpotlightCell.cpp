/*
 * Keeps one item per record by cloning a hidden template: one SetData sets how many there are and
 * fills them all, the other refills a single one in place.
 */
#include "app/home/spotlight/FeatureSpotlightCell.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FeatureSpotlightCell, FIELD(itemTemplate), BASE(SnapScrollCell))

void FeatureSpotlightCell::OnCreated() {
  itemTemplate.Show(false);
  items = TemplateList(itemTemplate, itemTemplate->GetObject()->GetParent(),
                       TemplateList<FeatureSpotlightItem>::Surplus::Destroy);
}

void FeatureSpotlightCell::SetData(const SpotlightRecords& records) {
  // Data may come before OnCreated has run, and until then items has no template to clone.
  EnsureCreated();
  items.Resize(int(records.size()),
               [&](const Ref<FeatureSpotlightItem>& item, int i) { item->Init(records[size_t(i)]); });
}

void FeatureSpotlightCell::SetData(const SpotlightRecord& record, int slot) {
  // Before the other SetData has run there are no items, so every slot is refused.
  if (slot < 0 || slot >= int(items.Items().size()))
    return AppLog::LogWarning("Trying to set data on an invalid index!");
  items.Items()[size_t(slot)]->Init(record);
}
}  // namespace Corvid
