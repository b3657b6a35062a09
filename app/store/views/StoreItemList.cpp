/*
 * Keeps one entry, a view with an optional divider, for each item of a product. Initialize drops
 * surplus entries, makes missing ones and fills them all anew, so views are reused by position.
 * The divider type decides whether a divider stands between items or covers each of them.
 */
#include "app/store/views/StoreItemList.h"

#include "app/store/views/StoreItemView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(StoreItemList, FIELD(storeItemTemplate), FIELD(firstItemTemplate), FIELD(dividerTemplates),
          FIELD(dividerType))

void StoreItemList::Initialize(const std::vector<std::shared_ptr<StoreItem>>& items,
                               const PurchaseHandler& onPurchase, bool canPurchase) {
  storeItemTemplate.Show(false);
  firstItemTemplate.Show(false);
  for (const Ref<SceneObject>& divider : dividerTemplates) divider.Show(false);

  // Shrinks from the end, so that entry 0 remains the one made from the first item's template.
  for (; entries.size() > items.size(); entries.pop_back()) {
    entries.back().Divider.Destroy();
    entries.back().View.Destroy();
  }
  while (entries.size() < items.size()) entries.push_back(MakeEntry(entries.size()));
  for (size_t i = 0; i < items.size(); ++i) entries[i].View->Initialize(items[i], onPurchase, canPurchase);
}

StoreItemList::Entry StoreItemList::MakeEntry(size_t index) const {
  Entry entry;
  // The first item has no divider before it, and the second takes template 0.
  if (dividerType == DividerType::List && index > 0)
    entry.Divider = MakeDivider(index - 1, storeItemTemplate->GetObject()->GetParent());
  entry.View = Clone(index == 0 && firstItemTemplate ? firstItemTemplate : storeItemTemplate);
  entry.View.Show();
  if (dividerType != DividerType::Grid) return entry;

  entry.Divider = MakeDivider(index, entry.View->GetObject());
  Rectangle& area = *Rectangle::Of(*entry.Divider);
  // Anchors at opposite corners with zero offsets stretch the divider over the whole item.
  area.SetAnchorMin({0, 0});
  area.SetAnchorMax({1, 1});
  area.SetOffsetMin({});
  area.SetOffsetMax({});
  return entry;
}

Ref<SceneObject> StoreItemList::MakeDivider(size_t number, const Ref<SceneObject>& parent) const {
  // Templates repeat: of three, number 4 takes the one at index 1. The max keeps an empty list
  // from causing a division by zero; at() then throws.
  const Ref<SceneObject> divider =
      Clone(dividerTemplates.at(number % std::max<size_t>(1, dividerTemplates.size())), parent);
  divider.Show();
  return divider;
}

void StoreItemList::SetPurchaseState(bool canPurchase) {
  for (const Entry& entry : entries) entry.View->SetPurchaseState(canPurchase);
}
}  // namespace Corvid
