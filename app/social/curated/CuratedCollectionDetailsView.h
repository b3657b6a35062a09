// CuratedCollectionDetailsView: the head of one collection's screen: name, time, featured card, how many of
// its cards the user has, and all that its owner can change. It calls nobody: each press is an event.
#pragma once
#include "app/social/curated/FeaturedSetViewBase.h"
#include "app/social/curated/ICollectionInfo.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
class ComplexMeter;
class LoadingScreenController;
class MenuPopup;

class CuratedCollectionDetailsView final : public FeaturedSetViewBase<ICollectionDetailedInfo> {
 public:
  struct ButtonInfo {
    Sprite Icon;
    std::string Text;  // a term
  };

  Engine::Event<> AddCollectibleSelected, RenameSelected, EditSelected, DuplicateSelected, DeleteSelected;
  Engine::Event<bool /*apply them*/> CompleteEditingSelected;
  Engine::Event<const Data&, bool /*is liked so far*/> LikeClicked;
  Engine::Event<const Data&> LikeCounterClicked;

  using FeaturedSetViewBase::Show;
  void Show(const Data& collection, bool hasUnsavedChanges, std::string tag);
  void SetEditing(bool editing);
  // A collection that is shown already stays.
  void ShowLoading(const std::string& profileId);
  void Hide() override;

  void OnDestroyed() override { CloseMenu(); }

 private:
  void OnSetUp() override;
  void UpdateView(const Data& shown) override;
  void UpdateControls();
  void ShowProgress(const Data& shown) const;
  bool HasCards() const { return GetData() && GetData()->GetTotalCount() > 0; }

  bool IsLikeButtonInteractable() const override { return !isEditing; }
  std::string GetCacheTag() const override { return cacheTag; }
  void OnLikeButtonClicked(const Ref<ILikeButton>&, bool isLiked) override {
    LikeClicked.Raise(GetData(), isLiked);
  }
  void OnLikeButtonCounterClicked(const Ref<ILikeButton>&) override { LikeCounterClicked.Raise(GetData()); }
  void OnAdd() { AddCollectibleSelected.Raise(); }
  void OnRename() { RenameSelected.Raise(); }
  void OnDuplicate() { DuplicateSelected.Raise(); }
  void OnApply() { CompleteEditingSelected.Raise(true); }
  void OnDiscard() { CompleteEditingSelected.Raise(false); }
  void OnShowMenuSelected();
  void OnMenuChosen(int index);
  void CloseMenu();

  Ref<Button> changeFeaturedCollectibleButton, renameButton, applyButton, discardButton, showMenuButton,
      duplicateButton;
  std::vector<Ref<Button>> addCollectibleButtons;
  Ref<ComplexMeter> progressMeter;
  Ref<LoadingScreenController> loadingScreen;
  Objects objectsToShowIfEmpty, objectsToShowIfHasCollectibles, objectsToShowOnEditing,
      objectsToHideOnEditing;
  ButtonInfo editButtonInfo, duplicateButtonInfo, deleteButtonInfo;

  std::string cacheTag;
  Ref<MenuPopup> menuPopup;
  bool shown = false, isEditing = false, hasChanges = false;
};
}  // namespace Corvid
