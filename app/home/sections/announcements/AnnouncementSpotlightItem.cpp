/*
 * Replaces the item's panel with a fresh copy of the template for the announcement's type and
 * hands it the record.
 */
#include "app/home/sections/announcements/AnnouncementSpotlightItem.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AnnouncementSpotlightItem, FIELD(panelTemplates), FIELD(panelAttach))

void AnnouncementSpotlightItem::Fill() {
  panel.Destroy();
  // The type is the index, so the templates must be in the order of the enum: RateAndReview at 0,
  // EmailOptIn at 1. A missing entry makes at() throw.
  panel = Clone(panelTemplates.at(size_t(GetData()->Data->AnnouncementType)), panelAttach);
  panel.Show();
  panel->Init(GetData());
}
}  // namespace Corvid
