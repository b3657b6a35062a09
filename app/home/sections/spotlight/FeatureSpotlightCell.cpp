/*
 * Fills one scroll page with items made from a template, but holds the records back while the cell
 * is inactive. OnEnabled turns them into items. Until then an update of a single record only
 * changes the waiting list; afterwards it goes straight to the item.
 */
#include "app/home/sections/spotlight/FeatureSpotlightCell.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(FeatureSpotlightCell, FIELD(itemTemplate), FIELD(content), BASE(SnapScrollCell))

void FeatureSpotlightCell::OnCreated() {
  if (!itemTemplate) itemTemplate = Find<FeatureSpotlightItem>();
  itemTemplate.Show(false);
  items = TemplateList(itemTemplate, itemTemplate->GetObject()->GetParent(),
                       TemplateList<FeatureSpotlightItem>::Surplus::Destroy);
}

void FeatureSpotlightCell::SetData(const SpotlightRecords& records) {
  waiting = records;
  if (IsActive()) OnEnabled();
}

void FeatureSpotlightCell::OnEnabled() {
  if (!waiting) return;
  // Taking the records out empties waiting, so that enabling the cell again doesn't fill the same
  // items a second time.
  const SpotlightRecords records = *std::exchange(waiting, std::nullopt);
  items.Resize(int(records.size()),
               [&](const Ref<FeatureSpotlightItem>& item, int i) { item->Init(records[size_t(i)]); });
}

void FeatureSpotlightCell::SetData(const SpotlightRecord& record, int slot) {
  // Slots are checked against whichever list is current: with three records waiting, slot 2 is
  // accepted and slot 3 is only logged.
  const size_t count = waiting ? waiting->size() : items.Items().size();
  if (slot < 0 || size_t(slot) >= count) return AppLog::LogWarning("Trying to set data on an invalid index!");
  if (waiting) {
    (*waiting)[size_t(slot)] = record;
    return;
  }
  items.Items()[size_t(slot)]->Init(record);
}

double FeatureSpotlightCell::GetHeight() const {
  return content->GetHeight();
}
}  // namespace Corvid
