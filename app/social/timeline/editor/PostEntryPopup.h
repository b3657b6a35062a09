// PostEntryPopup: where a post is written: its text, and what it shows. It is a fixed part of the editor's
// screen (timeline/Writing). The cards of a list or a collection are fetched when the post is sent.
#pragma once
#include "app/rewards/picker/RedeemableItemsSelectionPopupData.h"
#include "app/social/timeline/ListTypeInfo.h"
#include "app/ui/popups/comments/CommentEntryPopup.h"

namespace Corvid {
class BackButtonTrigger;
class ICollectionDetailedInfo;
class ICollectionInfo;
class RedeemableItemPanel;

class PostEntryPopup final : public CommentEntryPopup {
 public:
  Engine::Event<> OnSubmit, OnCancel, AddItemClicked;
  Engine::Event<int, const RedeemableItemData&> ItemRemoved;  // carries the place that the item had

  // When `mostItems` is below 1, a post may have any number of items.
  void Init(TimelinePostInfoType type, int charLimit, std::string imageCacheTag, int mostItems);
  void SetItems(RedeemableItems items, std::optional<int> total = {}, bool scrollToEnd = false);
  void SetCuratedCollection(std::shared_ptr<ICollectionInfo> value);
  void SetAddItemsButtonEnabled(bool enabled);

  const RedeemableItems& GetData() const { return data; }
  std::optional<int> GetTotalNumber() const { return totalCount; }

  bool IsInputValid() const override;
  void Close() override {}

 private:
  void OnCreated() override;
  void OnSubmitClicked() override { Forget(Submit()); }
  Task<> Submit();
  Task<bool> AddCollectiblesListAsync();
  Task<bool> AddCuratedCollectionCollectiblesAsync();
  Task<std::shared_ptr<ICollectionDetailedInfo>> GetCollectionInfo(std::string id);
  bool Take(const std::vector<std::string>& cardIds, int total);

  bool IsRegular() const { return postType == TimelinePostInfoType::Regular; }
  void ShowData(bool scrollToEnd = false);
  Task<> ScrollToEnd();
  void ClearList();
  void OnRemoveItemSelected(RedeemableItemType type, int index);
  void OnAddCollectibles() { AddItemClicked.Raise(); }
  void OnShowList();
  void ShowCuratedCollection();

  Ref<Button> addItemsButton, clearListButton;
  Ref<Button> showListButton, showCuratedCollectionButton;
  Ref<Text> showListButtonText, showCuratedCollectionButtonText, postTypeText, selectionText;
  Ref<RedeemableItemPanel> redeemableItemPanel;
  Ref<ScrollArea> scrollView;
  Ref<BackButtonTrigger> backKey;  // cancels the writing
  std::vector<ListTypeInfo> listTypeInfoList;

  TimelinePostInfoType postType = TimelinePostInfoType::Regular;
  std::string cacheTag;
  int maxCollectibleCount = 0;
  RedeemableItems data;
  std::optional<int> totalCount;  // set where a list has more items than the post carries
  std::shared_ptr<ICollectionInfo> collection;
};
}  // namespace Corvid
