// TradeWishListController: a collector's trade list and wish list, together or one alone. Together, one of
// them is open at a time.
#pragma once
#include "app/trade/TradeWishListInitializerData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ModeCollectionController;

class TradeWishListController final : public Component,
                                      public ITypedInitializer<TradeWishListInitializerData> {
 public:
  void Initialize(const TradeWishListInitializerData& shown) override;

  void OnCreated() override;

 private:
  Task<> Open(Ref<ModeCollectionController> opened, bool toEdit);
  void OnCanvasSwitched();

  std::vector<Ref<ModeCollectionController>> lists;
  Ref<Canvas> canvas;

  TradeWishListInitializerData data;
  bool wasHidden = false;
};
}  // namespace Corvid
