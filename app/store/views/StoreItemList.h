// StoreItemList: a view for each item of a product, with dividers if asked.
#pragma once
#include "app/store/views/StoreHandlers.h"
#include "engine/scene/Component.h"

namespace Corvid {
class StoreItemView;

class StoreItemList final : public Component {
 public:
  // List puts a divider between two items, and Grid one over each.
  enum class DividerType { None, List, Grid };
  BOOST_DESCRIBE_NESTED_ENUM(DividerType, None, List, Grid)

  void Initialize(const std::vector<std::shared_ptr<StoreItem>>& items, const PurchaseHandler& onPurchase,
                  bool canPurchase);
  void SetPurchaseState(bool canPurchase);
  bool IsEmpty() const { return entries.empty(); }

 private:
  struct Entry {
    Ref<StoreItemView> View;
    Ref<SceneObject> Divider;
  };

  Entry MakeEntry(size_t index) const;
  Ref<SceneObject> MakeDivider(size_t number, const Ref<SceneObject>& parent) const;

  Ref<StoreItemView> storeItemTemplate;
  Ref<StoreItemView> firstItemTemplate;            // set if the first item is to stand out
  std::vector<Ref<SceneObject>> dividerTemplates;  // taken in turn
  DividerType dividerType = DividerType::None;

  std::vector<Entry> entries;
};
}  // namespace Corvid
