// CollectorTimelinePostEditorController: the screen on which a post is written. Its items are picked in a
// popup over it, or, where its content has none, on the selection screen.
#pragma once
#include "app/collectibles/models/CardCounts.h"
#include "app/rewards/picker/RedeemableItemsSelectionPopupData.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class ItemsSelectionPopupController;
class PostEntryPopup;
enum class AddPostResultCode;

class CollectorTimelinePostEditorController final
    : public ScreenControllerBase,
      public ITypedInitializer<CollectorTimelinePostEditorData> {
 public:
  using Data = CollectorTimelinePostEditorData;

  void Initialize(const Data& record) override;

 private:
  void OnScreenCreated() override;
  void ShowDataLoading() override {}

  void AddItems();
  void ShowItemLimit(int limit, int count);
  void OnSelectionChanged(const RedeemableItems& items);
  void OnComplete(const RedeemableItems& items, GeneralResponseCode code, const std::string& message);
  void OnCollectiblesComplete(const CardCounts& cards, GeneralResponseCode code, const std::string& message);
  void OnItemRemoved(int index, const RedeemableItemData& item);

  void Add() { Forget(Send()); }
  Task<> Send();
  bool CheckText(const std::string& text);
  bool CheckError(AddPostResultCode code, const std::string& message);
  void OnCancel();

  Ref<ItemsSelectionPopupController> itemsSelectionPopup;  // may be unset
  Ref<PostEntryPopup> postEntryPopup;

  Data data;
  RedeemableItems initialItems;  // the items of the post while others are picked
  int currentItemCount = 0;
};
}  // namespace Corvid
